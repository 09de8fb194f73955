using Q8206.World.Data;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// The team down the left edge, employees first, then whoever has joined them. It follows the trip by itself. When anybody stands in front
/// of what the player has to see, all get small at the edge.
/// </summary>
public sealed class TeamStamps : TripView
{
    const float Top = 86, Bottom = 352, Apart = 112, Edge = 6;

    readonly DataBase _data;
    readonly Func<SKRect, bool>? _isNeeded;
    readonly ScrollView _view;
    readonly Node _changes;
    readonly List<(CharacterInfoMini Stamp, LevelUpInfoMini Change)> _members = [];

    /// <param name="isNeeded">Whether the player has to see what lies in a part of the canvas. Without it the stamps stay.</param>
    public TeamStamps(DataBase data, Func<SKRect, bool>? isNeeded = null) : base(data)
    {
        Name = "Team";
        (_data, _isNeeded) = (data, isNeeded);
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
        var place = new Vector2(Edge, Edge + CharacterInfoMini.Tall / 2 + _members.Count * Apart);
        var stamp = _view.Content.Add(new CharacterInfoMini(status, portrait, _members.Count) { Position = place });
        _members.Add((stamp, _changes.Add(new LevelUpInfoMini())));
        _view.Content.Size = new(96, Edge + _members.Count * Apart);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (_isNeeded is null)
            return;
        var from = _view.Content.WorldPosition;
        bool isInTheWay = false, hasNews = false;
        foreach (var (stamp, _) in _members)
        {
            float top = stamp.Y - stamp.Height / 2;
            bool isShown = top < _view.Scroll.Y + _view.Height && top + stamp.Height > _view.Scroll.Y;
            isInTheWay |= isShown && _isNeeded(SKRect.Create(from.X + Edge, from.Y + top, stamp.Width, stamp.Height));
            hasNews |= stamp.HasNews;
        }
        foreach (var (stamp, _) in _members)
            stamp.GiveWay(isInTheWay && !hasNews, Edge);
    }

    protected override void ShowChanges()
    {
        foreach (var (stamp, change) in _members)
        {
            var (hp, attack) = stamp.Refresh();
            if ((hp, attack) == default)
                continue;
            change.SetStatus(hp, attack);
            change.Position = new(Edge + stamp.Width + 4, stamp.Y - _view.Scroll.Y);
            change.OpenWindow();
        }
        AddCompanions();
    }
}
