using Q8206.OfficeTop;

namespace Q8206.Locker;

/// <summary>The stages of a world as tickets, of which the player chooses one. The reward for a first clear is claimed here, too.</summary>
public sealed class TransferDialog : DialogBase
{
    const float TicketStep = 278;

    readonly Chads _chads;

    public TransferDialog(HomeTables tables, int world)
        : base(new DialogCard(new(20, 118, 620, 1018), Localization.GetText(LocalizeSheet.WorldName, world) ?? "", tape: Accent.TapeOf(world)))
    {
        var progress = DataStore.World.GetWorldProgressList();
        foreach (var (i, stage) in tables.StagesOf(world).Index())
        {
            var row = progress.Find(row => (row.Id, row.StageId) == (world, stage.StageId));
            var button = Card.Add(new TransferButton(new(tables, world, stage.StageId), stage.BlackCoinAmount, row)
            {
                Name = $"Stage{stage.StageId}", Bounds = new(26, 58 + i * TicketStep, 574, 318 + i * TicketStep),
            });
            button.SetClick(() =>
            {
                Chosen = stage.StageId;
                CloseDialog();
            });
            button.GetRewardButton.SetClick(() => GetReward(button, stage));
        }
        _chads = Add(new Chads());
    }

    /// <summary>Null when it was closed without a choice.</summary>
    public int? Chosen { get; private set; }

    /// <summary>Called when a reward has been paid.</summary>
    public Action? Claimed { get; init; }

    async Task GetReward(TransferButton button, MasterSugorokuWorldData stage)
    {
        if (!FirstClear.Claim(stage))
            return;
        button.ShowReward(isClear: true, isGetReward: true);
        Claimed?.Invoke();
        await button.Taken.StrikeAlone(_chads);
        await ItemGetDialog.Open([new(ItemType.BlackMoney, Define.BlackMoneyItemId, stage.BlackCoinAmount)], this);
    }
}
