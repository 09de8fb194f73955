namespace Q8206.Util;

/// <summary>A tall card with a list that scrolls, and a button that closes it. So does a touch beside it.</summary>
public abstract class ListDialog : DialogBase
{
    readonly ScrollView _view;

    /// <summary>552 wide; the scroll bar takes the last 34 of it.</summary>
    protected Column List { get; }

    protected ListDialog(string title, SKColor? tape = null) : base(new DialogCard(new(40, 130, 600, 1020), title, close: false, tape: tape))
    {
        SetCoverClose(true);
        List = new Column { Padding = new(22, 8, 0, 8) };
        _view = Card.Add(new ScrollView(List) { Bounds = new(4, 48, 556, 770) });
        Card.Add(new ScrollBar(_view) { Bounds = new(522, 56, 542, 762) });
        Card.Add(new Drawn(static (sketch, box) => sketch.Line(0, 2, box.Right, 2, Palette.PaperShade, 4)) { Bounds = new(8, 770, 552, 774) });
        var close = Card.Add(new LabelButton(ScriptLocalization.Common.Button_Close) { Bounds = new(160, 786, 400, 872) });
        close.SetSE(SeDefine.ButtonCancel);
        close.SetClick(() => CloseDialog());
    }

    /// <summary>Whether the newest entry is the last one. Then the list opens at its end.</summary>
    protected virtual bool IsNewestLast => false;

    /// <summary>Scrolls to the same end of the list each time it opens.</summary>
    public override void OpenDialog()
    {
        InitScrollPos();
        base.OpenDialog();
    }

    public void InitScrollPos()
    {
        _view.StopMovement();
        List.ArrangeNow();
        _view.Scroll = IsNewestLast ? _view.End : default;
    }
}
