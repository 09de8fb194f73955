/*
 * Shows the team's members on the left and one page about them on the right. OpenDialog fills the
 * list anew from the database and turns to the relics. After that, MemberList calls Turn through
 * OnChosen, and Turn replaces the page by one built from the current data. An open page does not
 * follow later changes of the data.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

/// <summary>The team and all its numbers. Until somebody is chosen, it shows the relics that the team wears.</summary>
public sealed class StatusWindow : SugorokuDialogBase
{
    readonly DataBase _data;
    readonly MemberList _members;
    readonly Node _sheet, _page;

    public StatusWindow(DataBase data)
    {
        _data = data;
        (IsCover, IsBackkey) = (true, true);
        SetBackkeyAction(CloseByKey);
        Add(new Veil(.5f));
        _sheet = Add(new Node { Name = "Sheet", Size = new(640, 780), Pivot = new(0.5f, 0), Anchor = new(0.5f, 0) });
        _page = _sheet.Add(new Node { Name = "Page" });
        _members = _sheet.Add(new MemberList { Position = new(10, 36), OnChosen = Turn });
        var back = Add(new IconButton("back", ScreenWord.Board.Back)
        {
            Name = "Back", Size = new(88, 86), Anchor = new(0, 1), Position = new(53, -308),
        });
        back.SetClick(CloseDialog);
    }

    protected override void Pose(float shown, float place)
    {
        // Fully opaque after a third of the way, while the sheet may still be coming down from 40
        // above its place.
        Opacity = Math.Min(1, shown * 3);
        _sheet.Y = (1 - place) * -40;
    }

    public override void OpenDialog()
    {
        _members.Show(Member.Of(_data));
        // The list has lost its mark without reporting it, so the page is reset here, before the
        // window opens.
        Turn(null);
        base.OpenDialog();
    }

    /// <summary>Turns to somebody's page; null for the relics.</summary>
    void Turn(Member? member)
    {
        _page.DestroyChildren();
        // Member.Of fills either Employee or Companion. A null member matches neither pattern and
        // falls through to the relics.
        _page.Add<Page>(member switch
        {
            { Employee: { } employee } => new EmployeePage(_data, member, employee),
            { Companion: { } companion } => new CompanionPage(member, companion),
            _ => new RelicPage(_data),
        });
    }

    /// <summary>A card beside the members, with its title on tape.</summary>
    public abstract class Page : Node
    {
        protected const float Wide = 444;

        protected Page(string title, float tall, SKColor? tape = null)
        {
            Bounds = SKRect.Create(188, 28, Wide, tall);
            BlocksTouches = true;
            Add(new Panel()).Fill();
            Add(new TitleTape(Wide / 2, 8, title, tape, size: 30, minWidth: 240, room: 300));
        }

        /// <summary>A value with its icon and its word.</summary>
        protected void AddValue(string icon, string word, int value, float x, float y)
        {
            // The y given is the middle of the line, and icon, word and number are centred on it.
            // Numbers are flush right at x + 232, so values one below the other line up whatever
            // their length.
            this.Icon(icon, x, y - 20, 40);
            this.Write(word, new SKRect(x + 48, y - 22, x + 130, y + 22), new(25) { Wraps = false });
            this.Write($"{value:N0}", new SKRect(x + 110, y - 24, x + 232, y + 24), Lettering.Number with { Size = 33, Align = Align.Right });
        }
    }
}
