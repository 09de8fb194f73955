using Game.Tests.SaveData;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

/// <summary>For tests of trips in a save of their own, on roads that are written as letters.</summary>
public abstract class BoardTest : SaveTest
{
    protected static readonly Dictionary<char, SquareKind> Letters = new()
    {
        ['S'] = SquareKind.Start, ['.'] = SquareKind.Normal, ['b'] = SquareKind.BattleNormal, ['M'] = SquareKind.BattleMiddle,
        ['B'] = SquareKind.BattleBoss, ['$'] = SquareKind.Shop,
        ['C'] = SquareKind.CheckPoint, ['W'] = SquareKind.Warp_TypeThrough, ['w'] = SquareKind.Warp_TypeStop, ['t'] = SquareKind.ChestNormal,
        ['p'] = SquareKind.Damage, ['+'] = SquareKind.GoldPlus, ['i'] = SquareKind.Item, ['r'] = SquareKind.Casino, ['a'] = SquareKind.BuffAttack,
        ['f'] = SquareKind.Fairy, ['m'] = SquareKind.MagicCircle, ['?'] = (SquareKind)99,
    };

    protected static RunTables Tables => BakedBoards.Tables;

    protected BoardTest() => SetOut();

    /// <summary>Begins a new trip in the save.</summary>
    protected static void SetOut() => RunRecord.Begin(Tables, 1, 1, [Beginner]);

    static UserWorldCharacterData Beginner => RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 });

    /// <summary>A trip that is not in the save.</summary>
    protected static RunState NewTrip() => new() { WorldId = 1, StageId = 1, Characters = [Beginner] };

    /// <summary>A route lies in the row of its number; its warps lead to <paramref name="warpTo"/>. Two ways on make a fork.</summary>
    protected static CreatedMapInfo Route(int num, string squares, GridPoint? warpTo = null, params ForkInfo[] next) => new()
    {
        RouteNum = num,
        RouteList = [.. squares.Select((letter, index) => new SquareInfo
        {
            Pos = new(index, num),
            Kind = Letters[letter],
            NextDir = index == squares.Length - 1 && next.Length > 1 ? Direction4.Fork : Direction4.Right,
            WarpTo = letter is 'W' or 'w' && warpTo is { } target ? target : new(-1, -1),
        })],
        ForkList = next,
    };

    protected static ForkInfo To(int num, Direction4 dir) => new() { Num = num, Dir = dir };

    protected static void SetHand(params DiceKind[] dice) => DataStore.Dispatch.SetDiceList(dice.Select(kind => new UserDiceData { Id = (int)kind }));

    /// <summary>Continues the trip in the save, and plays until the player has no more answers.</summary>
    protected static (DataManager Data, Player Player) Play(
        CreatedMapInfo[] routes, Player player, Dictionary<SquareKind, SquareEvent>? events = null)
    {
        var data = new DataManager(Tables, RunState.Load(), routes);
        player.Trip = new ProgressManager(data, player, new SingleRandom(1), new NoWaiting(), events).Play();
        Assert.False(player.Trip.IsFaulted, player.Trip.Exception?.ToString());
        return (data, player);
    }

    /// <summary>Gives the prepared answers, and notes what it is shown. Without a further answer it behaves as if the game had been closed.</summary>
    /// <param name="dice">The places of the dice that he takes; −1 for the first thing in the bag.</param>
    protected sealed class Player(int[] dice, params Direction4[] ways) : Unseen(new(new SingleRandom(1)))
    {
        readonly Queue<int> _dice = new(dice);
        readonly Queue<Direction4> _ways = new(ways);

        public List<string> Seen { get; } = [];
        public Task Trip { get; set; } = Task.CompletedTask;

        /// <summary>The square whose event never ends.</summary>
        public SquareKind StopsAt { get; init; }

        /// <summary>How many more things he sees before the game is closed.</summary>
        public int Sees { get; set; } = int.MaxValue;

        /// <summary>What he was about to see then.</summary>
        public Cue? ClosedAt { get; private set; }

        static Task<T> Never<T>() => new TaskCompletionSource<T>().Task;

        public override Task<T> Ask<T>(Question<T> question)
        {
            switch (question)
            {
                case ChooseTurn turn:
                    return !_dice.TryDequeue(out var die) ? Never<T>()
                        : Task.FromResult((T)(object)(die < 0 ? new TurnChoice.Item(turn.Items[0]) : (TurnChoice)new TurnChoice.Die(die)));
                case ChooseGood:
                    Seen.Add("buys");
                    return Task.FromResult((T)(object)0);
                case ChooseWay fork:
                    Seen.Add("ways " + string.Join(' ', fork.Ways.Select(way => way.Dir)));
                    return _ways.TryDequeue(out var way) ? Task.FromResult((T)(object)way) : Never<T>();
                default:
                    return base.Ask(question);
            }
        }

        public override Task Show(Cue cue)
        {
            if (Sees-- == 0)
            {
                ClosedAt = cue;
                return Never<int>();
            }
            switch (cue)
            {
                case TeamSteps step: Seen.Add($"{step.Square.Pos.X},{step.Square.Pos.Y}"); break;
                case EventBegins begin when begin.Kind == StopsAt: return Never<int>();
                case EventBegins begin: Seen.Add(begin.Kind.ToString()); break;
            }
            return Task.CompletedTask;
        }
    }
}
