using Bake.Pictures;

namespace Bake;

/// <summary>
/// Everything that is baked. To add a kind of asset, write a method that hands its pictures, files or texts to an <see cref="Output"/>,
/// and give it a row here: name of the pack, what it is made of (content and code), the method.
/// </summary>
public static class Families
{
    /// <summary>The fonts that this computer writes with.</summary>
    public const string Faces = "assets/.faces";

    const string Art = "src/Bake/Art/";

    /// <summary>How drawings are read and painted.</summary>
    const string Press = $"{Faces} {Art}Drawings {Art}Paper {Art}Letters {Art}Icons src/Game/Framework/Look/Palette.cs src/Game/Framework/Look/Recolour.cs "
        + "src/Game/Framework/Look/Cut.cs src/Stage/Drawing/Outline.cs content/art/stationery.txt ";
    const string Icons = Press + "content/art/icons src/Bake/Pictures/IconPictures.cs";
    const string Beings = Press + $"{Art}Figures {Art}People {Art}Creatures content/art/people content/art/creatures ";
    const string Moving = Beings
        + "src/Bake/Figures src/Stage/Skeletons/SkeletonData.cs src/Stage/Skeletons/SkeletonFile.cs src/Stage/Skeletons/Motion.cs";
    const string Lands = Press + $"{Art}Worlds content/art/worlds src/Bake/Pictures/WorldPictures.cs";

    /// <summary>Whole scenes show a little of everything.</summary>
    const string Scenes = Beings + $"{Art}Worlds content/art ";

    const string Sounds = "content/sound/names.txt src/Bake/Sound src/Stage/Sound/Packets.cs ";

    /// <summary>All families of a project in the order in which they begin: the longest first.</summary>
    public static Family[] In(string root) =>
        [.. _longest, .. Sound.Catalogue.Scores(Path.Combine(root, "content", "sound")).Select(score => ScoreOf(score, root)), .. _others];

    /// <summary>Whether the game can begin without it: tunes that are not there yet are waited for when they are to be heard.</summary>
    public static bool IsForLater(Family family) => family.Name.StartsWith("music-") && family.Name != "music-title";

    /// <summary>Each score has a pack of its own, so that whoever writes one hears it soon.</summary>
    static Family ScoreOf(string path, string root)
    {
        var files = Sound.Tune.FilesOf(path).Select(file => Path.GetRelativePath(root, file));
        return new("music-" + Path.GetFileNameWithoutExtension(path), $"{Sounds}content/sound/music/worlds.txt {string.Join(' ', files)}",
            output => Sound.SoundFiles.BakeScore(output, path));
    }

    /// <summary>These would keep everybody waiting if they began after the music.</summary>
    static readonly Family[] _longest =
    [
        new("bands", Lands + " content/maps src/Bake/Maps/StagePlan.cs src/Bake/Tables/Stages.cs", WorldPictures.BakeBands),
        new("maps", Lands + " content/maps content/tables src/Bake/Maps src/Bake/Tables src/Game/Board/Map/BlockTemplate.cs src/Game/Definitions "
            + "src/Game/Board/Rules/SquareEvents.cs", Maps.StageMaps.Bake),
        new("faces", Beings + "src/Bake/Pictures/FacePictures.cs", FacePictures.Bake),
        new("boards", Lands, WorldPictures.BakeBoards),
    ];

    static readonly Family[] _others =
    [
        new("sounds", Sounds + "content/sound/effects", Sound.SoundFiles.BakeEffects),
        new("icons", Icons, IconPictures.BakeScreens),
        new("items", Icons + " content/tables/squares.txt src/Bake/Tables/Sheet.cs src/Bake/Tables/Square.cs src/Game/Definitions/Enumerations/Board.cs",
            IconPictures.BakeTables),
        new("foes", Beings + "src/Bake/Pictures/FoePictures.cs content/tables/worlds.txt src/Bake/Tables/Foes.cs", FoePictures.Bake),
        new("things", Scenes + "src/Bake/Pictures/ThingPictures.cs", ThingPictures.Bake),
        new("title", Scenes + $"{Art}Title src/Bake/Pictures/TitlePictures.cs src/Game/Title/TitleLandscape.cs", TitlePictures.Bake),
        new("lockers", Scenes + $"{Art}Lockers src/Bake/Pictures/LockerPictures.cs", LockerPictures.Bake),
        new("forms", Scenes + $"{Art}Lockers src/Bake/Pictures/LockerPictures.cs", LockerPictures.BakeForms),
        new("rooms", Scenes + $"{Art}Office src/Bake/Pictures/OfficePictures.cs", OfficePictures.BakeRooms),
        new("office", $"{Art}Office src/Bake/Maps/OfficePlans.cs src/Game/Office/Map src/Game/Definitions/Enumerations/Office.cs "
            + "src/Game/Definitions/ResourceLoad.cs",
            Maps.OfficePlans.Bake),
        new("comic", Scenes + $"{Art}Comic src/Bake/Pictures/ScenePictures.cs", ScenePictures.BakeComic),
        new("places", Scenes + "src/Bake/Pictures/ScenePictures.cs", ScenePictures.BakePlaces),
        new("numbers", Press + "src/Bake/Pictures/NumberPictures.cs", NumberPictures.Bake),
        new("banners", Scenes + "content/texts src/Bake/Texts src/Bake/Pictures/BannerPictures.cs", BannerPictures.Bake),
        new("employees", Moving, Figures.Cast.BakeEmployees),
        new("staff", Moving + $" {Art}Office {Art}Worlds content/art/things content/art/icons", Figures.OfficeStaff.Bake),
        new("others", Moving, Figures.Cast.BakeOthers),
        new("enemies", Moving, Figures.Cast.BakeEnemies),
        new("effects", Moving + " content/art/effects content/art/things content/texts/screens/Effect.txt src/Bake/Texts "
            + "src/Bake/Pictures/EffectPictures.cs", EffectPictures.Bake),
        new("tables",
            "content/tables content/texts content/art/creatures src/Bake/Tables src/Bake/Checks src/Bake/Art/Creatures src/Game/Definitions "
            + "src/Game/Board/Rules/SquareEvents.cs src/Game/Board/Rules/Relics.cs src/Game/Battle/Skills",
            Tables.GameTables.Bake),
        new("texts", "content/texts content/tables src/Bake/Texts src/Bake/Tables/Sheet.cs src/Generators/TermRuns.cs", Texts.TextTables.Bake),
    ];
}
