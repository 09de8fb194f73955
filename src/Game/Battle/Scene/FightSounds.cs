namespace Q8206.World.Battle;

/// <summary>What is heard of a fight, each sound from where it is made. Music makes room for skills.</summary>
sealed class FightSounds
{
    /// <summary>Frames between two blows: more of them sound like a drill. Only a critical one is heard at once after an ordinary one.</summary>
    const int BlowPause = 7;

    /// <summary>How much a blow's pitch changes by chance, and how much lower and louder it is when it takes all health at once.</summary>
    const float Unsteady = 0.08f, Deeper = 0.3f, Lightest = 0.55f;

    /// <summary>
    /// Frames after which a sound is heard in full again. Sooner it is softer, but never softer than this, so that a hundred of them are as loud
    /// as one and the tune is heard through them.
    /// </summary>
    const float Alone = 33, Softest = 0.2f;

    /// <summary>All that is heard at once makes each a little softer, too, and is forgotten frame by frame.</summary>
    const float Softer = 0.04f, Forgotten = 0.03f;

    /// <summary>Music makes room for a skill for so long.</summary>
    const float SkillSeconds = 0.6f;

    readonly HashSet<SeDefine> _hums = [];

    /// <summary>What has been heard, and in which frame it last began.</summary>
    readonly Dictionary<SeDefine, long> _sounds = [];
    long _nextBlow;
    bool _wasCritical;
    int _blows;
    float _crowd;
    bool _isStill;

    static SoundManager Sound => Director.I.Sound;

    public void Play(SeDefine sound, Node from, bool isLoop = false)
    {
        if (isLoop)
        {
            Sound.PlaySe3D(sound, from, isLoop: true);
            _hums.Add(sound);
        }
        else
            Begin(sound, from);
    }

    void Begin(SeDefine sound, Node from, float volume = 1, float pitch = 1)
    {
        float rest = Time.Frame - _sounds.GetValueOrDefault(sound, long.MinValue / 2);
        _sounds[sound] = Time.Frame;
        volume *= MathF.Sqrt(Math.Clamp(rest / Alone, Softest * Softest, 1)) / (1 + Softer * _crowd++);
        Sound.PlaySe3D(sound, from, timeScale: pitch)?.Fade(0, volume, 0);
    }

    public void MakeRoom() => Sound.MakeRoom(SkillSeconds);

    /// <param name="weight">How much of all its health it takes from whom it meets.</param>
    public void Blow(Node from, float weight, bool isCritical)
    {
        if (Time.Frame < _nextBlow && (!isCritical || _wasCritical))
            return;
        (_nextBlow, _wasCritical) = (Time.Frame + BlowPause, isCritical);
        weight = MathF.Sqrt(Math.Clamp(weight, 0, 1));
        // Goes through all pitches evenly without taking chance from the fight.
        float chance = ++_blows * 0.618f % 1 - 0.5f;
        Begin(isCritical ? SeDefine.Critical : SeDefine.CollidingWithEnemy, from, Lightest + (1 - Lightest) * weight,
            1 + Unsteady * chance - Deeper * (weight - 0.3f));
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
        foreach (var sound in _sounds.Keys)
            Sound.StopSe3D(sound);
    }
}
