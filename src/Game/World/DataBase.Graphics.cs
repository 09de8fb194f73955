namespace Q8206.World.Data;

public abstract partial class DataBase
{
    /// <summary>
    /// Loads the figures and pictures that a scene of this trip can show; afterwards the resource manager has them by the
    /// names in the tables.
    /// </summary>
    public Task LoadGraphicData()
    {
        RegisterGraphicData(DataStore.Resource);
        return DataStore.Resource.StartLoadAll();
    }

    protected virtual void RegisterGraphicData(ResourceManager resource)
    {
        foreach (var member in CharaList.Values)
            resource.RegisterListWorldPerson(member.ProfileMaster.AnimeName);
        foreach (var item in Tables.ItemMaster.Values.Where(item => item.Icon != "" && CanBeMet(item)))
            resource.RegisterListItem(item.Icon);
        foreach (var buff in Tables.BuffMaster.Values.Where(buff => buff.IsDisplayIcon))
            resource.RegisterListBuff(buff.Icon);
    }

    /// <summary>Whether the team carries the item or can come by it.</summary>
    bool CanBeMet(MasterItemData item) => item.ItemType switch
    {
        ItemType.HpHeal or ItemType.Sugoroku or ItemType.SugorokuAuto or ItemType.StaminaRecovery or ItemType.Money or ItemType.BlackMoney => true,
        ItemType.Treasure => item.TreasureType is TreasureType.Junk or TreasureType.Goods or TreasureType.EnemyDrop
            || TreasureSave.ContainsKey(item.Id)
            || Tables.HiddenTreasureMaster.Values.Any(treasure =>
                treasure.ItemId == item.Id && (treasure.WorldId == WorldId || HiddenTreasureSaveList.Contains(treasure.Id))),
        _ => false,
    };
}
