using Q8206.World.Data;

namespace Q8206.World.Battle;

public enum BattleState
{
    /// <summary>The scene loads.</summary>
    None,
    /// <summary>A boss is announced.</summary>
    Opening,
    Battle,
    /// <summary>Somebody talks: the field stands still.</summary>
    Scenario,
    /// <summary>The fight is decided. Those who have fallen still fly out of the field.</summary>
    End,
    /// <summary>The player has called the team home.</summary>
    Interruption,
    /// <summary>A menu lies over the field.</summary>
    Paused,
}

/// <summary>
/// A fight, from the record of a trip to the result in the same record. It knows no window: whoever plays it hands in the two sources of chance
/// and a presenter, and calls <see cref="Step"/> for each frame. The same seed gives the same fight.
/// <para>
/// Where to begin: a skill is a class beside <see cref="SkillBase"/> and a line in <see cref="SkillTemplates"/>; rows, gauges and buttons read what
/// they show from here in every frame, and hear of moments as an <see cref="IBattlePresenter"/>; how a foe strikes stands in its drawing and its
/// row, see <see cref="EnemySkeletonData"/>.
/// </para>
/// </summary>
public sealed class Fight
{
    /// <summary>Our side looks to the right.</summary>
    public const int StageDir = 1;

    /// <param name="random">Decides the fight.</param>
    /// <param name="luck">Decides what it pays, and who is spared by a relic.</param>
    public Fight(DataManager data, BattleFigures figures, SingleRandom random, IRandom luck, IBattlePresenter presenter, WaveData? waves = null)
    {
        (Data, Random, Luck, Presenter) = (data, random, luck, presenter);
        Loot = new(data, luck, presenter);
        Contacts = new(this);
        Map = new(this);
        Target = new(this);
        Camera = new(this);
        Chara = new(this, figures);
        Enemy = new(this, figures, waves ?? WaveData.Ordinary);
        Effects = new(this, figures);
        Buff = new(Clock);
        Guests = new(this, figures);
        Skill = new(this);
        Comment = data.DrawComment(luck);
    }

    public DataManager Data { get; }
    public SingleRandom Random { get; }
    public IRandom Luck { get; }
    public IBattlePresenter Presenter { get; }

    /// <summary>What somebody says at the beginning; null for nothing.</summary>
    public MasterBattleCommentData? Comment { get; }

    public BattleClock Clock { get; } = new();
    public CharacterManager Chara { get; }
    public EnemyManager Enemy { get; }
    public SkillManager Skill { get; }

    /// <summary>What skills have put on the field.</summary>
    public SkillEffects Effects { get; }

    /// <summary>What changes units for a while.</summary>
    public BuffManager Buff { get; }

    /// <summary>Whom skills call.</summary>
    public Guests Guests { get; }

    public MapManager Map { get; }
    public TargetManager Target { get; }
    public CameraManager Camera { get; }
    public Contacts Contacts { get; }
    internal Loot Loot { get; }

    /// <summary>Those who have fallen and still fly.</summary>
    internal List<UnitBase> Flying { get; } = [];

    public BattleState State { get; set; }

    /// <summary>Whether our side has won. False as long as the fight goes on.</summary>
    public bool IsWon { get; private set; }

    /// <summary>Both sides step onto the field.</summary>
    public void Begin()
    {
        State = BattleState.Battle;
        Chara.EnterBattle();
        Enemy.CheckSpawn();
        Skill.Begin();
    }

    /// <param name="delta">Seconds that pass: a sixtieth, or more when the player watches faster. Without any, nothing happens.</param>
    public void Step(float delta)
    {
        if (delta <= 0 || State is not (BattleState.Battle or BattleState.End))
            return;
        Clock.Step(delta);
        Contacts.Step();
        Chara.AllAliveList.DoUpdate();
        Enemy.EnemyUnitList.DoUpdate();
        Skill.DoUpdate();
        Effects.Step();
        FlyOn(delta);
        if (State is BattleState.Battle)
        {
            Target.DoUpdate();
            Enemy.CheckSpawn();
            Decide();
        }
        Camera.DoUpdate();
    }

    /// <summary>After an error in the middle of a step: whoever fell in it would stay on the field, and nobody would come after him.</summary>
    internal void ClearFallen()
    {
        Enemy.EnemyUnitList.RemoveFallen();
        Chara.AllAliveList.RemoveFallen();
    }

    void FlyOn(float delta)
    {
        for (int i = Flying.Count - 1; i >= 0; i--)
            if (!Flying[i].FlyOn(delta))
                Flying.RemoveAt(i);
    }

    /// <summary>When the last of both sides fall together, we have won.</summary>
    void Decide()
    {
        IsWon = Enemy.EnemyUnitList.HpSum() <= 0 && Enemy.SpawnedCount >= Enemy.LineUp.Count;
        if (!IsWon && Chara.AllAliveList.HpSum() > 0)
            return;
        State = BattleState.End;
        Data.Take(this);
        if (IsWon)
        {
            Chara.AllAliveList.SetDirectionForce(StageDir);
            foreach (var unit in Chara.AllAliveList)
                unit.Cheer();
        }
        else
        {
            Enemy.EnemyUnitList.SetDirectionForce(-StageDir);
        }
    }
}
