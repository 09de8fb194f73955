using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>The event of a kind of square. It asks, changes the run and shows what has come of it, from top to bottom.</summary>
public delegate Task SquareEvent(SquareVisit at);

/// <summary>The event of one square while it runs. Another one can run inside it.</summary>
/// <param name="EventId">The square's own number, which picks for instance the line-up of a fight; 0 for any.</param>
/// <param name="Place">Where the square lies; the team may still stand before it.</param>
public sealed record SquareVisit(EventManager Event, SquareKind Kind, int EventId, GridPoint Place)
{
    public string Title { get; } = EventManager.GetSquareTitle(Kind);

    /// <summary>The event of this kind takes the place of this one when it has ended.</summary>
    public SquareKind NextSquareEvent { get; set; }

    public DataManager Data => Event.Data;
    public IRandom Random => Event.Random;

    public Task<T> Ask<T>(Question<T> question) => Event.Presenter.Ask(question);
    public Task Show(Cue cue) => Event.Show(cue);

    /// <summary>What has come of the event, under the square's name.</summary>
    public Task Say(string body) => Show(new Message(Title, body));

    /// <summary>What belongs to the event each time, under the square's name.</summary>
    public Task Tell(string body) => Show(new Told(Title, body));

    /// <summary>Lets the relic act that belongs to this moment, if the team wears it.</summary>
    public Task Wake(HiddenTreasureEvent treasure, float value = 0) => Event.HiddenTreasures.EventsHiddenTreasure(treasure, value);
}

/// <summary>Runs the events of squares, and does what many of them do. What a kind does stands in <see cref="SquareEvents"/>.</summary>
public sealed class EventManager
{
    readonly IReadOnlyDictionary<SquareKind, SquareEvent>? _instead;

    public EventManager(ProgressManager progress, DataManager data, DiceManager dice, IBoardPresenter presenter, IRandom random,
        IReadOnlyDictionary<SquareKind, SquareEvent>? instead)
    {
        (Progress, Data, Dice, Presenter, Random, _instead) = (progress, data, dice, presenter, random, instead);
        Rewards = new(data, random);
        HiddenTreasures = new(this);
        Stories = new(data, presenter);
    }

    public ProgressManager Progress { get; }
    public DataManager Data { get; }
    public DiceManager Dice { get; }
    public IBoardPresenter Presenter { get; }
    public IRandom Random { get; }
    public RewardDraws Rewards { get; }
    public HiddenTreasureManager HiddenTreasures { get; }

    /// <summary>What people say on the way.</summary>
    public StoryTeller Stories { get; }

    /// <summary>The event of a checkpoint lets the team pass unless it says otherwise.</summary>
    public bool IsSucceededEnterEvent { get; set; } = true;

    /// <summary>
    /// Shows what has happened. What the event of a square has brought is stored before: whoever closes the game while he reads of it keeps it.
    /// </summary>
    public async Task Show(Cue cue)
    {
        await Data.SaveEventSoFar();
        await Presenter.Show(cue);
    }

    /// <summary>Runs the event of a square to its end, and those that take its place.</summary>
    public async Task EventSquare(SquareKind kind, int eventId, GridPoint place = default)
    {
        while (kind is not SquareKind.None)
        {
            if (Define.IsSaveToNextSquare(kind))
                await Data.SaveNextSquareInfo(kind, Dice.Selected);
            var visit = new SquareVisit(this, kind, eventId, place);
            if (InsteadOf(kind) is { } spared)
            {
                await spared(visit);
                return;
            }
            await Show(new EventBegins(kind));
            await (_instead?.GetValueOrDefault(kind) ?? SquareEvents.Of(kind).Event)(visit);
            await Show(new EventEnds());
            kind = visit.NextSquareEvent;
        }
    }

    /// <summary>What spares the team the event of a square, silently.</summary>
    SquareEvent? InsteadOf(SquareKind kind) => SquareEvents.Of(kind).SparedBy switch
    {
        ItemEvent.Buff_Smoke when Data.HasBuff(BuffType.Smoke) => SquareEvents.HiddenBySmoke,
        ItemEvent.ProtectionAmulet when Data.Carried(ItemEvent.ProtectionAmulet) is not null => SquareEvents.WardedOff,
        _ => null,
    };

    /// <summary>Whoever has thrown exactly the number that leads to a boss, a shop or an inn is rewarded before anything happens there.</summary>
    /// <param name="remaining">The squares still to go, this one among them.</param>
    public async Task EventExactlyStop(SquareKind kind, int remaining)
    {
        if (remaining is not 1 || !SquareManager.CheckIsExactlyStopBonus(kind))
            return;
        await Show(new TeamTurns(Direction4.Down));
        if (SquareEvents.Of(kind).Fight is not null)
        {
            const float Rate = Define.ExactlyStopBonus_CommonAttackRate;
            Data.AddBuff([UserBuffData.Of(BuffType.RatioAttack, Rate, Data.IconOf(BuffType.ExactlyStop))]);
            await Show(new Effect(BoardEffectKind.Buff));
            await Praise(string.Format(Words.GetBuff, string.Format(Words.GetBuffRate_Attack, Rate * 100)));
        }
        else
        {
            const int Amount = Define.ExactlyStopBonus_CommonGoldAmount;
            await Show(new Heard(SeDefine.OccurPositiveEvents));
            await Task.WhenAll(ChangeGoldProcess(Amount), Praise(string.Format(Words.GetGold, Amount)));
        }

        Task Praise(string gain) => Show(new Told(Words.ExactlyBonus_Title, $"{Words.ExactlyBonus_Body}\n{gain}"));
    }

    /// <summary>
    /// Begins a fight. The board stops playing after this, even if the team still had squares to go, so an event should do nothing more afterwards.
    /// If the tables have no enemies for the group, nobody comes and the trip goes on.
    /// </summary>
    public async Task BattleEvent(EnemyGroup group, int eventId)
    {
        if (!Data.SetBattleData(group, eventId, Random))
        {
            Fault.Note($"該当する敵出現グループのマスターデータがない : {Data.WorldId}-{Data.StageId} {group}");
            return;
        }
        Data.Phase = PhaseStatus.Battle;
        await HiddenTreasures.EventsHiddenTreasure(HiddenTreasureKind.StartBattle);
        await Data.SavePhaseStatus();
        await Show(new BattleBegins(group));
    }

    /// <summary>Throws a die that decides something.</summary>
    public async Task<int> PlayEventDice(int minNum = 1, int maxNum = 6)
    {
        int number = Random.Range(minNum, maxNum + 1);
        await Show(new EventDieRolls(number));
        return number;
    }

    /// <summary>Heals everybody or hurts them. On the board nobody falls.</summary>
    public async Task ChangeHPProcess(float value, EffectUnit unit, bool needEffects = true)
    {
        if (unit is EffectUnit.Rate)
            Data.ChangeAllCharaHp_Rate(value);
        else if (unit is EffectUnit.Value)
            Data.ChangeAllCharaHp_Value((int)value);
        await Show(new HpChanges(value, unit, needEffects));
        if (value < 0)
            await HiddenTreasures.EventsHiddenTreasure(HiddenTreasureKind.MapDamage, value);
    }

    /// <summary>Gives gold or takes it, though never more than there is.</summary>
    public Task ChangeGoldProcess(long value)
    {
        bool isLoss = value < 0;
        value = Math.Max(value, -Data.Gold);
        Data.AddGold(value);
        return Show(new GoldChanges(value, isLoss));
    }

    /// <summary>Gives the team drive or takes it.</summary>
    /// <param name="bonus">Comes on top, and no relic cares for it.</param>
    public async Task ChangeTensionProcess(int value, bool needEffects = true, int bonus = 0)
    {
        Data.ChangeAllCharaExperience(value + bonus);
        await Show(new DriveChanges(value + bonus, needEffects));
        if (value > 0)
            await HiddenTreasures.EventsHiddenTreasure(HiddenTreasureKind.TensionUp, value);
    }

    /// <summary>Empty for a plain square.</summary>
    public static string GetSquareTitle(SquareKind kind) => ScriptLocalization.Find(nameof(ScriptLocalization.Sugoroku), TitleOf(kind)) ?? "";

    /// <summary>The name of the text.</summary>
    public static string TitleOf(SquareKind kind) => $"Square_{SquareEvents.Of(kind).Title ?? kind.ToString()}_Title";
}
