/*
 * Draws the saved room levels as a building and opens a dialog on a tap, without writing anything
 * back. RoomManager loads the tables and puts a RoomList into the scene; RoomList joins the rooms
 * of the table with their saved levels and makes a RoomItem for each. RoomItem hands its room and
 * level on to RoomDialog, which turns them into texts. Level 0 means a locked room, and open
 * levels count from 1 up to the length of FloorList.
 */
using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>The building from the street, with three storeys of two rooms each. It tells what each room gives; nothing can be bought here.</summary>
[NothingLeadsHere]
public sealed class RoomManager : CompanyScene
{
    public RoomManager() => Add(HeaderManager);

    protected override async Task Load()
    {
        var tables = await HomeTables.Load(this);
        var page = new RoomList(tables);
        page.AddKeys(DrawerPage.Key("Back", "back", ScriptLocalization.Common.Button_Return, Return));
        // Index 0 puts the page before the header, which the constructor has already added.
        Insert(page, 0);
        await Open();
    }
}

/// <summary>All storeys, the lowest one with the first two rooms.</summary>
[NothingLeadsHere]
sealed class RoomList : DrawerPage
{
    const int Across = 2;
    const float Tall = 252, Wide = 300;

    public RoomList(HomeTables tables) : base(ScreenWord.Home.FloorGuide, Palette.Green)
    {
        var sky = Body.Add(new Drawn(static (sketch, box) =>
        {
            sketch.Box(new(0, 3, box.Right, box.Bottom - 3), 0, Palette.Sky);
            // The roof is 632 wide around the middle, so it juts out 16 on both sides of the 600
            // that two rooms take; its bottom at 54 is where the top storey begins.
            sketch.Piece(new SKRect(box.MidX - 316, 22, box.MidX + 316, 54), 6, 1, Palette.Brick, 5, 4);
        }));
        (sky.Anchors, sky.Position, sky.Size) = ((new(0, 0), new(1, 1)), new(-1500, 0), new(3000, 0));
        var levels = DataStore.Office.GetOfficeDataList().ToDictionary(room => room.Id, room => room.Level);
        var rooms = tables.OfficeMaster.Values.OrderBy(room => room.Id).ToArray();
        // Rounds up, so that an odd room still gets a storey: 6 rooms give 3, and so do 5.
        int storeys = (rooms.Length + Across - 1) / Across;
        // A room without a saved level counts as 0, and a saved level above the table's top is cut
        // to it, which keeps RoomDialog within FloorList.
        foreach (var (i, room) in rooms.Index())
            Body.Add(new RoomItem(room, Math.Min(levels.GetValueOrDefault(room.Id), room.FloorList.Count))
            {
                // With 6 rooms, number 0 lies at 20, 558 in the lowest storey and number 5 at 320,
                // 54 in the highest.
                Bounds = SKRect.Create(20 + i % Across * Wide, 54 + (storeys - 1 - i / Across) * Tall, Wide, Tall),
            });
    }
}

/// <summary>A room, 300 × 252, with the level that it has and could have.</summary>
[NothingLeadsHere]
sealed class RoomItem : Node
{
    public RoomItem(MasterOfficeData room, int level)
    {
        int top = room.FloorList.Count;
        Add(new Drawn((sketch, box) =>
        {
            sketch.Piece(box, 2, 0, Palette.Brick, 5, 0);
            sketch.Piece(new SKRect(8, 8, box.Right - 8, 194), 4, room.Id, level > 0 ? Palette.Paper : Palette.Steel, shade: 0);
        })).Fill();
        var picture = Add(new Image(PictureOf(room)) { Bounds = new(31, 10, 269, 188) });
        (picture.Grey, picture.Opacity) = level > 0 ? (0, 1) : (1, .35f);
        if (level == 0)
            this.Icon("lock", 112, 66, 76);
        Add(new TitleTape(150, 14, Localization.GetText(LocalizeSheet.RoomName, room.Id) ?? "", Palette.Card, size: 20));
        var button = Add(new StampButton(string.Format(ScriptLocalization.Office.Room_IconText, level, top))
        {
            Name = $"Room{room.Id}", Bounds = new(30, 182, 270, 246),
        });
        // With five floors, level 0 is blue, 1 to 4 are green and 5 is yellow.
        button.SetColor(level == 0 ? Palette.Blue : level < top ? Palette.Green : Palette.Yellow);
        button.SetClick(() => Director.I.Dialog.ShowDialog(new RoomDialog(room, level), this));
    }

    public static string PictureOf(MasterOfficeData room) => string.Format(Define.ResourceLoad.IconRoomPath, $"IconRoom{room.Id:000}");
}

/// <summary>What a room gives now and on its next level. Nothing can be built here: the Yes button only plays a sound.</summary>
[NothingLeadsHere]
public sealed class RoomDialog : DialogBase
{
    public RoomDialog(MasterOfficeData room, int level) : base(new DialogCard(new(50, 250, 590, 880),
        Localization.GetText(LocalizeSheet.RoomName, room.Id) ?? "", close: level < room.FloorList.Count))
    {
        bool isTop = level >= room.FloorList.Count;
        Card.Add(new Image(RoomItem.PictureOf(room)) { Bounds = new(110, 54, 430, 294) });
        Card.Write(level == 0 ? ScriptLocalization.Office.Room_NoOpen : isTop ? ScriptLocalization.Office.Room_LevelMax
            : string.Format(ScriptLocalization.Office.Room_Level, level), new SKRect(30, 306, 510, 356), Lettering.Heading);
        // A locked room shows the value of level 1, so FloorList needs at least one entry. Level 2
        // of 5 shows the values of 2 and 3, and the top level just its own.
        string[] lines = level == 0 ? [Detail("Open", Value(1)), Detail("Unlock")]
            : isTop ? [Detail("Open", Value(level))] : [Detail("LevelUp", Value(level), Value(level + 1)), Detail("Level")];
        Card.Write(string.Join('\n', lines), new SKRect(30, 366, 510, 496), new(26) { Align = Align.Centre, LineHeight = 1.5f });
        var ok = Card.Add(new StampButton(isTop ? ScriptLocalization.Common.Button_Ok : ScriptLocalization.Common.Button_Yes)
        {
            Name = "Ok", Bounds = new(150, 514, 390, 600),
        });
        ok.SetSE(isTop ? SeDefine.ButtonCancel : SeDefine.ButtonDisable);
        ok.SetClick(() => CloseDialog());

        // Step 1 is the first entry, so a step of 0 would fail here; that is why level 0 asks for
        // step 1 above.
        object Value(int step) => room.FloorList[step - 1].Value;

        // Texts without values are questions, which are the same for every room.
        string Detail(string key, params object[] values) => string.Format((values.Length > 0
            ? Localization.GetText(LocalizeSheet.RoomDetail, key, room.Id) : Localization.GetText(LocalizeSheet.RoomDetail, key)) ?? "", values);
    }
}
