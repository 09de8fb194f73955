/*
 * Sets out the rules for offices, talents, company ranks and linked apps, one chain for each
 * table. The chains hold ids against other tables, and names against texts and drawings; what does
 * not fit is gathered by the TableCheck that is passed in.
 */
using Bake.Tables;

namespace Bake.Checks;

/// <summary>What rooms, talents, ranks and linked apps need.</summary>
static class CompanyRelations
{
    public static void Check(TableCheck check, GameTables tables)
    {
        var rooms = tables.Rows<MasterOfficeData>().Select(room => room.Id).ToArray();
        // 0 is added to the room ids, so a room may name 0 in OpenId1 or OpenId2 without a fault.
        // Icons have three digits: room 7 needs IconRoom007.
        check.Table<MasterOfficeData>(row => row.Id)
            .Names("OpenId1", row => new[] { row.OpenId1, row.OpenId2 }, rooms.Append(0), "Office")
            .Names("OpenWorld", row => row.OpenWorld, Relations.AllWorlds, "the ten worlds")
            .Rule("FloorList", row => row.FloorList.Count > 0, "is empty")
            .IsDrawn("Id", row => $"room {row.Id}", (assets, row) => assets.RegisterListRoom($"IconRoom{row.Id:000}"))
            .HasText(row => $"Office/Room_Name_{row.Id}");

        // Each rarity from 1 to the length of RarityRates needs at least one talent.
        check.Table<MasterPotentialData>(row => row.Id)
            .NeedsEach("a talent of rarity", Enumerable.Range(1, Define.RarityRates.Length), row => row.Rarity);

        // TotalExp must equal what Define computes for the rank, so a change to that formula means
        // changing the table too.
        check.Table<MasterCompanyExpData>(row => row.Rank)
            .NeedsEach("rank", Enumerable.Range(1, Define.MaxCompanyLevel), row => row.Rank)
            .Rule("TotalExp", row => row.TotalExp == Define.GetCompanyTotalExp(row.Rank), "is not what the company needs for the rank")
            .Names("RewardList", row => row.RewardList.Select(reward => reward.Id), Relations.Items(tables), "Item");

        check.Table<MasterCooperationAppliData>(row => (row.Language, row.Appli))
            .IsDrawn("Banner", row => row.Banner, (assets, row) => assets.RegisterListCooperationBanner(row.Banner));
        check.Table<MasterCooperationMissionData>(row => (row.Appli, row.MissionId))
            .HasText(row => MissionText("Name", row))
            .HasText(row => MissionText("Desc", row));

        // Mission 7 ends in 07, after the word that Define gives for the app.
        static string MissionText(string kind, MasterCooperationMissionData row) =>
            $"Cooperation/Mission_{kind}_{Define.TermWord(row.Appli)}{row.MissionId:00}";
    }
}
