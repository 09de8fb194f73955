namespace Q8206.World.Battle.UI;

/// <summary>The life of a boss, under the name on tape. It trembles with each hit.</summary>
public sealed class BossGauge : Node
{
    /// <summary>More bosses than these have no gauge.</summary>
    const int Most = 2;

    const float Tremble = 4, TrembleTime = 0.15f;

    const float Tilt = 14, TiltTime = 0.5f, DropTime = 0.7f;

    readonly EnemyUnit _boss;
    readonly LifeGauge _hpBar;
    int _hp;
    Tween? _trembling;

    BossGauge(EnemyUnit boss, float left, float width)
    {
        _boss = boss;
        _hp = boss.Param.Hp;
        Name = "BossGauge";
        (Anchor, Position, Size) = (new(0.5f, 0), new(left - 320, 116), new(width, 34));
        _hpBar = Add(new LifeGauge(Define.GetBossMainHPBarColor) { Value = 1 });
        _hpBar.Fill();
        Add(new TitleTape(width / 2, -12, NameOf(boss), Palette.Plum, -.6f, width > 300 ? 25 : 20, room: width - 70));
    }

    public static string NameOf(EnemyUnit foe)
    {
        string kind = Localization.GetText(LocalizeSheet.EnemyName, (int)foe.Master.SkeletonID) ?? "";
        return foe.Master.LeadsHisKind ? string.Format(ScreenWord.Battle.LargestOfAll, kind) : kind;
    }

    /// <summary>One boss has the whole width, two share it.</summary>
    public static void AddTo(Node hud, Fight fight)
    {
        var bosses = fight.Data.BattleData.Group is EnemyGroup.Middle or EnemyGroup.Boss ? fight.Enemy.Bosses.Take(Most).ToArray() : [];
        for (int i = 0; i < bosses.Length; i++)
            hud.Add(bosses.Length == 1 ? new BossGauge(bosses[i], 20, 600) : new(bosses[i], 16 + i * 312, 296));
    }

    protected override void OnUpdate()
    {
        int hp = _boss.Param.Hp;
        if (hp == _hp)
            return;
        bool isHurt = hp < _hp;
        _hp = hp;
        _hpBar.Value = _boss.Param.HpShare;
        if (!isHurt)
            return;
        _trembling?.Kill();
        if (hp > 0)
            _trembling = Tween.Shake(this, new Vector2(Tremble), TrembleTime, 3);
        else if (_boss.Fight.IsWon)
            IsActive = false;
        else
            Drop();
    }

    /// <summary>Foes are left, but their boss has gone: it hangs by one end for a moment, and then not at all.</summary>
    void Drop() => Tween.Sequence(this)
        .Append(Tween.Rotate(this, Tilt, TiltTime).Ease(Ease.OutBack))
        .Append(Tween.MoveY(this, Parent!.Height, DropTime).Ease(Ease.InQuad))
        .OnComplete(() => IsActive = false);
}
