using Q8206.World.Data;
using Stage.Skeletons;

namespace Q8206.World.Battle;

/// <summary>The state of a trip while a fight is on. What foes pay enters it at once, and the save when the fight is decided.</summary>
public sealed class DataManager(RunTables tables, RunState state) : DataBase(tables, state)
{
    /// <summary>How to get each figure once everything has loaded, by its name in the tables.</summary>
    readonly Dictionary<string, Func<SkeletonData?>> _figures = [];

    protected override void RegisterGraphicData(ResourceManager resource)
    {
        base.RegisterGraphicData(resource);
        foreach (var worker in WorkerList.Values)
            resource.RegisterListWorldWorker(worker.Master.AnimeName);
        foreach (var chara in CharaList.Values)
            Register(chara.ProfileMaster.AnimeName, resource.RegisterListWorldPerson, resource.GetWorldPerson);
        foreach (var companion in CompanionList.Values)
            Register(companion.Master.AnimeName, resource.RegisterListWorldCompanion, resource.GetWorldCompanion);
        foreach (int foe in BattleData.Ids.Distinct())
            Register(Tables.EnemyMaster[foe].SkeletonName, resource.RegisterListBattleEnemy, resource.GetBattleEnemy);
        foreach (var chara in CharaList.Values)
        {
            var skill = Tables.SkillMaster[chara.Master.SkillID];
            foreach (var effect in skill.GetEffectNames(chara.SkillLv))
                RegisterEffect(resource, effect);
            if (skill is MasterSkillDataSummon summon)
                Register(summon.GetLvData(chara.SkillLv).FigureName, resource.RegisterListBattleSummons, resource.GetBattleSummons);
        }
        resource.RegisterListBackGroundSky(SugorokuWorldMaster.BattleSky);
        resource.RegisterListBackGround(SugorokuWorldMaster.BattleBG);
        resource.RegisterListBackGroundFL(SugorokuWorldMaster.BattleFL);
    }

    void RegisterEffect(ResourceManager resource, string effect)
    {
        switch (Define.GetSkillEffectFormat(effect))
        {
            case SkillEffectFormat.Sprite: resource.RegisterListBattleSkillSprite(effect); break;
            case SkillEffectFormat.SpriteAnimation: resource.RegisterListBattleSkillSpriteAnimationClip(effect); break;
            case SkillEffectFormat.Texture: resource.RegisterListBattleSkillTexture(effect); break;
            default:
                // There is one for each language, since some have words on them.
                string file = $"{effect}-{Define.Path(DataStore.User.GetLocalize())}";
                resource.RegisterListBattleSkillSkeleton(file);
                _figures[effect] = () => resource.GetBattleSkillSkeleton(file);
                break;
        }
    }

    void Register(string figure, Func<string, Task> load, Func<string, SkeletonData?> get)
    {
        load(figure);
        _figures[figure] = () => get(figure);
    }

    /// <summary>The figure of somebody who fights, or of a skill's effect, once everything has loaded.</summary>
    public SkeletonData? FindFigure(string name) => _figures.GetValueOrDefault(name)?.Invoke();

    /// <summary>
    /// Chooses what somebody says when the fight begins. Nobody does in the first lessons, and on one trip nothing comes twice until everything has
    /// been said.
    /// </summary>
    internal MasterBattleCommentData? DrawComment(IRandom random)
    {
        if (State.Tutorial is not TutorialState.End)
            return null;
        var comments = MasterBattleCommentData.For(Tables.BattleCommentMaster, WorldId, StageId, BattleData.Group);
        if (comments.Count == 0)
            return null;
        var said = FlagSave.FindAll(flag => flag.Id == (int)FlagKind.BattleComment && comments.Exists(comment => comment.Id == flag.SubId));
        if (said.Count == comments.Count)
        {
            // Everything has been said. It begins again, but not with the latest one.
            var forgotten = said.GetRange(0, Math.Max(said.Count - 1, 1));
            RemoveFlagList(forgotten);
            said.RemoveAll(forgotten.Contains);
        }
        comments.RemoveAll(comment => said.Exists(flag => flag.SubId == comment.Id));
        var chosen = comments[random.Range(0, comments.Count)];
        AddFlag(FlagKind.BattleComment, chosen.Id);
        return chosen;
    }

    /// <summary>
    /// Writes into the record of the trip how the fight has ended. Cool-downs and uses of skills are always kept, health only after a victory;
    /// whoever has fallen then gets up with one point.
    /// </summary>
    internal void Take(Fight fight)
    {
        BattleData.IsWin = fight.IsWon;
        foreach (var skill in fight.Skill.SkillList)
            (skill.Owner.Data.WorldSave.SkillCool, skill.Owner.Data.WorldSave.SkillUseTimes) = (skill.CurrentCool, skill.CurrentUseTimes);
        var wereReady = fight.Skill.SkillList.Select(static skill => skill.WasReady).ToHashSet();
        State.WereSkillsReady = wereReady.Contains(true) && !wereReady.Contains(false);
        if (fight.IsWon)
        {
            foreach (var chara in fight.Chara.CharaUnitList)
            {
                chara.Data.WorldSave.Hp = Left(chara);
                foreach (var worker in chara.Workers)
                    worker.Data.WorldSave.Hp = Left(worker);
            }
            foreach (var companion in fight.Chara.CompanionUnitList)
                companion.Data.WorldSave.Hp = Left(companion);
        }
        QueueTeam();

        static int Left(UnitBase unit) => Math.Max(unit.Param.Hp, 1);
    }
}
