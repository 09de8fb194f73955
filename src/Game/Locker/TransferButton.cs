/*
 * Builds a stage's ticket once, in the constructor, from the stage's facts and the player's
 * progress. The pieces become children of Sheet, and ShowReward then picks which of the claim
 * button, badge and stamp are visible. It can be called again later, because it only switches
 * pieces that already exist. A locked stage ends with TurnGrey, which reaches only what has been
 * added to Sheet by then.
 */
namespace Q8206.Locker;

/// <summary>A stage's travel ticket, 548 × 260: a picture on the stub, the facts beside it. It is grey while nobody can go there.</summary>
public sealed class TransferButton : SheetButton
{
    readonly Badge _badge;

    /// <param name="reward">Seals for the first clear.</param>
    /// <param name="progress">Null while the stage is locked.</param>
    public TransferButton(StageFacts stage, int reward, UserWorldProgressData? progress) : base(new(548, 260))
    {
        var paper = Sheet.Add(new Panel(PanelKind.Ticket, Accent.PaperOf(stage.World), drop: 6));
        paper.Fill();
        Sheet.Add(new Image($"form/{stage.World}/stage-{stage.Stage}") { Bounds = new(24, 24, 164, 236) });
        // Frames the same rectangle as the picture above, so both must change together. The tear
        // line at x = 180 runs between the picture, which ends at 164, and the texts, which begin
        // at 198.
        Sheet.Add(new Drawn((sketch, _) =>
        {
            sketch.Piece(new SKRect(24, 24, 164, 236), 4, 1, SKColors.Transparent, shade: 0);
            sketch.Stroke("M180 22V240", Palette.Shade(Accent.PaperOf(stage.World), .25f), 4, 1, 11);
        })).Fill();
        Sheet.Add(new TitleTape(94, 40, stage.Number, Palette.Card, -2, 28));
        Sheet.Write(stage.Name, new SKRect(198, 20, 534, 64), new(32, FontWeight.Black) { Wraps = false });
        Sheet.Add(new EnemyTypeIcons(38, 42) { Position = new(196, 68) }).SetActiveEnemy(stage.EnemyTypes);
        Sheet.Write(stage.Level, new SKRect(198, 116, 360, 160), new(25) { Wraps = false });
        Sheet.Icon("stamina", 366, 114, 46);
        Sheet.Write($"{stage.Stamina}", new SKRect(420, 116, 500, 162), Lettering.Number);
        Sheet.Write(ScriptLocalization.Office.Locker_FirstClearReward, new SKRect(198, 176, 290, 234), new(22) { Wraps = false });
        Sheet.Icon("seal", 290, 180, 46);
        Sheet.Write(string.Format(ScriptLocalization.Common.List_MultiplicationValue, reward), new SKRect(334, 182, 394, 228),
            Lettering.Number with { Size = 28 });
        GetRewardButton = Sheet.Add(new NoteButton(ScriptLocalization.Office.Locker_GetRewardText) { Name = $"Claim{stage.Stage}", Bounds = new(406, 166, 536, 242) });
        GetRewardButton.SetSE(SeDefine.GetRewardItem);
        _badge = Sheet.Add(new Badge(528, 172));
        Taken = Sheet.Add(new InkStamp(470, 204, ScriptLocalization.Office.Collection_RewardButton_3, 36, -6, 128));
        // Null progress fails this pattern and the one for the claimed reward, so a locked ticket
        // shows neither button, badge nor stamp.
        bool isClear = progress is { ClearCount: > 0 };
        if (isClear)
            Sheet.Add(new ClearedMark(130, 204, 44));
        ShowReward(isClear, progress is { IsGetReward: true });
        IsEnable = progress is not null;
        if (IsEnable)
            return;
        // The lock is added after the grey pass, so that it keeps its own colours.
        TurnGrey(Sheet);
        Sheet.Icon("lock", 52, 92, 84);
    }

    public CommonButton GetRewardButton { get; }

    /// <summary>The stamp that tells that the reward has been claimed.</summary>
    public InkStamp Taken { get; }

    /// <summary>
    /// Cleared but unclaimed shows button and badge; claimed shows the stamp alone; neither shows
    /// nothing.
    /// </summary>
    public void ShowReward(bool isClear, bool isGetReward)
    {
        GetRewardButton.IsActive = _badge.IsActive = isClear && !isGetReward;
        Taken.IsActive = isGetReward;
    }

    /// <summary>
    /// Descends into every child, also below one it has just greyed. A label's former colour is
    /// overwritten and not kept, so this cannot be undone.
    /// </summary>
    static void TurnGrey(Node node)
    {
        foreach (var child in node.Children)
        {
            if (child is Image image)
                image.Grey = 1;
            else if (child is Label label)
                label.Colour = Palette.Shade(Palette.Stone, .25f);
            else if (child is PaperNode paper)
                paper.IsGrey = true;
            TurnGrey(child);
        }
    }

    protected override void DrawSheet(Sketch sketch, SKRect box) { }
}
