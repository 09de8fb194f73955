using Q8206.Definition;

namespace Bake.Checks;

/// <summary>What the game plays.</summary>
static class SoundRelations
{
    public static void Check(TableCheck check, BakedAssets assets)
    {
        var named = Enum.GetValues<BgmDefine>().SelectMany(music => Relations.AllWorlds.Prepend(0)
                .Select(world => (Name: music.ToString(), File: Define.FileNameInWorld(music, world))))
            .Concat(Enum.GetValues<SeDefine>()
                .SelectMany(effect => Define.FileNames(effect).Select(file => (Name: effect.ToString(), File: file))));
        check.Faults.AddRange(from sound in named.Distinct()
                              where sound.File != "" && !assets.Has(assets.AddressOf(resources => resources.RegisterListSe(sound.File)))
                              select $"{sound.Name}: no line of content/sound gives the file {sound.File}.");
    }
}
