using Q8206.Definition;

namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>
/// The event of every kind of square: a row of steps. Most rows can be put together from the steps below them; a new
/// event is a row here, and a step that no other has.
/// </summary>
public static class SquareEvents
{
    static readonly EventStep[] Nothing = [];

    static readonly EventStep[] Warp =
    [
        running => running.Presenter.StartWarp(),
        async running => running.IsExist = await running.Progress.WarpMovement(),
        running => running.Presenter.EndWarp(),
        Message(running => running.IsExist ? ScriptLocalization.Sugoroku.Square_Warp_Body_2 : ScriptLocalization.Sugoroku.Square_Warp_Body_3),
    ];

    public static IReadOnlyDictionary<SquareKind, EventStep[]> All { get; } = new Dictionary<SquareKind, EventStep[]>
    {
        [Start] = Nothing, [Normal] = Nothing, [WarpExit] = Nothing,
        [Direction_N] = Nothing, [Direction_E] = Nothing, [Direction_W] = Nothing, [Direction_S] = Nothing,
        [Stop_N] = Nothing, [Stop_E] = Nothing, [Stop_W] = Nothing, [Stop_S] = Nothing, [Stop_Middle] = Nothing,
        [Warp_TypeStop] = Warp, [Warp_TypeThrough] = Warp,
    };

    /// <summary>A square of which only the name is known yet.</summary>
    public static EventStep[] NotYetMade { get; } = [Message(running => running.Title)];

    /// <summary>Enemies do not notice a team in smoke.</summary>
    public static EventStep[] HiddenBySmoke { get; } =
    [
        Message(static _ => string.Format(ScriptLocalization.Sugoroku.Buff_Activate, ScriptLocalization.Sugoroku.Buff_Name_Smoke)
            + "\n" + ScriptLocalization.Sugoroku.Buff_Activate_Smoke),
    ];

    /// <summary>A dialog under the square's name.</summary>
    static EventStep Message(Func<EventManager, string> body) => running => running.Presenter.Tell(running.Title, body(running));

    /// <summary>What is heard when the team comes to a square.</summary>
    public static SeDefine? GetArrivalSound(SquareKind kind) => kind switch
    {
        Normal or BattleNormal or BattleHard or Heal or Damage or GodOfDeath or Warp_TypeStop or Warp_TypeThrough or Devil => null,
        GoldPlus or Fairy => SeDefine.OccurPositiveEvents,
        GoldMinus => SeDefine.OccurNegativeEvents,
        _ => SeDefine.CharacterStopsOnSquare,
    };

    /// <summary>Music that takes the place of the stage's while the event runs.</summary>
    public static BgmDefine? GetMusic(SquareKind kind) => kind switch
    {
        Shop or Inn or ShintoShrine or Fountain => BgmDefine.Event01,
        CheckPoint or Witch or Casino => BgmDefine.Event02,
        _ => null,
    };
}
