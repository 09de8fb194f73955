namespace Q8206.World.Sugoroku;

/// <summary>Lets the team use what it carries. What an item does stands in <see cref="ItemEvents"/>.</summary>
public sealed class ItemManager(EventManager events)
{
    DataManager Data => events.Data;

    /// <summary>Takes the item out of the bag and lets it work.</summary>
    public Task<AfterItem> OnUseItem(MasterItemData item)
    {
        Data.UseItem(item.Id);
        return EventItem(item);
    }

    /// <summary>Rolls the hand anew, as the cup does, a few times on every trip.</summary>
    public Task<AfterItem> OnDiceShuffle()
    {
        Data.CountDiceShuffle();
        return Data.Tables.ItemMaster.Values.FirstOrDefault(item => item.ItemEvent is ItemEvent.DiceShuffle) is { } cup
            ? EventItem(cup) : Task.FromResult(AfterItem.TurnGoesOn);
    }

    async Task<AfterItem> EventItem(MasterItemData item)
    {
        Data.Phase = PhaseStatus.Item;
        await events.Presenter.Show(new ItemIsUsed(item.Icon));
        var after = await ItemEvents.All[item.ItemEvent](new(events, item));
        if (Data.Phase is PhaseStatus.Battle || after is AfterItem.TeamWalks or AfterItem.TripIsOver)
            return after;
        if (after is AfterItem.HandIsNew)
            await events.HiddenTreasures.EventsHiddenTreasure(HiddenTreasureEvent.Other_DiceBingo);
        else
            await events.HiddenTreasures.OnActivateHiddenTreasure(Data.Phase = PhaseStatus.HiddenTreasure_UsedItem);
        Data.Phase = PhaseStatus.Action;
        await Data.SavePhaseStatus();
        return after;
    }
}
