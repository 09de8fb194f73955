/*
 * Shows the chosen entry on paper and, while open, a list of the entries in the overlay. A tap
 * leads to Open, which builds a veil holding a sheet with one row per entry. A tap on a row goes
 * through Choose, which closes the list before it stores and reports the choice. The list is built
 * anew each time, and Close destroys it.
 */
namespace Q8206.Util;

/// <summary>Lets the player choose one of several entries, in a list that opens below it, or above if there is no room.</summary>
public sealed class DropDown : TouchArea
{
    /// <summary>The room to the left of an entry's text, and that for the tick.</summary>
    const float Before = 14, Tick = 50;
    static readonly TextStyle Entries = Lettering.Body with { Size = 25, Wraps = false };

    readonly string[] _items;
    readonly PaperNode _paper;
    readonly Label _text;
    /// <summary>
    /// The veil while the list is open, otherwise null. Draw turns the arrow by it, so a redraw
    /// must follow each change.
    /// </summary>
    Node? _list;

    /// <summary>The player chose another entry.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>
    /// Setting it changes the text without calling Changed. The index must lie within _items, or
    /// the lookup throws.
    /// </summary>
    public int Chosen
    {
        get;
        set
        {
            field = value;
            _text.Text = _items[value];
        }
    }

    /// <summary>
    /// The initial true goes straight to the backing field; the setter would need _paper, which the
    /// constructor has not made yet.
    /// </summary>
    public bool IsEnable
    {
        get;
        set
        {
            field = value;
            Restyle();
        }
    } = true;

    public DropDown(params string[] items)
    {
        _items = items;
        _paper = Add(new PaperNode(Draw));
        _paper.Fill();
        _text = Add(new Label(items[0]));
        Restyle();
    }

    protected override void OnResize() => Restyle();

    void Restyle()
    {
        _paper.IsGrey = !IsEnable;
        _paper.Redraw();
        _text.Bounds = new(14, 0, Width - 66, Height);
        _text.Style = Lettering.Body with { Wraps = false, Colour = _paper.InkOn(Palette.Card) };
    }

    void Draw(Sketch sketch, SKRect r)
    {
        sketch.Piece(r, 12, 1, _paper.In(Palette.Card), shade: 4, drop: 4);
        sketch.Box(new(r.Right - 58, 6, r.Right - 8, r.Bottom - 8), 8, _paper.In(Palette.Green));
        var (x, y, way) = (r.Right - 33, r.MidY - 1, _list != null ? -1 : 1);
        sketch.Stroke($"M{x - 10} {y - 5 * way}L{x} {y + 6 * way}L{x + 10} {y - 5 * way}", Palette.Card, 7);
    }

    protected override void OnTap()
    {
        if (IsEnable)
            Open();
    }

    public void Open()
    {
        if (_list != null)
            return;
        var above = Director.I.Overlay.Content;
        // A touch anywhere else closes it.
        var veil = new TouchArea { Name = "DropDownList" };
        veil.Fill();
        veil.Tapped += Close;
        _list = above.Add(veil);
        float high = Height - 8, length = high * _items.Length + 16;
        var beside = veil.Add(new Adulation { Position = WorldPosition }); // the window may change
        beside.SetAdulationTransform(this);
        var corner = -Pivot * Size;
        // At Height 70, five entries need 5 * 62 + 16 = 326. With the top edge at 400 on a canvas
        // 720 high, the list would end at 796, so it opens above.
        bool isAbove = WorldPosition.Y + corner.Y + Height + length > Engine.Current.Canvas.Height;
        // Has to agree with the text bounds in Entry: a widest text of 200 gives 282, so the row
        // is 266 wide and its text runs from 14 to 216.
        float wide = MathF.Max(Width - 12, _items.Max(static item => new Label(item, Entries).Measure().X) + Before + Tick + 18);
        var sheet = beside.Add(new Drawn((sketch, r) => sketch.Piece(r, 10, 3, Palette.Card, shade: 0, drop: 6))
        {
            BlocksTouches = true,
            Bounds = SKRect.Create(corner.X + 6, isAbove ? corner.Y - length + 6 : corner.Y + Height - 2, wide, length),
        });
        for (int i = 0; i < _items.Length; i++)
            sheet.Add(Entry(i, SKRect.Create(8, 8 + i * high, wide - 16, high)));
        Director.I.BackKey.AddKeyCallback(veil, Close);
        _paper.Redraw();
    }

    TouchArea Entry(int index, SKRect bounds)
    {
        // Keeps lines away from the tinted row: if index 2 of five is chosen, only rows 0 and 3
        // have one.
        bool isChosen = index == Chosen, hasLine = !isChosen && index < _items.Length - 1 && index + 1 != Chosen;
        var row = new TouchArea { Bounds = bounds };
        row.Add(new Drawn((sketch, r) =>
        {
            if (isChosen)
                sketch.Box(new(0, 3, r.Right, r.Bottom - 3), 8, Palette.Tint(Palette.Yellow, .35f));
            if (hasLine)
                sketch.Line(10, r.Bottom, r.Right - 10, r.Bottom, Palette.PaperShade, 3);
        })).Fill();
        row.Write(_items[index], new SKRect(Before, 0, bounds.Width - Tick, bounds.Height), Entries);
        if (isChosen)
            row.Icon("check", bounds.Width - Tick + 4, bounds.Height / 2 - 21, 40);
        row.Tapped += () => Choose(index);
        return row;
    }

    void Choose(int index)
    {
        // Closes first, so a handler of Changed finds no open list. Choosing the same entry again
        // does nothing more.
        Close();
        if (index == Chosen)
            return;
        Chosen = index;
        Changed?.Invoke(index);
    }

    public void Close()
    {
        if (_list is not { } list)
            return;
        // Cleared before the redraw, which turns the arrow down again, and a repeated Close
        // returns at once.
        _list = null;
        Director.I.BackKey.RemoveKeyCallback(list);
        list.Destroy();
        _paper.Redraw();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // The list hangs in the overlay and not under this node, so it must be removed here.
        Close();
    }
}
