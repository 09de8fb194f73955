using Q8206.World.Data;

namespace Q8206.World.Sugoroku.UI;

/// <summary>The team down the left edge, employees first, then whoever has joined them. It follows the trip by itself.</summary>
public sealed class TeamStamps : TripView, IOverBoard
{
    /// <summary>What the player has to see of the board lies right of this.</summary>
    public const float Wide = 96;

    const float Top = 86, Bottom = TurnTools.Covered, Apart = 112, Edge = 6;

    readonly DataBase _data;
    readonly ScrollView _view;
    readonly List<CharacterInfoMini> _members = [];

    public TeamStamps(DataBase data) : base(data)
    {
        Name = "Team";
        _data = data;
        Anchors = (Vector2.Zero, Vector2.UnitY);
        Position = new(0, Top);
        Size = new(Wide, -Top - Bottom);
        _view = Add(new ScrollView());
        _view.Fill();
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
        _members.Add(_view.Content.Add(new CharacterInfoMini(status, portrait, _members.Count)
        {
            Position = new(Edge, Edge + _members.Count * Apart),
        }));
        _view.Content.Size = new(Wide, Edge + _members.Count * Apart);
    }

    protected override void ShowChanges()
    {
        foreach (var stamp in _members)
            stamp.Refresh();
        AddCompanions();
    }
}
