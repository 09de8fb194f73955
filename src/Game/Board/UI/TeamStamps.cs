using Q8206.World.Data;

namespace Q8206.World.Sugoroku.UI;

/// <summary>The team down the left edge, employees first, then whoever has joined them. It follows the trip by itself.</summary>
public sealed class TeamStamps : Node
{
    const float Top = 86, Bottom = 352, Apart = 112;

    readonly DataBase _data;
    readonly ScrollView _view;
    readonly Node _changes;
    readonly List<(CharacterInfoMini Stamp, LevelUpInfoMini Change)> _members = [];
    bool _isStale;

    public TeamStamps(DataBase data)
    {
        Name = "Team";
        _data = data;
        Anchors = (Vector2.Zero, Vector2.UnitY);
        Position = new(0, Top);
        Size = new(96, -Top - Bottom);
        _view = Add(new ScrollView());
        _view.Fill();
        _changes = Add(new Node());
        foreach (var chara in data.CharaList.Values)
            Add(() => new(chara.WorldSave.Hp, data.MaxHp(chara), data.Attack(chara)),
                isHurt => $"ui/head/employee{chara.Master.Id}{(isHurt ? "-hurt" : "")}");
        AddCompanions();
    }

    void AddCompanions()
    {
        foreach (var (master, save) in _data.CompanionList.Values.Skip(_members.Count - _data.CharaList.Count))
            Add(() => new(save.Hp, save.MaxHp, save.Attack), _ => $"ui/head/companion{master.Id}");
    }

    void Add(Func<MemberStatus> status, Func<bool, string> portrait)
    {
        var stamp = _view.Content.Add(new CharacterInfoMini(status, portrait, _members.Count) { Position = new(6, 6 + _members.Count * Apart) });
        _members.Add((stamp, _changes.Add(new LevelUpInfoMini())));
        _view.Content.Size = new(96, 6 + _members.Count * Apart);
    }

    protected override void OnEnable()
    {
        _data.Changed += Stale;
        Stale();
    }

    protected override void OnDisable() => _data.Changed -= Stale;

    void Stale() => _isStale = true;

    /// <summary>Much changes at once; it is looked at once a frame.</summary>
    protected override void OnUpdate()
    {
        if (!_isStale)
            return;
        _isStale = false;
        foreach (var (stamp, change) in _members)
        {
            var (hp, attack) = stamp.Refresh();
            if ((hp, attack) == default)
                continue;
            change.SetStatus(hp, attack);
            change.Position = new(stamp.Position.X + stamp.Width + 4, stamp.Position.Y + CharacterInfoMini.Tall / 2 - _view.Scroll.Y);
            change.OpenWindow();
        }
        AddCompanions();
    }
}
