using Bake.Pictures;

namespace Bake;

/// <summary>
/// Everything that is baked. To add a kind of asset, write a method that hands its pictures, files or texts to an <see cref="Output"/>,
/// and give it a row here.
/// </summary>
public static class Families
{
    /// <summary>All families in the order in which they begin: the longest first.</summary>
    /// <param name="content">The folder of what people edit.</param>
    public static Family[] In(string content) =>
        [.. Longest, .. Sound.Catalogue.Scores(content).Select(score => ScoreOf(score, content)), .. Others];

    /// <summary>Whether the game can begin without it: tunes that are not there yet are waited for when they are to be heard.</summary>
    public static bool IsForLater(Family family) => family.Name.StartsWith("music-") && family.Name != "music-title";

    /// <summary>Each score has a pack of its own, so that whoever writes one hears it soon.</summary>
    static Family ScoreOf(string path, string content) => new("music-" + Path.GetFileNameWithoutExtension(path),
        output => Sound.SoundFiles.BakeScore(output, path), [.. Sound.Tune.FilesOf(path).Select(file => Recipes.PlaceOf(file, content))]);

    /// <summary>These would keep everybody waiting if they began after the music.</summary>
    static readonly Family[] Longest =
    [
        new("bands", WorldPictures.BakeBands),
        new("maps", Maps.StageMaps.Bake),
        new("faces", FacePictures.Bake),
        new("boards", WorldPictures.BakeBoards),
    ];

    static readonly Family[] Others =
    [
        new("sounds", Sound.SoundFiles.BakeEffects),
        new("icons", IconPictures.BakeScreens),
        new("items", IconPictures.BakeTables),
        new("foes", FoePictures.Bake),
        new("things", ThingPictures.Bake),
        new("title", TitlePictures.Bake),
        new("lockers", LockerPictures.Bake),
        new("forms", LockerPictures.BakeForms),
        new("rooms", OfficePictures.BakeRooms),
        new("office", Maps.OfficePlans.Bake),
        new("comic", ScenePictures.BakeComic),
        new("places", ScenePictures.BakePlaces),
        new("numbers", NumberPictures.Bake),
        new("banners", BannerPictures.Bake),
        new("employees", Figures.Cast.BakeEmployees),
        new("staff", Figures.OfficeStaff.Bake),
        new("others", Figures.Cast.BakeOthers),
        new("enemies", Figures.Cast.BakeEnemies),
        new("effects", EffectPictures.Bake),
        new("tables", Tables.GameTables.Bake),
        new("texts", Texts.TextTables.Bake),
    ];
}
