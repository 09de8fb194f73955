/*
 * Gathers the team into records and shows them as a scrolling column of cards, of which at most
 * one is marked. Member.Of reads employees and companions from the database while it is
 * enumerated, and MemberList.Show turns the records into fresh buttons. A click moves the mark and
 * reports the member, or null, through OnChosen. Show reports nothing, so its caller has to reset
 * whatever depends on the choice. The arrows choose nobody; they only move the scroll from card to
 * card.
 */
using Q8206.World.Data;

namespace Q8206.World.Sugoroku.UI;

/// <summary>Somebody of the team, as the status window lists him.</summary>
/// <param name="Portrait">The address of his face.</param>
/// <param name="Employee">Null for a companion.</param>
public sealed record Member(string Name, string Portrait, int Hp, int MaxHp, int Attack, CharacterData? Employee, CompanionData? Companion)
{
    /// <summary>Employees first, then whoever has joined them.</summary>
    public static IEnumerable<Member> Of(DataBase data) =>
        data.CharaList.Values.Select(one => new Member(one.Name, $"ui/head/employee{one.Master.Id}", one.WorldSave.Hp, data.MaxHp(one),
            data.Attack(one), one, null))
        .Concat(data.CompanionList.Values.Select(static one => new Member(
            Localization.GetText(LocalizeSheet.CompanionName, one.Master.Id) ?? "",
            $"ui/head/companion{one.Master.Id}", one.WorldSave.Hp, one.WorldSave.MaxHp, one.WorldSave.Attack, null, one)));
}

/// <summary>Everybody of the team in a column. Five can be seen; two arrows lead to the others.</summary>
public sealed class MemberList : Node
{
    /// <summary>
    /// From the top of one card to the top of the next: a card is 136 tall, so 9 stay free between
    /// two. The height of the list, the length of its content and the jumps of the arrows all
    /// follow from it.
    /// </summary>
    public const float Step = 145;
    const int Shown = 5;

    readonly ScrollView _view;
    readonly Arrow _up, _down;

    public MemberList()
    {
        Name = "Members";
        Size = new(190, Shown * Step);
        _view = Add(new ScrollView());
        _view.Fill();
        _up = Add(new Arrow("M6 36L44 6L82 36z") { Name = "Up", Bounds = SKRect.Create(46, -36, 88, 42) });
        _down = Add(new Arrow("M6 6L44 36L82 6z") { Name = "Down", Bounds = SKRect.Create(46, Shown * Step - 14, 88, 42) });
        _up.SetClick(() => MoveStatusBaseView(true));
        _down.SetClick(() => MoveStatusBaseView(false));
    }

    /// <summary>Hears who was chosen; null when nobody is any more.</summary>
    public Action<Member?>? OnChosen { get; set; }

    public float Place => _view.Scroll.Y;

    public void Show(IEnumerable<Member> members)
    {
        _view.Content.DestroyChildren();
        foreach (var (i, member) in members.Index())
        {
            var button = _view.Content.Add(new CharacterButton(member, i)
            {
                Name = $"Member{i + 1}", Bounds = SKRect.Create(0, i * Step, CharacterButton.Wide, CharacterButton.Tall),
            });
            button.SetClick(() =>
            {
                // Read before Unmark, which clears this button too. A click on the marked card
                // gives false here, so nobody stays marked and null is reported.
                bool isChosen = !button.IsSelected;
                Unmark();
                button.IsSelected = isChosen;
                OnChosen?.Invoke(isChosen ? member : null);
            });
        }
        // Seven members make 7 * 145 = 1015 against the 725 in view, so the arrows appear; five or
        // fewer fit without them.
        int count = _view.Content.Children.Count;
        _view.Content.Size = new(190, count * Step);
        _view.Scroll = default;
        _up.IsActive = _down.IsActive = count > Shown;
    }

    void Unmark()
    {
        foreach (var button in _view.Content.Children.OfType<CharacterButton>())
            button.IsSelected = false;
    }

    /// <summary>From wherever a finger has left the list, an arrow leads to the next member that is seen whole.</summary>
    void MoveStatusBaseView(bool isUp)
    {
        // A card edge nearer than this, about 24, counts as reached, or a press would hardly move
        // the list. From 300, up would be only -10, so it becomes -155 and ends at 145; down is
        // 135 and ends at 435.
        const float Near = Step / 6;
        float way = isUp ? -(Place % Step) : Step - Place % Step;
        if (MathF.Abs(way) < Near)
            way += isUp ? -Step : Step;
        _view.StopMovement();
        // The step can be longer than what is left to scroll, so the ends limit it.
        _view.Scroll = new(0, Math.Clamp(Place + way, 0, _view.End.Y));
    }

    sealed class Arrow : PressButton
    {
        readonly Drawn _look;

        public Arrow(string outline)
        {
            _look = Add(new Drawn((sketch, _) => sketch.Piece(outline, Palette.Red, 5, 0)) { Size = new(88, 42) });
        }

        /// <summary>
        /// Only the drawing sinks; the bounds of the button stay where they are.
        /// </summary>
        protected override void OnSink(float depth) => _look.Y = depth * 4;
    }
}

/// <summary>A face with its name and its life. The chosen one comes forward.</summary>
sealed class CharacterButton : PressButton
{
    public const float Wide = 162, Tall = 136;
    /// <summary>
    /// In the sheet of the status window a marked card ends at 10 + 174 = 184, just short of the
    /// page that begins at 188.
    /// </summary>
    const float Chosen = 174;

    readonly Drawn _card;

    public CharacterButton(Member member, int place)
    {
        _card = Add(new Drawn((sketch, box) => sketch.Piece(box, 14, 1, IsSelected ? Palette.Yellow : Palette.Paper, drop: 4))
        {
            Size = new(Wide, Tall),
        });
        var window = _card.Add(new Mask(static (sketch, box) => sketch.Box(box, 4, SKColors.White)) { Bounds = new(12, 12, 150, 76) });
        window.Add(new Drawn((sketch, box) => sketch.Box(box, 0, TeamColour.Of(place)))).Fill();
        window.Add(new Image(member.Portrait) { Bounds = new(26, -8, 112, 78) });
        _card.Write(member.Name, new SKRect(8, 76, 154, 108), Lettering.Word with { Size = 24 });
        // The cast keeps the fraction, which whole numbers would cut to 0; life above the maximum
        // shows as a full gauge.
        _card.Add(new LifeGauge { Bounds = new(12, 108, 150, 126), Value = Math.Min(member.Hp / (float)member.MaxHp, 1) });
    }

    public bool IsSelected
    {
        get;
        set
        {
            if (field == value)
                return;
            // Set before Redraw, because the drawing reads IsSelected to pick its colour.
            field = value;
            _card.Width = value ? Chosen : Wide;
            _card.Redraw();
        }
    }

    protected override void OnSink(float depth) => _card.Y = depth * 4;
}
