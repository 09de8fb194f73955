namespace Q8206.World.Battle;

/// <summary>
/// Those whom skills call for a while: doubles of our people, and helpers of other kinds. Whoever has left the field, and flies no more, can be
/// called again.
/// </summary>
public sealed class Guests(Fight fight, BattleFigures figures)
{
    readonly Dictionary<object, List<CharacterBase>> _known = [];

    /// <summary>A double has a share of the other's health and strength.</summary>
    public CharacterBase CallDouble(CharacterBase of, float hpRate, float attackRate, in Visit visit) =>
        Call(of, of.Param.Clone(hpRate, attackRate), param => of switch
        {
            // Their numbers are those of nobody on the list of the team.
            CharacterUnit chara => new CharacterUnit(fight, chara.Data, chara.Index + fight.Chara.CharaUnitList.Count, param)
            {
                Figure = figures.Figure(chara.Data.ProfileMaster.AnimeName), IsDouble = true,
            },
            WorkerUnit worker => new WorkerUnit(fight, worker.Data, worker.Chara, worker.Index + worker.Chara.Workers.Count, param)
            {
                IsDouble = true,
            },
            _ => throw new ArgumentException("Only our own people have doubles.", nameof(of)),
        }, visit);

    public CharacterBase CallHelper(string figure, ParameterBase param, in Visit visit) => Call(figure, param, param =>
    {
        var look = figures.Figure(figure);
        return new SummonsUnit(fight, param, look) { Figure = look };
    }, visit);

    CharacterBase Call(object kind, ParameterBase param, Func<ParameterBase, CharacterBase> create, Visit visit)
    {
        if (!_known.TryGetValue(kind, out var known))
            _known[kind] = known = [];
        var guest = known.Find(static guest => !guest.IsShown);
        if (guest is null)
            known.Add(guest = create(param));
        guest.Param = param;
        guest.Position = new(visit.X + fight.Random.Range(-1f, 1f), 0);
        fight.Chara.Add(guest);
        guest.ResetMoveAcceleration();
        Puff(guest, visit.EffectName);
        fight.Clock.After(visit.Seconds, () =>
        {
            // He can have fallen and come anew.
            if (guest.Param != param || !guest.IsAlive)
                return;
            Puff(guest, visit.EffectName);
            guest.DoDieNonAnimation();
        });
        return guest;
    }

    void Puff(CharacterBase guest, string name) => fight.Effects.PlayOnce(name, guest.Body.Middle).Scale = new(guest.HeightScale);
}

/// <param name="X">Beside which he appears.</param>
/// <param name="EffectName">Out of which he comes, and into which he goes.</param>
public readonly record struct Visit(float X, float Seconds, string EffectName);
