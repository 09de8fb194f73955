/*
 * Stores a chosen set of talents, shows it through TalentPager and checks the sounds and the
 * places of the items. Open writes the set to DataStore before it builds the pager that shows it.
 * The last test needs no pager: it builds the dialog of chances from a small table of its own.
 */
using Q8206;
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>The page of talents, and what it tells of their chances.</summary>
public class TalentPageTests : GameTest
{
    static readonly HomeTables Tables = BakedBoards.Home;

    /// <summary>Two rare talents, a locked one and a common one.</summary>
    TalentPager Open()
    {
        int[] ids = [.. Tables.PotentialMaster.Values.OrderByDescending(talent => talent.Rarity).Select(talent => talent.Id)];
        var sets = DataStore.Potential.GetDefaultSetList();
        sets[0] =
        [
            new() { MasterId = ids[0] }, new() { MasterId = ids[1] }, new() { MasterId = ids[2], Lock = true }, new() { MasterId = ids[^1] }, new(),
        ];
        DataStore.Potential.SetList(sets);
        var pager = Engine.Canvas.Add(new TalentPager(new(Tables)));
        pager.ShowSets();
        return pager;
    }

    [Fact]
    public void Each_rare_talent_that_is_drawn_is_heard()
    {
        int heard = 0;
        Director.Sound.Played += sound => heard += sound is SeDefine.CombineEquipment ? 1 : 0;
        Open().ShowDrawn();
        // The locked talent is among the three rarest but was not drawn, so two of the three are
        // heard.
        Assert.Equal(2, heard);
    }

    [Fact]
    public void A_rare_talent_that_was_drawn_keeps_its_place_when_the_page_is_shown_again()
    {
        var pager = Open();
        SKRect[] Places()
        {
            // Lays the page out anew before reading, so that a shift left behind by ShowDrawn
            // would show in the bounds.
            pager.Spread(1000);
            return [.. pager.All<PotentialItem>().Select(item => item.Bounds)];
        }
        var before = Places();
        pager.ShowDrawn();
        Assert.Equal(before, Places());
    }

    [Fact]
    public void Of_two_values_for_one_chance_the_later_is_shown_and_an_unknown_rarity_has_no_column()
    {
        ScriptLocalization.Load(ScriptLocalization.Language, "Common/Status_PlusPercent\t+{0}%");
        MasterPotentialData Talent(int id, int rarity, float value) => new() { Id = id, Type = SpecialStatus.HpUp, Rarity = rarity, Value = value };
        var dialog = new PotentialProvisionRatioDialog(Tables with
        {
            PotentialMaster = new[] { Talent(1, 2, 3), Talent(2, 2, 4), Talent(3, 6, 5), Talent(4, 0, 6) }.ToDictionary(talent => talent.Id),
        });
        // Talents 1 and 2 share type and rarity, so the 4 replaces the 3; rarities 6 and 0 add no
        // label.
        Assert.Equal(["+4%"], dialog.Card.Children.OfType<Label>().Select(label => label.Text).Where(text => text.StartsWith('+')));
        // The texts are static and would otherwise stay loaded for later tests.
        ScriptLocalization.Load(ScriptLocalization.Language, "");
    }
}
