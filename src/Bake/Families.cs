using Bake.Pictures;

namespace Bake;

/// <summary>
/// Everything that is baked. To add a kind of asset, write a method that hands its pictures, files or texts to an <see cref="Output"/>,
/// and give it a row here: name of the pack, what it is made of (content and code), the method.
/// </summary>
public static class Families
{
    /// <summary>What all drawings depend on.</summary>
    const string Drawn = "content/art src/Bake/Art src/Game/framework/Look/Palette.cs src/Game/framework/Look/Recolour.cs src/Game/framework/Look/Cut.cs src/Stage/Drawing/Outline.cs ";

    const string Moving = Drawn + "src/Bake/Figures src/Stage/Skeletons/SkeletonData.cs src/Stage/Skeletons/SkeletonFile.cs src/Stage/Skeletons/Motion.cs";

    public static readonly Family[] All =
    [
        new("icons", Drawn + "src/Bake/Pictures/IconPictures.cs", IconPictures.BakeScreens),
        new("items", Drawn + "src/Bake/Pictures/IconPictures.cs", IconPictures.BakeTables),
        new("faces", Drawn + "src/Bake/Pictures/FacePictures.cs", FacePictures.Bake),
        new("bands", Drawn + "src/Bake/Pictures/WorldPictures.cs", WorldPictures.BakeBands),
        new("boards", Drawn + "src/Bake/Pictures/WorldPictures.cs", WorldPictures.BakeBoards),
        new("things", Drawn + "src/Bake/Pictures/ThingPictures.cs", ThingPictures.Bake),
        new("title", Drawn + "src/Bake/Pictures/TitlePictures.cs", TitlePictures.Bake),
        new("lockers", Drawn + "src/Bake/Pictures/OfficePictures.cs", OfficePictures.BakeLockers),
        new("rooms", Drawn + "src/Bake/Pictures/OfficePictures.cs", OfficePictures.BakeRooms),
        new("banners", Drawn + "content/texts src/Bake/Texts src/Bake/Pictures/BannerPictures.cs", BannerPictures.Bake),
        new("employees", Moving, Figures.Cast.BakeEmployees),
        new("staff", Moving, Figures.OfficeStaff.Bake),
        new("others", Moving, Figures.Cast.BakeOthers),
        new("enemies", Moving, Figures.Cast.BakeEnemies),
        new("tables", "content/tables content/texts content/art/creatures src/Bake/Tables src/Bake/Checks src/Bake/Art/Creatures src/Game/definitions", Tables.GameTables.Bake),
        new("texts", "content/texts src/Bake/Texts src/Generators/TermRuns.cs", Texts.TextTables.Bake),
    ];
}
