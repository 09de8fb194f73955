using Q8206.World.Data;

namespace Q8206.World.Sugoroku.UI;

/// <summary>The team down the left edge, employees first, then whoever has joined them. It follows the trip by itself.</summary>
public sealed class TeamStamps : TripView, IOverBoard
{
    /// <summary>What the player has to see of the board lies right of this.</summary>
    public const float Wide = 96;

    const float Top = 86, Bottom = TurnTools.Covered, Apart = 112, Edge = 6;

    readonly DataBase _data;
    readonly List<CharacterInfoMini> _members = [];

    public TeamStamps(DataBase data) : base(data)
    {
        Name = "Team";
        BlocksTouches = true;
        _data = data;
        Anchors = (Vector2.Zero, Vector2.UnitY);
        Position = new(0, Top);
        Size = new(Wide, -Top - Bottom);
        foreach (var chara in data.CharaList.Values)
            Add(() => new(chara.WorldSave.Hp, data.MaxHp(chara), data.Attack(chara)),
                isHurt => $"ui/head/employee{chara.Master.Id}{(isHurt ? "-hurt" : "")}");
        AddCompanions();
    }

    Vector2 IOverBoard.Low => new(Wide, 0);

    void AddCompanions()
    {
        foreach (var (master, save) in _data.CompanionList.Values.Skip(_members.Count - _data.CharaList.Count))
            Add(() => new(save.Hp, save.MaxHp, save.Attack), _ => $"ui/head/companion{master.Id}");
    }

    void Add(Func<MemberStatus> status, Func<bool, string> portrait)
    {
        var stamp = new CharacterInfoMini(status, portrait, _members.Count) { X = Edge };
        Insert(stamp, 0);
        _members.Add(stamp);
    }

    /// <summary>All are seen at any time: where there are many, each stamp lies on the upper edge of the next.</summary>
    protected override void OnArrange()
    {
        float apart = MathF.Min(Apart, (Height - Edge - CharacterInfoMini.Tall) / (_members.Count - 1));
        foreach (var (i, stamp) in _members.Index())
            (stamp.Y, stamp.Covered) = (Edge + i * apart, MathF.Max(0, CharacterInfoMini.Tall - apart));
    }

    protected override void ShowChanges()
    {
        foreach (var stamp in _members)
            stamp.Refresh();
        AddCompanions();
        OnArrange();
    }
}
