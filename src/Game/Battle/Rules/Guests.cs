namespace Q8206.World.Battle;

/// <summary>
/// Those whom skills call for a while: doubles of our people, and helpers of other kinds. Their units are kept: one that has left the field is used
/// again for the next call.
/// </summary>
public sealed class Guests(Fight fight, BattleFigures figures)
{
    sealed class Guest
    {
        public readonly CharacterBase Unit;
        public readonly Action Leave;
        public string EffectName = "";
        public BattleClock.Sequence? Visit;

        public Guest(Guests home, CharacterBase unit) => (Unit, Leave) = (unit, () => home.Leave(this));
    }

    /// <summary>The key is the unit whose doubles they are, or the name of their figure.</summary>
    readonly Dictionary<object, List<Guest>> _known = [];

    /// <summary>A double has a share of the other's health and strength.</summary>
    public CharacterBase CallDouble(CharacterBase of, float hpRate, float attackRate, in Visit visit)
    {
        var param = of.Param.Clone(hpRate, attackRate);
        return Call(FindIdle(of) ?? Add(of, CreateDouble(of, param)), param, visit);
    }

    public CharacterBase CallHelper(string figure, ParameterBase param, in Visit visit) =>
        Call(FindIdle(figure) ?? Add(figure, CreateHelper(figure, param)), param, visit);

    CharacterBase CreateDouble(CharacterBase of, ParameterBase param) => of switch
    {
        // An index behind those of the team, so that nobody takes a double for one of the team.
        CharacterUnit chara => new CharacterUnit(fight, chara.Data, chara.Index + fight.Chara.CharaUnitList.Count, param)
        {
            Figure = figures.Figure(chara.Data.ProfileMaster.AnimeName), IsDouble = true,
        },
        WorkerUnit worker => new WorkerUnit(fight, worker.Data, worker.Chara, worker.Index + worker.Chara.Workers.Count, param)
        {
            IsDouble = true,
        },
        _ => throw new ArgumentException("Only our own people have doubles.", nameof(of)),
    };

    SummonsUnit CreateHelper(string figure, ParameterBase param)
    {
        var look = figures.Figure(figure);
        return new(fight, param, look) { Figure = look };
    }

    Guest? FindIdle(object kind) => _known.GetValueOrDefault(kind)?.Find(static guest => !guest.Unit.IsShown);

    Guest Add(object kind, CharacterBase unit)
    {
        if (!_known.TryGetValue(kind, out var known))
            _known[kind] = known = [];
        var guest = new Guest(this, unit);
        known.Add(guest);
        return guest;
    }

    CharacterBase Call(Guest guest, ParameterBase param, in Visit visit)
    {
        var unit = guest.Unit;
        unit.Param = param;
        unit.Position = new(visit.X + fight.Random.Range(-1f, 1f), 0);
        fight.Chara.Add(unit);
        unit.ResetMoveAcceleration();
        guest.EffectName = visit.EffectName;
        Puff(guest);
        // If he fell early and is called again, the end of his last visit may still be due.
        guest.Visit?.Stop();
        guest.Visit = fight.Clock.After(visit.Seconds, guest.Leave);
        return unit;
    }

    void Leave(Guest guest)
    {
        if (!guest.Unit.IsAlive)
            return;
        Puff(guest);
        guest.Unit.DoDieNonAnimation();
    }

    void Puff(Guest guest)
    {
        var puff = fight.Effects.PlayOnce(guest.EffectName, guest.Unit.Body.Middle);
        (puff.Beside, puff.Scale) = (guest.Unit, new(guest.Unit.HeightScale));
    }
}

/// <param name="X">Beside which he appears.</param>
/// <param name="EffectName">Out of which he comes, and into which he goes.</param>
public readonly record struct Visit(float X, float Seconds, string EffectName);
