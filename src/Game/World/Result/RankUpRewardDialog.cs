/*
 * Lays out the rewards of a new rank side by side on one card, each with a turning sun, a picture,
 * a name and an amount. The dialog is built once and used again: CompanyReport calls SetRewards,
 * then OpenDialog, and waits until it is closed before the gauge goes on.
 */
namespace Q8206.OfficeTop;

/// <summary>What came with a rank, each thing in its own light.</summary>
public sealed class RankUpRewardDialog : DialogBase
{
    const float Across = 560, FewRewards = 3;

    readonly Node _contentRoot;

    public RankUpRewardDialog() : base(new DialogCard(new(40, 330, 600, 720), ScreenWord.Result.Congratulations), .66f)
    {
        _contentRoot = Card.Add(new Node { Size = new(Across, 390) });
        SetCoverClose(true);
    }

    public void SetRewards(IReadOnlyList<Reward> rewards)
    {
        // Clears what the rank before has left, or both sets would lie on top of each other.
        _contentRoot.DestroyChildren();
        // Up to three rewards stand 180 apart; more share the width, so four stand 140 apart. One
        // or two get a larger sun, scaled by .85 / .75, about 1.13.
        float light = rewards.Count < FewRewards ? 0.85f : 0.75f, apart = MathF.Min(180, Across / rewards.Count);
        foreach (var (i, reward) in rewards.Index())
        {
            if (reward.Type is ItemType.None)
            {
                Fault.Note("報酬タイプが設定されていません。");
                // The index still counts on, so a skipped reward leaves its place empty and the
                // others stay where they are.
                continue;
            }
            // Centres the row on 280: two rewards stand at 190 and 370, four at 70, 210, 350 and
            // 490.
            float x = Across / 2 + (i - (rewards.Count - 1) / 2f) * apart;
            _contentRoot.Add(new Glow { Position = new(x, 162), Scale = new(light / 0.75f) });
            _contentRoot.Add(new Image(PictureOf(reward)) { Bounds = SKRect.Create(x - 46, 116, 92, 92) });
            _contentRoot.Write(Localization.GetText(LocalizeSheet.ItemName, reward.Id) ?? "",
                new SKRect(x - apart / 2 + 6, 248, x + apart / 2 - 6, 286), Lettering.Word with { Size = 26, Align = Align.Centre, Wraps = false });
            _contentRoot.Write(string.Format(ScriptLocalization.Common.List_MultiplicationValue, reward.Quantity),
                new SKRect(x - apart / 2 + 6, 286, x + apart / 2 - 6, 342), Lettering.Number with { Size = 36, Align = Align.Centre });
        }
    }

    static string PictureOf(Reward reward) => reward.Type switch
    {
        ItemType.Money => "ui/icon/funds",
        ItemType.BlackMoney => "ui/icon/seal",
        ItemType.PotentialPoint => "ui/icon/talent",
        _ => string.Format(Define.ResourceLoad.ItemPath, $"IconItem{reward.Id:0000}"),
    };

    /// <summary>A paper sun that turns to and fro.</summary>
    sealed class Glow : Drawn
    {
        public Glow() => (Size, Pivot) = (new(164), new(0.5f));

        /// <summary>
        /// Swings up to 9 either way. Adding X shifts the wave, so that neighbours do not turn in
        /// step.
        /// </summary>
        protected override void OnUpdate() => Rotation = 9 * MathF.Sin(Animator.Phase(3.9f) * MathF.Tau + X);

        protected override void OnSketch(Sketch sketch, SKRect box)
        {
            sketch.Fill("X82 82 82 62 12", Palette.Tint(Palette.Yellow, .35f));
            sketch.Fill("O82 82 52", Palette.Card);
        }
    }
}
