namespace Q8206.OfficeTop;

/// <summary>The banner that names the next goal of the company. 288 × 76.</summary>
public sealed class InduceCharacter : SheetButton
{
    readonly Label _descriptionText, _nameText;
    readonly Photo _iconImage;

    public InduceCharacter() : base(new(288, 76))
    {
        _descriptionText = Sheet.Write("", new SKRect(84, 4, 280, 36), new(21) { Wraps = false });
        _nameText = Sheet.Write("", new SKRect(84, 34, 232, 72), new(28, FontWeight.Black) { Wraps = false });
        _descriptionText.IsRich = _nameText.IsRich = true;
        Sheet.Icon("play", 244, 36, 34);
        _iconImage = Sheet.Add(new Photo { Bounds = new(7, -2, 73, 72) });
        IsActive = false;
    }

    protected override void DrawSheet(Sketch sketch, SKRect box) => sketch.Piece(box, 10, 2, Sheet.In(Palette.Yellow), drop: 5 * Lift);

    public void SetInduceButtonEnabled(bool isEnabled) => IsEnable = isEnabled;

    /// <param name="goal">Null hides the banner.</param>
    /// <param name="pursue">Leads to the goal.</param>
    public void Show(Goal? goal, Action<Goal> pursue)
    {
        IsActive = goal is not null;
        if (goal is null)
            return;
        if (goal.Icon == "")
            _iconImage.ShowEmployee(goal.Id);
        else
            (_iconImage.Who, _iconImage.Picture) = (goal.Id, Engine.Current.Assets.Find(goal.Icon));
        (_descriptionText.Text, _nameText.Text) = (goal.Task, goal.Name);
        SetClick(() => pursue(goal));
    }
}
