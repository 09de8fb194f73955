using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>Plays trips that nobody sees, and writes down what they bring.</summary>
sealed class Ledger(Policy policy) : Unseen(policy)
{
    /// <summary>What a kind of square has done, over all trips.</summary>
    sealed class Account
    {
        public int Visits, Drive, Items, Treasures;
        public long Gold;
        public double Life;
    }

    readonly SortedDictionary<SquareKind, Account> _squares = [];
    readonly OrderedDictionary<string, List<double>> _trips = [];
    Account _here = new();
    int _turns, _won, _unbeaten;

    /// <summary>Fights on the running trip.</summary>
    public int Fights { get; set; }

    /// <summary>How many of them were lost.</summary>
    public int Defeats { get; set; }

    public override Task<T> Ask<T>(Question<T> question)
    {
        var answer = base.Ask(question);
        // What is used before belongs to the same turn.
        if (answer is Task<TurnChoice> { Result: TurnChoice.Die })
            _turns++;
        return answer;
    }

    public override Task Show(Cue cue)
    {
        switch (cue)
        {
            case TeamSteps step: _here = AccountOf(step.Square.Kind); break;
            case EventBegins begin:
                _here = AccountOf(begin.Kind);
                _here.Visits++;
                break;
            case GoldChanges gold: _here.Gold += gold.Value; break;
            case DriveChanges drive: _here.Drive += drive.Value; break;
            case HpChanges { Unit: EffectUnit.Rate } life: _here.Life += life.Value; break;
            case Got { Kind: ItemGetKind.InventoryItem }: _here.Items++; break;
            case ChestOpens { Find: not null }: _here.Treasures++; break;
        }
        return Task.CompletedTask;
    }

    Account AccountOf(SquareKind kind)
    {
        if (!_squares.TryGetValue(kind, out var account))
            _squares[kind] = account = new();
        return account;
    }

    /// <summary>A trip is over.</summary>
    public void End(DataManager data)
    {
        _won += UnseenTrip.IsLost(data.State) ? 0 : 1;
        _unbeaten += Defeats == 0 ? 1 : 0;
        Note("turns", _turns);
        Note("fights", Fights);
        Note("gold", data.Gold);
        Note("experience", data.CharaWorldSaveList[0].Experience);
        Note("level", data.CharaWorldSaveList[0].Level);
        Note("life left, %", data.GetAllCharacterHPAverageRate() * 100);
        Note("items left", data.ItemSave.Values.Sum(item => item.Quantity));
        Note("treasures", data.TreasureSave.Values.Sum(treasure => treasure.Quantity));
        (_turns, Fights, Defeats) = (0, 0, 0);

        void Note(string what, double value)
        {
            if (!_trips.TryGetValue(what, out var all))
                _trips[what] = all = [];
            all.Add(value);
        }
    }

    public void Print()
    {
        int count = _trips["turns"].Count;
        Console.WriteLine($"{"a trip",-16}{"mean",12}{"1 in 10 has",18}{"half have",12}{"1 in 10 has",18}");
        Console.WriteLine($"{"won, %",-16}{100.0 * _won / count,12:N1}");
        Console.WriteLine($"{"unbeaten, %",-16}{100.0 * _unbeaten / count,12:N1}");
        foreach (var (what, all) in _trips)
        {
            all.Sort();
            Console.WriteLine($"{what,-16}{all.Average(),12:N1}{"at most " + all[count / 10].ToString("N0"),18}{all[count / 2],12:N0}"
                + $"{"at least " + all[count * 9 / 10].ToString("N0"),18}");
        }
        Console.WriteLine($"\n{"a square",-16}{"visits a trip",14}{"pays gold",12}{"drive",8}{"life, %",10}{"items",8}{"treasures",11}");
        foreach (var (kind, all) in _squares.Where(square => square.Value.Visits > 0))
        {
            Console.WriteLine($"{kind,-16}{all.Visits / (double)count,14:N2}{Each(all.Gold),12}{Each(all.Drive),8}{Each(all.Life * 100),10}"
                + $"{Each(all.Items),8}{Each(all.Treasures),11}");

            string Each(double sum) => sum == 0 ? "-" : (sum / all.Visits).ToString("#,0.##");
        }
    }
}
