namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How far the team shall go; null when it would rather not.</summary>
public sealed record ChooseNumber : Question<int?>
{
    public override int? Answer(Policy policy) => policy.Best<int?>([null, 1, 2, 3, 4, 5, 6], static number => number ?? 0);
}

/// <summary>The team vanishes in smoke.</summary>
public sealed record SmokeRises : Cue;

/// <summary>What becomes of the turn when an item has done its work.</summary>
public enum AfterItem
{
    /// <summary>It goes on, and relics that care for used items act.</summary>
    TurnGoesOn,
    /// <summary>It goes on with another hand of dice.</summary>
    HandIsNew,
    /// <summary>The team walks as far as the dice have left.</summary>
    TeamWalks,
    /// <summary>There are no more turns: everybody goes home.</summary>
    TripIsOver,
}

/// <summary>What an item does on the board. It has left the bag and has been seen.</summary>
public delegate Task<AfterItem> ItemEffect(ItemUse use);

/// <summary>The use of one item.</summary>
public sealed record ItemUse(EventManager Event, MasterItemData Item)
{
    public DataManager Data => Event.Data;
    public Task Show(Cue cue) => Event.Presenter.Show(cue);
    public Task Say(string body) => Show(new Message(Words.Item_Use_Title, body));
}

/// <summary>What every kind of item does. Those that are not here act by themselves, when their time has come.</summary>
public static class ItemEvents
{
    /// <summary>Seconds that somebody looks at before what they have called comes.</summary>
    const float CallTime = 2, WhistleTime = 2.6f;

    public static IReadOnlyDictionary<ItemEvent, ItemEffect> All { get; } = new Dictionary<ItemEvent, ItemEffect>
    {
        [ItemEvent.HPHeal] = Heal, [ItemEvent.BringingItem_HpHeal] = Heal,
        [ItemEvent.DiceFixed] = OneTrackDie, [ItemEvent.DiceRafting] = DateStamp,
        [ItemEvent.DiceShuffle] = RerollCup, [ItemEvent.Buff_DicePlus] = DiceClip,
        [ItemEvent.DeliveryTelephone] = Phone, [ItemEvent.DrawingWhistle] = Whistle, [ItemEvent.SimplePortal] = DoorHome,
        [ItemEvent.Buff_Smoke] = Smokescreen,
        [ItemEvent.Buff_GetGold] = Buff, [ItemEvent.Buff_RatioMaxHp] = Buff, [ItemEvent.Buff_RatioAttack] = Buff,
        [ItemEvent.Buff_RatioCritical] = Buff, [ItemEvent.Buff_RatioTreasureDrop] = Buff, [ItemEvent.Buff_RatioBattleExp] = Buff,
        [ItemEvent.Buff_RatioGold] = Buff, [ItemEvent.Buff_RatioHpHeal] = Buff,
    };

    static async Task<AfterItem> Heal(ItemUse use)
    {
        float value = use.Item.EffectUnit is EffectUnit.Rate ? use.Item.Value / 100 : use.Item.Value;
        await use.Event.ChangeHPProcess(value, use.Item.EffectUnit);
        return AfterItem.TurnGoesOn;
    }

    // Dice that are not of the hand. Once thrown they are gone, whatever happens on the way.

    static Task<AfterItem> OneTrackDie(ItemUse use) => Walk(use, (int)use.Item.Value);

    static async Task<AfterItem> DateStamp(ItemUse use)
    {
        if (await use.Event.Presenter.Ask(new ChooseNumber()) is { } number)
            return await Walk(use, number);
        use.Data.GetItem(use.Item.Id);
        return AfterItem.TurnGoesOn;
    }

    static async Task<AfterItem> Walk(ItemUse use, int squares)
    {
        (use.Event.Dice.Selected, use.Event.Dice.Remaining) = (-1, squares);
        await use.Data.SavePhaseStatus();
        await use.Show(new WayIsMarked(squares));
        return AfterItem.TeamWalks;
    }

    // The hand.

    static Task<AfterItem> RerollCup(ItemUse use)
    {
        use.Event.Dice.ShuffleAllDice();
        return Task.FromResult(AfterItem.HandIsNew);
    }

    static async Task<AfterItem> DiceClip(ItemUse use)
    {
        Give(use);
        use.Event.Dice.ChangeDiceCount(true);
        await SayWhatItGives(use);
        return AfterItem.HandIsNew;
    }

    // Items that call somebody. Their use is saved before he comes: closing the game then does not bring the item back.

    static async Task<AfterItem> Phone(ItemUse use)
    {
        await use.Show(new Effect(BoardEffectKind.ShopTelephone, CallTime));
        return await Call(use, SquareKind.Shop);
    }

    static async Task<AfterItem> Whistle(ItemUse use)
    {
        await use.Show(new Effect(BoardEffectKind.AttractionWhistle, WhistleTime));
        return await Call(use, SquareKind.BattleHard);
    }

    static async Task<AfterItem> Call(ItemUse use, SquareKind kind)
    {
        await use.Data.SavePhaseStatus();
        await use.Event.EventSquare(kind, 0, use.Data.CurrentSquare?.Pos ?? default);
        return AfterItem.TurnGoesOn;
    }

    /// <summary>Saves nothing: that the door has been used is written with what the trip has brought.</summary>
    static async Task<AfterItem> DoorHome(ItemUse use)
    {
        await use.Show(new WarpBegins());
        await use.Say(Words.Item_Use_SimplePortal);
        return AfterItem.TripIsOver;
    }

    // Buffs.

    static async Task<AfterItem> Smokescreen(ItemUse use)
    {
        Give(use);
        await use.Show(new SmokeRises());
        await SayWhatItGives(use);
        return AfterItem.TurnGoesOn;
    }

    static async Task<AfterItem> Buff(ItemUse use)
    {
        Give(use);
        await use.Show(new Effect(BoardEffectKind.Buff));
        await SayWhatItGives(use);
        return AfterItem.TurnGoesOn;
    }

    static void Give(ItemUse use) => use.Data.AddBuff([new()
    {
        Id = (int)Define.GetBuffTypeFromItemEvent(use.Item.ItemEvent), ValueF = Define.GetBuffValue(use.Item.EffectUnit, use.Item.Value),
        Remaining = use.Item.DurationTurn, IsInfinity = (byte)(use.Item.DurationTurn == -1 ? 1 : 0), IconName = use.Item.Icon,
    }]);

    static Task SayWhatItGives(ItemUse use) => use.Say(string.Format(Words.GetBuff, Define.GetBuffNameFromItemEvent(use.Item.ItemEvent)));
}
