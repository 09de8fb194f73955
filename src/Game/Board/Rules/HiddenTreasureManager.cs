namespace Q8206.World.Sugoroku;

using static HiddenTreasureKind;

/// <summary>
/// The relics that the team wears. The rules say when one could act; those that are not worn do nothing. What each does stands in
/// <see cref="Relics"/>.
/// </summary>
public sealed class HiddenTreasureManager(EventManager events)
{
    /// <summary>All relics whose moment this is, in their order: the trip begins, a turn ends, an item has been used.</summary>
    public Task OnActivateHiddenTreasure(PhaseStatus phase) => phase switch
    {
        PhaseStatus.HiddenTreasure_Initial => Act(0, InitialItem, InitialBuff, InitialOther),
        PhaseStatus.HiddenTreasure_TurnEnd => Act(0, TurnEnd, TurnEndOrUsedItem),
        _ => Act(0, TurnEndOrUsedItem),
    };

    /// <inheritdoc cref="OnActivateHiddenTreasure"/>
    /// <param name="value">What they react to: a loss of life, drive that was gained, the number of a die.</param>
    public Task EventsHiddenTreasure(HiddenTreasureKind moment, float value = 0) => Act(value, moment);

    /// <summary>A single one.</summary>
    public Task EventsHiddenTreasure(HiddenTreasureEvent treasure, float value = 0) => Act(value, row => row.Id == (int)treasure);

    Task Act(float value, params HiddenTreasureKind[] moments) => Act(value, row => moments.Contains(row.Kind));

    /// <summary>What they change at once is changed before the first of them shows anything.</summary>
    async Task Act(float value, Func<MasterHiddenTreasureData, bool> isMeant)
    {
        List<(RelicEffect Effect, RelicMoment At)> acting = [];
        foreach (var row in events.Data.Tables.HiddenTreasureMaster.Values)
            if (events.Data.IsEquippedHiddenTreasure((HiddenTreasureEvent)row.Id) && isMeant(row)
                && Relics.All.TryGetValue((HiddenTreasureEvent)row.Id, out var effect)
                && new RelicMoment(events, row, value) is var at && effect.When(at))
                acting.Add((effect, at));
        foreach (var (effect, at) in acting)
            effect.AtOnce?.Invoke(at);
        foreach (var (effect, at) in acting)
            if (effect.Then is { } then)
                await then(at);
    }
}
