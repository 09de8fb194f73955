/*
 * Shows a card of received things whose rows a derived dialog supplies. AddRow puts a row both
 * into the list and into the scrolled column, but the layout follows the number of rows only in
 * OpenDialog, which then lets them drop in one by one. So the rows are added before opening, and
 * ClearItems empties both places before the dialog is filled anew.
 */
namespace Q8206.Util;

/// <summary>A list of what has just been received. The card is as high as its rows; many of them scroll.</summary>
public abstract class ReceivedDialog<TRow> : DialogBase where TRow : ReceivedRow
{
    const float LeastRows = 2, MostRows = 7, MostDrops = 10, Head = 62, Foot = 118, Middle = 540 + 90;

    readonly ScrollView _view;
    readonly Column _rewardRoot;
    readonly CommonButton _close;
    readonly ScrollBar _bar;
    readonly List<TRow> _itemList = [];

    public IReadOnlyList<TRow> Items => _itemList;

    protected ReceivedDialog() : base(new DialogCard(new(40, 400, 600, 700), ScriptLocalization.Office.MailBox_RewardTitle, close: false))
    {
        Card.Insert(new Confetti(), 0);
        _rewardRoot = new Column();
        _view = Card.Add(new ScrollView(_rewardRoot));
        _bar = Card.Add(new ScrollBar(_view));
        _close = Card.Add(new LabelButton(ScriptLocalization.Common.Button_Close) { Name = "Close" });
        _close.SetSE(SeDefine.ButtonCancel);
        _close.SetClick(() => CloseDialog());
        SetCoverClose(true);
    }

    protected TRow AddRow(TRow row)
    {
        // Set before the row is counted, so that the first one gets no line above it.
        row.HasLine = _itemList.Count > 0;
        _itemList.Add(row);
        return _rewardRoot.Add(row);
    }

    public void ClearItems()
    {
        foreach (var row in _itemList)
            row.Destroy();
        _itemList.Clear();
    }

    public override void OpenDialog()
    {
        // The room is kept between two and seven rows: one row needs 96 but gets 192, ten need 960
        // but get 672. With head and foot the card is thus 372 to 852 high.
        float rows = _itemList.Count * ReceivedRow.Tall, room = Math.Clamp(rows, LeastRows * ReceivedRow.Tall, MostRows * ReceivedRow.Tall);
        Card.Size = new(560, Head + room + Foot);
        Card.Y = Middle - Canvas.Least.Y / 2;
        // Rows that don't fill the room are centred in it: a single one leaves 96 free, so the
        // view starts 48 lower, at 102, and is 96 high.
        _view.Bounds = SKRect.Create(4, Head - 8 + Math.Max(0, (room - rows) / 2), 552, Math.Min(room, rows));
        _view.Scroll = default;
        _bar.Bounds = SKRect.Create(532, Head, 20, room - 16);
        _close.Bounds = SKRect.Create(160, Head + room + 14, 240, 84);
        base.OpenDialog();
        // The first row starts at once, the second after 0.07 s, and the tenth and all later ones
        // after 0.63 s.
        for (int i = 0; i < _itemList.Count; i++)
            _itemList[i].Drop(Math.Min(i, MostDrops - 1) * 0.07f); // rows after that cannot be seen yet
    }
}

/// <summary>A thing and how many of it. Rows drop in one after the other.</summary>
public abstract class ReceivedRow : Node
{
    public const float Tall = 96;
    const float DropTime = 0.22f;

    protected Node Content { get; }

    /// <summary>Whether there is a line between it and the row above.</summary>
    public bool HasLine
    {
        // True adds a line each time and false removes none, so it is set once per row.
        set
        {
            if (value)
                Add(new Drawn(static (sketch, box) => sketch.Line(0, 0, box.Right, 0, Palette.PaperShade, 3)) { Bounds = new(36, 0, 516, 3) });
        }
    }

    protected ReceivedRow()
    {
        Size = new(552, Tall);
        Content = Add(new Node { Pivot = new(.5f) });
        Content.Fill();
    }

    internal void Drop(float delay) => Run(Fall(delay));

    IEnumerator<Wait> Fall(float delay)
    {
        Content.Opacity = 0;
        yield return Wait.UnscaledSeconds(delay);
        // Opacity is full after half the time, while the scale shrinks from 1.12 and, since
        // OutBack overshoots, dips just below 1. The loop can end without showing the last step,
        // so the final values are set after it.
        for (float part = 0; part < 1; part += Time.Unscaled / DropTime)
        {
            Content.Opacity = Math.Min(1, part * 2);
            Content.Scale = new(1 + .12f * (1 - Ease.OutBack.At(part)));
            yield return Wait.Frame;
        }
        (Content.Opacity, Content.Scale) = (1, new(1));
    }

    /// <summary>
    /// A row hidden in mid-drop would otherwise stay faint or enlarged.
    /// </summary>
    protected override void OnDisable() => (Content.Opacity, Content.Scale) = (1, new(1));
}

/// <summary>Paper stars that hang over the card for a short time.</summary>
sealed class Confetti : Drawn
{
    const float Swing = 2.4f;

    public Confetti() => Bounds = new(0, -140, 560, 0);

    protected override void OnUpdate() => Y = -140 + 5 * MathF.Sin(Animator.Phase(Swing) * MathF.Tau);

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        for (int i = 0; i < 9; i++)
            sketch.Fill($"X{50 + i * 58} {90 - i % 3 * 34} {10 + i % 2 * 5} 5 4 {i * 20}", i % 2 == 0 ? Palette.Yellow : Palette.Pink);
    }
}
