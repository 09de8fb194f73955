/*
 * Compares the sounds that Define names with the files that were baked, in three steps: each sound
 * has a file of its own, each named file exists, and no further take lies unused. For the last, a
 * spare file is matched by its name up to the first dot or dash, so tune-2 belongs to tune.
 */
namespace Bake.Checks;

/// <summary>What the game plays.</summary>
static class SoundRelations
{
    public static void Check(TableCheck check, BakedAssets assets)
    {
        // The range leaves out the first value of each enum, which therefore needs no file.
        var files = Enum.GetValues<BgmDefine>()[1..].Select(music => (Name: $"{music}", File: Define.FileName(music)))
            .Concat(Enum.GetValues<SeDefine>()[1..].Select(effect => (Name: $"{effect}", File: Define.FileName(effect))));
        check.Faults.AddRange(from sound in files
                              group sound.Name by sound.File into same
                              where same.Key == "" || same.Count() > 1
                              select $"{string.Join(" and ", same)}: Define.Files.cs gives {(same.Key == "" ? "no file" : $"both the file {same.Key}")}.");

        // World 0 is asked for beside the real ones. A tune with the same file in several worlds
        // is kept once by Distinct, and sounds without a file are dropped, as the check above
        // reports them.
        var named = Enum.GetValues<BgmDefine>().SelectMany(music => Relations.AllWorlds.Prepend(0)
                .Select(world => (Name: music.ToString(), File: Define.FileNameInWorld(music, world))))
            .Concat(Enum.GetValues<SeDefine>()
                .SelectMany(effect => Define.FileNames(effect).Select(file => (Name: effect.ToString(), File: file))))
            .Where(sound => sound.File != "").Distinct()
            .Select(sound => (sound.Name, sound.File, Address: assets.AddressOf(resources => resources.RegisterListSe(sound.File)))).ToList();
        // The address comes from the game's own loading code, so a file baked elsewhere counts as
        // missing.
        check.Faults.AddRange(from sound in named
                              where !assets.Has(sound.Address)
                              select $"{sound.Name}: no line of content/sound gives the file {sound.File}.");
        // Further takes of an effect, and the colours of a tune. What is no part of any other sound may wait for its time.
        check.Faults.AddRange(from address in assets.Under("Assets/AssetBundle/Sound/").Except(named.Select(sound => sound.Address))
                              let file = Path.GetFileNameWithoutExtension(address)
                              let played = named.Find(sound => sound.File == file.Split('.', '-')[0])
                              where played.File != null
                              select $"{played.Name}: {file} is never heard, because Define.Files.cs does not count it.");
    }
}
