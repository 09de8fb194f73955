/*
 * Lists the people who can be hired, in a normal and a special section, and carries a hiring
 * through to the end. UpdateScoutItem throws the list away and builds it anew from the tables,
 * with Card making each entry and its click. A click buys for money, asks in Hire whether to pay
 * the price, or tells what has to be cleared first. After a hiring, ShowHired brings the list up
 * to date, runs HiredCallback, shows the introduction and only then tells Joined. In a lesson the
 * storing is skipped and the list is not rebuilt.
 */
using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>The list of everybody who could join the company.</summary>
public sealed class ScoutShop : ShopList
{
    readonly HomeTables _tables;
    readonly Till _till;
    /// <summary>
    /// Holds just the cards now on the page, by the id of the person; it is emptied and filled
    /// together with the list.
    /// </summary>
    readonly Dictionary<int, ScoutShopItem> _cards = [];

    public ScoutShop(HomeTables tables, Till till)
    {
        (_tables, _till) = (tables, till);
        // Runs before an object initializer can set HiredCallback or IsLesson. That does no harm,
        // as both are read only when somebody is hired.
        UpdateScoutItem();
    }

    /// <summary>Run when somebody has been hired.</summary>
    public Action? HiredCallback { get; init; }

    /// <summary>Those who wait until somebody has been hired and has introduced himself.</summary>
    public Waiters Joined { get; } = new();

    /// <summary>Whoever is hired in a lesson is neither paid nor stored here: the lesson does that.</summary>
    public bool IsLesson { get; set; }

    /// <summary>Null when he has been hired already.</summary>
    public ScoutShopItem? CardOf(int id) => _cards.GetValueOrDefault(id);

    public void UpdateScoutItem()
    {
        // Destroys the old cards, so one fetched earlier with CardOf must be fetched again after
        // this.
        Content.DestroyChildren();
        _cards.Clear();
        // A lookup gives an empty sequence for a missing key, so a section without people needs no
        // check of its own.
        var listed = Scouting.Listed(_tables).ToLookup(profile => profile.IsSpecial);
        var affordable = Scouting.Affordable(_tables).ToHashSet();
        foreach (bool isSpecial in (ReadOnlySpan<bool>)[false, true])
        {
            bool isEmpty = !listed[isSpecial].Any();
            // Emptiness is tested first because All is true for an empty sequence and would give
            // no note. The normal section has a note only while at least one of its people is
            // still locked.
            string note = isEmpty ? ScriptLocalization.Office.Shop_ScoutLevelMax
                : isSpecial ? ScriptLocalization.Office.Shop_ScoutDetail
                : listed[isSpecial].All(Scouting.IsOpen) ? "" : ScriptLocalization.Office.Shop_ScoutListButton;
            AddHeading(isSpecial ? ScriptLocalization.Office.Shop_SpecialScoutTitle : ScriptLocalization.Office.Shop_NormalScoutTitle, note,
                isSpecial ? Palette.Yellow : null);
            if (isEmpty)
                AddEverybody(isSpecial);
            else
                AddCards(listed[isSpecial].Select(profile => Card(profile, affordable.Contains(profile))));
        }
    }

    ScoutShopItem Card(MasterCharacterProfileData profile, bool isAffordable)
    {
        var purchase = PurchaseData.OfEmployee(profile.Id);
        // The tag follows the same order of cases as the click below: money, then open, then
        // locked. A locked card names its condition: world 3 with area 0 reads "3", with area 2 it
        // reads "3-2".
        var card = new ScoutShopItem(_tables, profile,
            purchase is not null ? PriceTag.For(purchase)
            : Scouting.IsOpen(profile) ? PriceTag.For(Scouting.PriceOf(profile), isAffordable)
            : new("lock", profile.ScoutArea == 0 ? $"{profile.ScoutId}" : $"{profile.ScoutId}-{profile.ScoutArea}", Palette.Red, IsGrey: true));
        _cards[profile.Id] = card;
        // Whether he is open is asked again at each click, while the tag keeps what held when the
        // card was built. If a hiring throws, the failure goes to Joined, so that those who wait
        // hear of it.
        card.BuyButton.SetClick(() =>
        {
            if (purchase is not null)
                Director.I.Purchase.Buy(purchase).Forget();
            else if (Scouting.IsOpen(profile))
                Hire(profile).Forget(Joined.Fail);
            else
                TellCondition(profile);
        });
        return card;
    }

    /// <summary>
    /// Shown when there is nobody left to hire: all who have joined cheer. Each has room for what he holds up, and those behind look over the rest.
    /// </summary>
    void AddEverybody(bool isSpecial)
    {
        const int Abreast = 7;
        // Room is the step sideways, Higher the step down from row to row, and Ground the height
        // at which the first row stands.
        const float Room = 76, Higher = 84, Ground = 158;
        int[] staff = [.. _tables.CharacterProfileMaster.Values.Where(profile => profile.IsSpecial == isSpecial).Select(profile => profile.Id)];
        int[][] rows = [.. staff.Chunk(Abreast)];
        // Nine people make rows of seven and two, so the card grows by 84 to 324.
        float rise = Higher * (rows.Length - 1);
        var card = AddNotice(ScriptLocalization.Office.Shop_NoScoutCharacter, 240 + rise);
        foreach (var (row, people) in rows.Index())
        {
            // Neighbouring rows shift 19 to opposite sides, half a step in all, so that faces show
            // in the gaps. A full first row runs from 97 to 553; two people in the second stand at
            // 249 and 325.
            float aside = rows.Length == 1 ? 0 : row % 2 == 0 ? Room / 4 : -Room / 4;
            foreach (var (i, id) in people.Index().Reverse()) // what one holds up lies behind his neighbour's face
                card.Add(new ScreenFigure(id, "Cheer_Front")
                {
                    Mood = "happy", Position = new(306 + aside + (i - (people.Length - 1) / 2f) * Room, Ground + Higher * row), Scale = new(.54f),
                });
        }
    }

    /// <summary>
    /// Stage 0 means that the whole world has to be cleared; any other number names a single stage
    /// of it.
    /// </summary>
    static void TellCondition(MasterCharacterProfileData profile)
    {
        var (world, stage) = (profile.ScoutId, profile.ScoutArea);
        string name = Localization.GetText(LocalizeSheet.WorldName, world) ?? "";
        Director.I.Dialog.Refuse(ScriptLocalization.Office.Shop_ScoutNotAchieved, stage == 0
            ? string.Format(ScriptLocalization.Office.Shop_ScoutWorldClear, name)
            : string.Format(ScriptLocalization.Office.Shop_ScoutWorldStageClear, name,
                Localization.GetText(LocalizeSheet.StageName, world, stage), world, stage));
    }

    async Task Hire(MasterCharacterProfileData profile)
    {
        var price = IsLesson ? Scouting.PriceOf(profile).Lowered : Scouting.PriceOf(profile);
        string question = string.Format(ScriptLocalization.Office.Shop_ScoutDialogBody, price.Text, price.Unit,
            Localization.GetText(LocalizeSheet.CharaName, profile.Id));
        var photo = new Photo { HasTape = true, Size = new(124, 136), Rotation = -3 };
        photo.ShowEmployee(profile.Id);
        string training = Scouting.TellTraining(_tables.CharacterMaster.Values, profile.Id);
        // The hiring itself happens inside the sale, and its result tells the till whether it
        // worked; a lesson answers true without storing anything. TrimEnd removes the blank lines
        // when there is no training to tell of. If the sale comes to nothing, the list stays as it
        // is.
        if (!await _till.Sell(price, ScriptLocalization.Office.Shop_ScoutDialogTitle, $"{question}\n\n{training}".TrimEnd(),
            () => IsLesson || Scouting.Hire(_tables, profile), photo))
            return;
        if (IsLesson)
            _till.CountAsPaid(price);
        await ShowHired(profile.Id);
    }

    /// <summary>Shows that somebody has joined, for whatever price.</summary>
    public async Task ShowHired(int id)
    {
        // A lesson stores nothing here, so the list is not read anew: only his card is taken off,
        // and nothing happens if it is gone already.
        if (!IsLesson)
            UpdateScoutItem();
        else if (_cards.Remove(id, out var card))
            card.Destroy();
        HiredCallback?.Invoke();
        var joined = new JoinCompanyDialog();
        // The dialog has to be given its person before it is shown.
        await joined.SetData(id);
        await Director.I.Dialog.ShowDialog(joined, this);
        // Reached only after the introduction has been closed.
        Joined.Tell();
    }
}
