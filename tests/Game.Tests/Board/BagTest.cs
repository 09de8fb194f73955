using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

/// <summary>For tests of items and relics: trips on a road without any events, so that everything that happens comes from them.</summary>
public abstract class BagTest : BoardTest
{
    /// <summary>
    /// Gives the prepared answers. When it is asked for another turn after that, it behaves as if the game had been closed. It notes what the player
    /// sees.
    /// </summary>
    protected sealed class Witness(params object?[] answers) : Unseen(new(new SingleRandom(5)))
    {
        readonly Queue<object?> _answers = new(answers);

        public List<string> Seen { get; } = [];

        public ChooseTurn? Turn { get; private set; }

        public override Task<T> Ask<T>(Question<T> question)
        {
            Turn = question as ChooseTurn ?? Turn;
            return _answers.TryDequeue(out var answer) ? Task.FromResult((T)answer!)
                : question is ChooseTurn ? new TaskCompletionSource<T>().Task : base.Ask(question);
        }

        public override Task Show(Cue cue)
        {
            if (cue switch
            {
                HpChanges life => $"life {life.Value:+0.##;-0.##}",
                GoldChanges gold => $"gold {gold.Value:+0;-0}",
                DriveChanges drive => $"drive {drive.Value}",
                EventBegins begin => begin.Kind.ToString(),
                TeamSteps step => $"at {step.Square.Pos.X}",
                WheelTurns wheel => $"draws {wheel.Items[wheel.Won].Id}",
                _ => null,
            } is { } line)
                Seen.Add(line);
            return Task.CompletedTask;
        }
    }

    protected const string Quiet = "SSSSSSSSSSSSSSSS";

    /// <summary>A trip with these relics and dice, in the middle of its road.</summary>
    protected static RunState Worn(HiddenTreasureEvent[] relics, params DiceKind[] hand)
    {
        var member = RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 });
        return new()
        {
            WorldId = 1, StageId = 1, Characters = [member], HiddenTreasures = relics.Select(relic => (int)relic).ToHashSet(),
            Phase = PhaseStatus.Action, Dice = [.. hand],
        };
    }

    /// <summary>Plays until the player has no more answers. Tells what he has seen, and what the team has at the end.</summary>
    /// <returns>Also why the board has stopped by itself, if it has.</returns>
    protected static (List<string> Told, DataManager Data, TripPause? End) Play(RunState state, Witness witness, string road = Quiet)
    {
        var data = new DataManager(Tables, state, [Route(0, road)]);
        var trip = new ProgressManager(data, witness, new SingleRandom(3_000_000_019), new NoWaiting()).Play();
        Assert.False(trip.IsFaulted, trip.Exception?.ToString());
        return ([.. witness.Seen, .. Owned(data)], data, trip.IsCompleted ? trip.Result : null);
    }

    protected static IEnumerable<string> Owned(DataManager data) =>
    [
        .. data.BuffSave.Values.SelectMany(list => list).Select(static buff =>
            $"{(BuffType)buff.Id} {buff.ValueF:+0.##;-0.##}{(buff.IsInfinity == 0 ? $" for {buff.Remaining}" : "")}"),
        .. data.ItemSave.Values.Select(static item => $"item {item.Id}"),
        $"{data.DiceList.Count} dice",
    ];

    protected static MasterItemData ItemOf(ItemEvent itemEvent, int value = 0) =>
        Tables.ItemMaster.Values.First(item => item.ItemEvent == itemEvent && (value == 0 || (int)item.Value == value));
}
