using Q8206;

namespace Brindlemoor.Driving;

/// <summary>
/// What the player hears while a script plays, as a WAV file, and a log beside it that lists by the second of the file which act,
/// scene, tune and effect began, what stood still or ended, and where the mixer had to round peaks. Lives of one script follow each other in it.
/// </summary>
sealed class Recording : IDisposable
{
    const int Channels = 2, SampleBytes = 2, Header = 44;

    readonly Mixer _mixer;
    readonly BinaryWriter _file;
    readonly StreamWriter _log;
    readonly float[] _frame = new float[Channels * Packets.Rate / 60];
    readonly Dictionary<SoundPlayer, (SoundName Sound, int Starts, bool IsPause)> _players = [];
    string _scene = "";

    /// <param name="goesOn">Behind what an earlier life of the game has recorded.</param>
    public Recording(string path, Mixer mixer, bool goesOn)
    {
        _mixer = mixer;
        _file = new(File.Open(path, goesOn ? FileMode.Open : FileMode.Create));
        _log = new(Path.ChangeExtension(path, ".log"), append: goesOn);
        if (!goesOn)
            WriteHeader();
        _file.Seek(0, SeekOrigin.End);
    }

    /// <summary>Records a frame of play that has just passed.</summary>
    public void Take()
    {
        if (!Director.IsNull)
            Watch(Director.I);
        _mixer.Peak = 0;
        _mixer.Render(_frame);
        if (_mixer.Peak > Mixer.Ceiling)
            Note($"peak of {20 * MathF.Log10(_mixer.Peak):0.0} dB");
        foreach (float sample in _frame)
            _file.Write((short)(sample * short.MaxValue));
    }

    void Watch(Director director)
    {
        if (_scene != $"{director.Scene.CurrentScene}")
            Note($"scene {_scene = $"{director.Scene.CurrentScene}"}");
        foreach (var player in director.Sound.Players)
        {
            var (old, now) = (_players.GetValueOrDefault(player), (player.Sound, player.Starts, player.IsPause));
            _players[player] = now;
            if (old.Sound != now.Sound && old.Sound != default && player.IsLoop)
                Note($"{old.Sound} ends");
            if (old.Starts != now.Starts && now.Sound != default)
                Note($"{now.Sound}");
            else if (old.IsPause != now.IsPause && now.Sound != default)
                Note($"{now.Sound} {(now.IsPause ? "pauses" : "goes on")}");
        }
    }

    public void Note(string what) => _log.WriteLine($"{(_file.BaseStream.Position - Header) / (double)(Channels * SampleBytes * Packets.Rate),9:0.00}  {what}");

    /// <summary>Samples of 16 bits, left and right by turns.</summary>
    void WriteHeader()
    {
        int bytes = (int)Math.Max(0, _file.BaseStream.Length - Header);
        _file.Seek(0, SeekOrigin.Begin);
        _file.Write("RIFF"u8);
        _file.Write(bytes + Header - 8);
        _file.Write("WAVEfmt "u8);
        _file.Write(16);
        _file.Write((short)1);
        _file.Write((short)Channels);
        _file.Write(Packets.Rate);
        _file.Write(Packets.Rate * Channels * SampleBytes);
        _file.Write((short)(Channels * SampleBytes));
        _file.Write((short)(8 * SampleBytes));
        _file.Write("data"u8);
        _file.Write(bytes);
    }

    public void Dispose()
    {
        WriteHeader();
        _file.Dispose();
        _log.Dispose();
    }
}
