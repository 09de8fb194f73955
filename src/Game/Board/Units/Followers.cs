using Q8206.World.Sugoroku.UI;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku.Unit;

/// <summary>Norma and Bonnie, who keep to the team's side while their buffs last. They glide where the team jumps.</summary>
public sealed class Followers : Node, IOverBoard
{
    /// <param name="Place">Beside the team, in units of pictures; Bonnie never touches the ground.</param>
    sealed record Look(string Figure, Vector2 Place, string Greeting, string Magic);

    static readonly Dictionary<BuffType, Look> Looks = new()
    {
        [BuffType.Devil] = new("WorldOther001", new(92, 0), "INmotion", "Run_FrontEF"),
        [BuffType.Fairy] = new("WorldOther002", new(-92, 30), "INmotion", "Run_FrontEF"),
    };

    const float LeavingTime = 1, LeavingWay = 40;

    readonly Dictionary<BuffType, BoardFigure> _units = [];

    /// <summary>
    /// Whoever is greeting the team. He does not turn with it meanwhile: that would break off the greeting, for whose end the trip waits.
    /// </summary>
    BoardFigure? _greeting;

    Direction4 _direction = Direction4.Down;
    float _pace;

    void IOverBoard.Note(List<SKRect> aroundTeam)
    {
        foreach (var unit in _units.Values)
            aroundTeam.Add(new(unit.X - 40, -17, unit.X + 40, 134));
    }

    /// <summary>Where somebody is beside the team.</summary>
    public static Vector2 PlaceOf(BuffType who) => Looks[who].Place;

    /// <summary>From 0, when nobody can be seen, to 1.</summary>
    public float Breadth
    {
        set
        {
            foreach (var unit in _units.Values)
                unit.Scale = unit.Scale with { X = CharacterManager.PersonHeight * value };
        }
    }

    /// <summary>Lets the board shine through them.</summary>
    /// <param name="seen">How much is seen of whoever stands so many squares right of the leader.</param>
    public void Fade(Func<int, float> seen, float seconds)
    {
        foreach (var unit in _units.Values)
            Tween.Fade(unit, seen(MathF.Sign(unit.X)), seconds).Ease(Ease.Linear);
    }

    /// <summary>Makes a figure look like one of them.</summary>
    public static async Task Dress(BoardFigure unit, BuffType who) => unit.SetResource(
        await Director.I.LocalLoad.LoadAsync<SkeletonData>(string.Format(Define.ResourceLoad.CharaWorldOtherPath, Looks[who].Figure)));

    /// <summary>Lets somebody go with the team from now on. False if he does so already.</summary>
    public async Task<bool> Join(BuffType who)
    {
        if (_units.ContainsKey(who))
            return false;
        var unit = _units[who] = Add(new BoardFigure { Position = Looks[who].Place });
        await Dress(unit, who);
        unit.SetDirection(_direction, _pace);
        return true;
    }

    /// <summary>Somebody who has just come before the player's eyes greets the team.</summary>
    public async Task Greet(BuffType who)
    {
        var unit = _units[who];
        if (unit.SkeletonAnimation.Data is null)
            return;
        _greeting = unit;
        await unit.Act(Looks[who].Greeting);
        _greeting = null;
        unit.SetDirection(_direction, _pace);
    }

    public void SetDirection(Direction4 dir, float pace)
    {
        (_direction, _pace) = (dir, pace);
        foreach (var unit in _units.Values)
            if (unit != _greeting)
                unit.SetDirection(dir, pace);
    }

    /// <summary>Does magic, and then goes on as before.</summary>
    public async Task Cast(BuffType who)
    {
        if (!_units.TryGetValue(who, out var unit))
            return;
        await unit.Act(Looks[who].Magic);
        unit.SetDirection(_direction, _pace);
    }

    /// <summary>Walks off and fades.</summary>
    public async Task Leave(BuffType who)
    {
        if (!_units.Remove(who, out var unit))
            return;
        unit.SetDirection(Direction4.Up, 1);
        Tween.MoveY(unit, unit.Y + LeavingWay, LeavingTime).Ease(Ease.Linear);
        await Tween.Fade(unit, 0, LeavingTime).End;
        unit.Destroy();
    }
}
