/*
 * Sets up the pages that show headers, dialogs, covers and a film. A constructor builds what stays
 * on the page, and Before brings it into the state for one picture, mostly letting it settle at
 * the end. Motion gives the number of pictures and of frames. Some pages build on what an earlier
 * picture has left, so their pictures must be taken in rising order: Menu closes the dialog opened
 * one picture before, History keeps its records, and Video starts its film once and lets it run.
 */
using Q8206;
using Q8206.OfficeTop;

namespace Gallery;

/// <summary>The header in its forms, with sparks that fly into the lowest one.</summary>
sealed class Headers : Page
{
    readonly HeaderManager _last;

    public override (int, int) Motion => (5, 22);

    public Headers()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Mint, .35f)))).Fill();
        string company = Say("よろず派遣社", "Yorozu Dispatch");
        Show(0, company, 12, 12450, 320, 18).SetStaminaTime(125);
        Show(1, company, 12, -9999999999, 999999, 5).SetStaminaTime(221);
        // The switch belongs to the shared Director and not to a header, so it is on for this one
        // header and off again before the next is built.
        Director.I.Common.IsSkipStamina = true;
        Show(2, "WWWWWWWWWWWWWWWW", 128, 12450, 320, 18);
        Director.I.Common.IsSkipStamina = false;
        Show(4, company, 12, 12450, 320, 18).ChangeMode(HeaderManager.HeaderMode.Simple);
        Show(5, company, 12, 12450, 320, 18).ChangeMode(HeaderManager.HeaderMode.BlackMoney);
        _last = Show(6, company, 12, 12450, 320, 18);
    }

    HeaderManager Show(int row, string company, int rank, long money, long seals, int stamina)
    {
        // Rows are 144 units high, so row 4 reaches from 576 to 720. No header is put in row 3,
        // which leaves a gap below the one with the long name.
        var header = Put(new Node(), 0, row * 144, 640, row * 144 + 144).Add(new HeaderManager());
        header.SetActive(true);
        header.SetName(company);
        header.SetCompanyLevel(rank);
        header.SetCompanyGauge(rank, 62, 0, 100, 200);
        header.SetMoney(money);
        header.SetBlackMoney(seals);
        header.SetStamina(stamina, 30);
        return header;
    }

    public override void Before(int picture)
    {
        // The effects start before pictures 0 and 1. The other pictures start nothing and catch
        // them on their way.
        if (picture == 0)
            _last.StartExperienceEffect();
        if (picture == 1)
            _last.SetMoneyAnimation(0, 1000000, 1.5f);
    }
}

/// <summary>The menu and what it opens.</summary>
sealed class Menu : DialogPage
{
    readonly MenuDialog _menu;

    public override (int, int) Motion => (6, 1);

    public Menu() => _menu = Add(new MenuDialog());

    public override void Before(int picture)
    {
        switch (picture)
        {
            case 0: _menu.OpenDialog(); break;
            case 1: _menu.CooperationMenu.SetBadge(true); _menu.Find<ScrollView>()!.Scroll = new(0, 340); break;
            case 2: _menu.OpenChangeVolumeDialog(); break;
            // From here on a case first closes the dialog of the case before. Find would return
            // null if that picture had been left out, and the page has to settle before the next
            // dialog opens.
            case 3: _menu.Find<ChangeVolumeDialog>()!.CloseDialog(); Settle(); _menu.OpenNotificationDialog(); break;
            case 4: _menu.Find<NotificationDialog>()!.CloseDialog(); Settle(); _menu.OpenChangeLanguageDialog(); break;
            default: _menu.Find<ChangeLanguageDialog>()!.CloseDialog(); Settle(); _menu.OpenChangeNameDialog().Forget(); break;
        }
        Settle();
    }
}

/// <summary>The chronicle: empty, and after some years.</summary>
sealed class History : DialogPage
{
    readonly HistoryDialog _dialog;

    public override (int, int) Motion => (3, 1);

    public History() => _dialog = Add(new HistoryDialog());

    public override void Before(int picture)
    {
        // The nine records are written before Init is called again below, so that the dialog can
        // take them up. Picture 0 thus shows an empty chronicle, and picture 2 the same records
        // farther down.
        if (picture == 1)
            Remember((1, 4, HistoryType.JoinCompany, 1), (1, 9, HistoryType.ClearWorld, 1), (1, 9, HistoryType.JoinCompany, 3),
            (2, 6, HistoryType.ClearWorld, 2), (2, 6, HistoryType.JoinCompany, 5), (2, 12, HistoryType.Promotion, 2),
            (3, 2, HistoryType.ClearWorld, 3), (4, 1, HistoryType.JoinCompany, 6), (4, 1, HistoryType.ClearWorld, 4));
        _dialog.Init().Forget();
        if (picture == 0)
            _dialog.OpenDialog();
        if (picture == 2)
            _dialog.Find<ScrollView>()!.Scroll = new(0, 500);
        Settle();
    }

    static void Remember(params (int Year, int Month, HistoryType Type, int Value)[] rows)
    {
        // AddHistory takes no date, so the user's year and month are set before each record. They
        // stay at the last row's date afterwards, here year 4, month 1.
        foreach (var (year, month, type, value) in rows)
        {
            DataStore.User.SetYear(year);
            DataStore.User.SetMonth(month);
            DataStore.User.AddHistory(type, value);
        }
    }
}

/// <summary>What has been received: one thing, and several that drop in.</summary>
sealed class Received : DialogPage
{
    readonly ItemGetDialog _dialog;

    public override (int, int) Motion => (4, 1);

    public Received()
    {
        _dialog = Add(new ItemGetDialog());
        _dialog.Init().Forget();
    }

    public override void Before(int picture)
    {
        // Picture 2 neither clears, adds nor opens anything. It shows the things of picture 1
        // after more time.
        if (picture is 0 or 1 or 3)
            _dialog.ClearItems();
        if (picture == 0)
            _dialog.AddRewardItem(ItemType.BlackMoney, 10002, 50);
        if (picture is 1 or 3)
        {
            _dialog.CloseDialog();
            Settle();
            // The amount comes from the last two digits of the id: 10004 gives 4 * 70 = 280, and
            // 33 gives 2310.
            foreach (int id in (int[])(picture == 1 ? [10001, 33, 10004] : [10001, 10002, 10003, 10004, 10005, 10006, 33, 34]))
                _dialog.AddRewardItem(ItemType.Treasure, id, id % 100 * 70);
            _dialog.AddRewardItem(ItemType.Character, 12, 1);
        }
        if (picture != 2)
            _dialog.OpenDialog();
        // Picture 1 settles for a shorter time, so that the things are still caught dropping in;
        // picture 2 then shows them later.
        Settle(picture == 1 ? 12 : 40);
    }
}

/// <summary>The plainer list, which knows equipment as well.</summary>
sealed class Rewards : DialogPage
{
    public Rewards()
    {
        var dialog = Add(new RewardDialog());
        dialog.Init().Forget();
        // Init is not awaited, so it gets time to finish before things are added.
        Settle();
        dialog.AddRewardItem(ItemType.Money, 10001, 1200);
        dialog.AddRewardItem(ItemType.Treasure, 33, 3);
        dialog.AddRewardItem(ItemType.Weapon, 1, 1);
        dialog.AddRewardItem(ItemType.Accessory, 40, 1);
        dialog.OpenDialog();
        Settle();
    }
}

/// <summary>Norma's tip, the banner of whoever joins next.</summary>
sealed class Tips : Page
{
    public override (int, int) Motion => (2, 1);

    public Tips()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .3f)));
        Put(new InduceCharacter(), 338, 122, 626, 198).InitInduceCharacter(new());
    }

    public override void Before(int picture)
    {
        Settle();
        // The first picture shows the tip alone. The dialog would cover it.
        if (picture == 0)
            return;
        Add(new DevilDialog((OpenContent.HiddenTreasure, ScriptLocalization.Common.OpenContents_2))).OpenDialog();
        Settle();
    }
}

/// <summary>Norma's offer to write a loss off: for a video, and for who has a pass.</summary>
sealed class Whisper : DialogPage
{
    readonly DevilWhisperDialog _dialog = new(static () => { }, static () => { });

    public override (int, int) Motion => (2, 1);

    public Whisper() => Open(_dialog);

    public override void Before(int picture)
    {
        _dialog.ChangeSkipMode(picture == 1);
        Settle(60);
    }
}

/// <summary>The shaped covers on their way.</summary>
sealed class Wipes : Page
{
    public override (int, int) Motion => (6, 1);

    public Wipes() => Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .3f)));

    public override void Before(int picture)
    {
        Settle();
        var fade = Director.I.Fade;
        var shape = FadeTexture.GetTexture(picture);
        // Gives the texture time to load, because Result below would block this thread if the task
        // were not finished.
        Settle();
        fade.SetEffectFadeImage(shape.Result);
        // Closes the cover with a duration of 0, so that the picture shows just the opening that
        // starts below.
        fade.EffectFadeIn(0).Forget();
        Settle(4);
        fade.EffectFadeOut(FadeManager.EffectFadeTime).Forget();
        // The wait grows with the picture, from 16 for picture 0 to 21 for picture 5, so each
        // shape is caught a little later in its opening.
        Settle(16 + picture);
    }
}

/// <summary>A film that runs in place of advertising, from its first line to its last: --film 1.</summary>
sealed class Video : Page
{
    public override (int, int) Motion => (8, 130);

    public override void Before(int picture)
    {
        // The film is started once. Later pictures leave it alone and show how it goes on.
        if (picture > 0)
            return;
        Add(new FilmPlayer(new SoupFilm(Program.Number("film") ?? 0), static () => { })).Play().Forget();
        Settle(20);
    }
}
