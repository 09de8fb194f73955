/*
 * Shows the relics 1 to 60 one after another in a single row and measures each description against
 * its label, once for each language. Texts and font must be ready before the first row is shown.
 */
using Q8206;
using Q8206.OfficeTop;

namespace Game.Tests.Office;

public class RelicTextTests : SceneTest
{
    [Theory]
    [InlineData(LocalizeType.Japanese)]
    [InlineData(LocalizeType.English)]
    [InlineData(LocalizeType.Korean)]
    [InlineData(LocalizeType.TraditionalChinese)]
    [InlineData(LocalizeType.SimplifiedChinese)]
    public void What_a_relic_does_has_room_below_its_name(LocalizeType language)
    {
        var texts = ScriptLocalization.Load(Engine.Assets);
        Until(() => texts.IsCompleted);
        Director.Font.SetFont(language);
        var list = Engine.Canvas.Add(new TreasureScroll());
        var row = Engine.Canvas.Add(new TreasureScrollItem());
        var tooLong = new List<string>();
        for (int relic = 1; relic <= 60; relic++)
        {
            row.Show(new(new() { Id = relic }, new() { Id = relic }, 1), false, list);
            string detail = Localization.GetText(LocalizeSheet.ItemDetail, relic)!;
            var text = All<Label>().Single(label => label.Text == detail);
            // A text may be up to a fifth higher than its label. Those beyond that are collected,
            // so one run names them all.
            if (text.Measure(text.Width).Y > text.Height * 1.2f)
                tooLong.Add($"{relic}: {detail}");
        }
        Assert.Empty(tooLong);
    }
}
