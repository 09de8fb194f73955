using Q8206.World.Data;
using Stage.Skeletons;

namespace Q8206.World.Battle;

/// <summary>The state of a trip while a fight is on. What foes pay enters it at once, and the save when the fight is decided.</summary>
public sealed class DataManager(RunTables tables, RunState state) : DataBase(tables, state)
{
    /// <summary>Figures of those whom skills call.</summary>
    readonly HashSet<string> _summons = [];

    protected override void RegisterGraphicData(ResourceManager resource)
    {
        base.RegisterGraphicData(resource);
        foreach (var worker in WorkerList.Values)
            resource.RegisterListWorldWorker(worker.Master.AnimeName);
        foreach (var companion in CompanionList.Values)
            resource.RegisterListWorldCompanion(companion.Master.AnimeName);
        foreach (int foe in BattleData.Ids.Distinct())
            resource.RegisterListBattleEnemy(Tables.EnemyMaster[foe].SkeletonName);
        foreach (var chara in CharaList.Values)
        {
            var skill = Tables.SkillMaster[chara.Master.SkillID];
            foreach (var effect in skill.GetEffectNames(chara.SkillLv))
                Register(resource, effect);
            if (skill is MasterSkillDataSummon summon && _summons.Add(summon.GetLvData(chara.SkillLv).FigureName))
                resource.RegisterListBattleSummons(summon.GetLvData(chara.SkillLv).FigureName);
        }
        resource.RegisterListBackGroundSky(SugorokuWorldMaster.BattleSky);
        resource.RegisterListBackGround(SugorokuWorldMaster.BattleBG);
        resource.RegisterListBackGroundFL(SugorokuWorldMaster.BattleFL);
    }

    static void Register(ResourceManager resource, string effect)
    {
        switch (Define.GetSkillEffectFormat(effect))
        {
            case SkillEffectFormat.Sprite: resource.RegisterListBattleSkillSprite(effect); break;
            case SkillEffectFormat.SpriteAnimation: resource.RegisterListBattleSkillSpriteAnimationClip(effect); break;
            case SkillEffectFormat.Texture: resource.RegisterListBattleSkillTexture(effect); break;
            default: resource.RegisterListBattleSkillSkeleton(Written(effect)); break;
        }
    }

    /// <summary>Effects have words on them, in the player's language.</summary>
    static string Written(string effect) => $"{effect}-{Define.Path(DataStore.User.GetLocalize())}";

    /// <summary>The figure of somebody who fights, once everything has loaded.</summary>
    public SkeletonData? FindFigure(string name)
    {
        var resource = DataStore.Resource;
        return CharaList.Values.Any(chara => chara.ProfileMaster.AnimeName == name) ? resource.GetWorldPerson(name)
            : CompanionList.Values.Any(companion => companion.Master.AnimeName == name) ? resource.GetWorldCompanion(name)
            : name.StartsWith("BattleEnemy") ? resource.GetBattleEnemy(name)
            : _summons.Contains(name) ? resource.GetBattleSummons(name)
            : resource.GetBattleSkillSkeleton(Written(name));
    }

    /// <summary>Nobody talks into the first lessons, or says on a trip what he has said before while there is anything else to say.</summary>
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
        AddFlagList([new() { Id = (int)FlagKind.BattleComment, SubId = chosen.Id }]);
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
