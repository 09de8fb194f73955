using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>
/// The lesson in the shop, in which the first colleague is hired. It is stored only when the player returns to the office, so an interrupted lesson
/// begins anew.
/// </summary>
static class HiringLesson
{
    public static async Task Teach(Tutor tutor, HomeTables tables, ScoutShop shop, CommonButton back)
    {
        var colleague = Scouting.FirstColleague(tables);
        var card = shop.CardOf(colleague.Id);
        await tutor.Talk(TutorialState.Phase8, 0, about: card);
        if (card is not null)
        {
            shop.IsLesson = true;
            await tutor.Use(card, Direction4.Up, () => shop.Joined.Add(), usable: card.BuyButton);
        }
        await tutor.Talk(TutorialState.Phase8, 1, about: back);
        await tutor.Press(back, Direction4.Down);
        DataStore.Together(() =>
        {
            Scouting.PriceOf(colleague).Lowered.Pay(() => Hiring.Hire(colleague.Id, [], isLesson: true));
            DataStore.Scenario.SetTutorial(TutorialState.Phase8);
        });
    }
}
