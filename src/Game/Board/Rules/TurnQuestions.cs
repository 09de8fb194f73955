namespace Q8206.World.Sugoroku;

/// <summary>What the player does when it is his turn.</summary>
public abstract record TurnChoice
{
    /// <summary>He takes a die of the hand.</summary>
    public sealed record Die(int Place) : TurnChoice;

    /// <summary>He uses something of the bag.</summary>
    public sealed record Item(MasterItemData Used) : TurnChoice;

    /// <summary>He rolls the whole hand anew.</summary>
    public sealed record Reshuffle : TurnChoice;
}

/// <summary>
/// The hand slides in, the player picks a die, confirms it, and the hand slides out. Until then no die is used: which one is marked, and the
/// numbers on the squares ahead, are the scene's affair. Before that he may use what the team carries.
/// </summary>
/// <param name="Items">What can be used now.</param>
/// <param name="Reshuffles">How often the hand can be rolled anew. The first time on a trip is free, each other costs a film.</param>
/// <param name="Health">How well the team is, 0 to 1.</param>
/// <param name="GoesOn">He has done something else first, and is still to walk.</param>
public sealed record ChooseTurn(IReadOnlyList<DiceKind> Hand, IReadOnlyList<MasterItemData> Items, int Reshuffles, float Health, bool GoesOn)
    : Question<TurnChoice>
{
    public bool IsReshuffleFree => Reshuffles == Define.MaxDiceShuffleFuncCount;

    /// <summary>
    /// Without a scene there are no films to watch, and the trip is not ended early. A greedy player uses items when they help, any other at once.
    /// </summary>
    public override TurnChoice Answer(Policy policy)
    {
        if (Items.FirstOrDefault(item => item.ItemEvent is not ItemEvent.SimplePortal && (!policy.IsGreedy || Helps(item))) is { } item)
            return new TurnChoice.Item(item);
        return policy.Any<TurnChoice>([.. Hand.Select(static (_, place) => new TurnChoice.Die(place)),
            .. IsReshuffleFree && !policy.IsGreedy ? (TurnChoice[])[new TurnChoice.Reshuffle()] : []]);
    }

    /// <summary>Food when somebody is hungry, and what makes the team stronger at once.</summary>
    bool Helps(MasterItemData item) => item.ItemEvent is ItemEvent.HPHeal or ItemEvent.BringingItem_HpHeal
        ? Health < 0.6f : item.ItemEvent is >= ItemEvent.Buff_DicePlus and <= ItemEvent.Buff_RatioHpHeal;
}

/// <summary>An arrow for each way.</summary>
/// <param name="Squares">How far the team goes on it.</param>
public sealed record ChooseWay(IReadOnlyList<ForkInfo> Ways, int Squares) : Question<Direction4>
{
    public override Direction4 Answer(Policy policy) => policy.Any(Ways).Dir;
}
