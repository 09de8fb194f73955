namespace Q8206.Drawers;

/// <summary>A sheet of the filing cabinet under the header: a title on tape, perhaps tabs, white paper for what it holds, and keys below.</summary>
[NothingLeadsHere]
public abstract class DrawerPage : Node
{
    const float Head = 176, TabTall = 58, Foot = 116, KeysWidth = 608;

    readonly Node _top, _keys;
    Tab[] _tabs = [];

    /// <param name="hasTabs">Whether to leave room for tabs.</param>
    protected DrawerPage(string title, SKColor tape, bool hasTabs = false)
    {
        float head = Head + (hasTabs ? TabTall : 0);
        Fill();
        Add(new Drawn(DrawManila)).Fill();
        var paper = Add(new Drawn((sketch, box) =>
        {
            sketch.Box(box, 0, Palette.Card);
            sketch.Line(0, box.Bottom, box.Right, box.Bottom, Palette.Ink, 5);
            if (!hasTabs)
                sketch.Line(0, 0, box.Right, 0, Palette.Ink, 5);
        }));
        (paper.Anchors, paper.Position, paper.Size) = ((new(0, 0), new(1, 1)), new(0, head), new(0, -head - Foot));
        Body = paper.Add(new Node
        {
            Name = "Body", Anchors = (new(.5f, 0), new(.5f, 1)), Position = new(-Canvas.Least.X / 2, 0), Size = new(Canvas.Least.X, 0),
        });
        _top = Add(new Node { Size = new(Canvas.Least.X, head), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        _top.Add(new TitleTape(Canvas.Least.X / 2, 138, title, tape, minWidth: 300));
        _keys = Add(new Node { Size = new(Canvas.Least.X, Foot), Anchor = new(.5f, 1), Position = new(-Canvas.Least.X / 2, -Foot) });
    }

    /// <summary>The white paper, 640 wide in the middle of a wider screen.</summary>
    protected Node Body { get; }

    /// <summary>Tabs on the upper edge of the paper, the first one chosen.</summary>
    protected void AddTabs(Action<int> choose, params string[] texts)
    {
        _tabs = [.. texts.Select((text, i) => _top.Add(new Tab(text) { Bounds = SKRect.Create(20 + i * 200, Head, 200, TabTall + 2) }))];
        _tabs[0].IsChosen = true;
        foreach (var (i, tab) in _tabs.Index())
            tab.Tapped += () =>
            {
                if (tab.IsChosen)
                    return;
                Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
                foreach (var other in _tabs)
                    other.IsChosen = other == tab;
                choose(i);
            };
    }

    /// <summary>Puts the keys side by side.</summary>
    public void AddKeys(params CommonButton[] keys)
    {
        float step = KeysWidth / keys.Length;
        foreach (var (i, key) in keys.Index())
            _keys.Add(key).Bounds = SKRect.Create(20 + i * step, 14, step - 8, 86);
    }

    internal static CommonButton Key(string name, string icon, string text, Action click)
    {
        var key = new LabelButton(text) { Name = name };
        key.BackImage.Icon = icon;
        key.SetClick(click);
        return key;
    }

    static void DrawManila(Sketch sketch, SKRect box)
    {
        sketch.Box(box, 0, Palette.Manila);
        for (float y = 60; y < box.Bottom; y += 40)
            sketch.Line(0, y, box.Right, y, Palette.Shade(Palette.Manila, .05f), 3);
    }
}
