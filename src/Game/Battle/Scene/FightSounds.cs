using Q8206.Definition;
using Q8206.Util;
using Stage;

namespace Q8206.World.Battle;

/// <summary>What is heard of a fight, each sound from where it is made. Music makes room for skills.</summary>
sealed class FightSounds
{
    /// <summary>Frames between two ordinary blows: more of them are only noise. Critical ones are always heard.</summary>
    const int BlowPause = 4;

    /// <summary>How much a blow's pitch changes by chance, and how much lower and louder it is when it takes all health at once.</summary>
    const float Unsteady = 0.08f, Deeper = 0.3f, Lightest = 0.55f;

    /// <summary>The more blows there are, the softer is each, so that the tune is heard through them. They are forgotten frame by frame.</summary>
    const float Softer = 0.15f, Forgotten = 0.03f;

    /// <summary>Music makes room for a skill for so long.</summary>
    const float SkillSeconds = 0.6f;

    readonly HashSet<SeDefine> _sounds = [], _hums = [];
    long _nextBlow;
    int _blows;
    float _crowd;
    bool _isStill;

    static SoundManager Sound => Director.I.Sound;

    public void Play(SeDefine sound, Node from, bool isLoop = false)
    {
        Sound.PlaySe3D(sound, from, isLoop: isLoop);
        (isLoop ? _hums : _sounds).Add(sound);
    }

    public void MakeRoom() => Sound.MakeRoom(SkillSeconds);

    /// <param name="weight">How much of all its health it takes from whom it meets.</param>
    public void Blow(Node from, float weight, bool isCritical)
    {
        if (!isCritical && Time.Frame < _nextBlow)
            return;
        _nextBlow = Time.Frame + BlowPause;
        weight = MathF.Sqrt(Math.Clamp(weight, 0, 1));
        // Goes through all pitches evenly without taking chance from the fight.
        float chance = ++_blows * 0.618f % 1 - 0.5f;
        float volume = (Lightest + (1 - Lightest) * weight) / (1 + Softer * _crowd++);
        var sound = isCritical ? SeDefine.Critical : SeDefine.CollidingWithEnemy;
        Sound.PlaySe3D(sound, from, timeScale: 1 + Unsteady * chance - Deeper * (weight - 0.3f))?.Fade(0, volume, 0);
        _sounds.Add(sound);
    }

    public void Silence(SeDefine sound) => Sound.StopSe3D(sound);

    /// <summary>What hums stands still with the fight.</summary>
    public void Step()
    {
        _crowd -= Forgotten * _crowd;
        if (_isStill == (Time.Scale == 0))
            return;
        _isStill = !_isStill;
        foreach (var sound in _hums)
            if (_isStill)
                Sound.PauseSe3D(sound);
            else
                Sound.UnPauseSe3D(sound);
    }

    /// <summary>The fight is over: what would go on for ever ends.</summary>
    public void EndHums()
    {
        foreach (var sound in _hums)
            Sound.StopSe3D(sound);
    }

    public void End()
    {
        EndHums();
        foreach (var sound in _sounds)
            Sound.StopSe3D(sound);
    }
}
