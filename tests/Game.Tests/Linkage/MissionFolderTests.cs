/*
 * Taps the second tab of a MissionFolder and follows the sizes of both tabs through twelve frames,
 * to check the extremes on the way as well as the sizes at rest.
 */
using Q8206.Cooperation.Mission;

public class MissionFolderTests : GameTest
{
    [Fact]
    public void The_chosen_tab_swells_on_its_way_while_the_other_makes_room()
    {
        var folder = Engine.Canvas.Add(new MissionFolder(CooperationAppli.Quillon) { Bounds = new(14, 282, 626, 1000) });
        var tabs = folder.Children.OfType<Tab>().ToArray();
        Step();
        Tap(tabs[1].WorldPosition);
        var (least, most) = (tabs[0].Size, tabs[1].Size);
        for (int frame = 0; frame < 12; frame++)
        {
            if (frame == 3)
                Tap(tabs[0].WorldPosition); // has no effect, as the tabs are still moving
            Step();
            (least, most) = (Vector2.Min(least, tabs[0].Size), Vector2.Max(most, tabs[1].Size));
        }
        // The chosen tab overshoots its final 310 by 115 by 15 percent, which is 46.5 and 17.25,
        // and the other falls below 220 by 90 by the same amounts.
        Assert.True(Vector2.Distance(new(356.5f, 132.25f), most) < 10 && Vector2.Distance(new(173.5f, 72.75f), least) < 10, $"{most}, {least}");
        Assert.Equal("<220, 90> <310, 115>", $"{tabs[0].Size:0} {tabs[1].Size:0}");
    }
}
