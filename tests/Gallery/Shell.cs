using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using Stage;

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
        Show(2, "WWWWWWWWWWWWWWWW", 128, 12450, 320, 18).SetStaminaTime(3599);
        Show(4, company, 12, 12450, 320, 18).ChangeMode(HeaderManager.HeaderMode.Simple);
        Show(5, company, 12, 12450, 320, 18).ChangeMode(HeaderManager.HeaderMode.BlackMoney);
        _last = Show(6, company, 12, 12450, 320, 18);
    }

    HeaderManager Show(int row, string company, int rank, long money, long seals, int stamina)
    {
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
        if (picture == 0) _last.StartExperienceEffect();
        if (picture == 1) _last.SetMoneyAnimation(0, 1000000, 1.5f);
    }
}

/// <summary>A dialog after the other, each fully open.</summary>
abstract class DialogPage : Page
{
    protected DialogPage()
    {
        Add(new ScrollBackGround(Palette.Sky));
        var header = Add(new HeaderManager());
        header.LoadData();
        header.SetActive(true);
    }

    protected static void Settle(int frames = 40)
    {
        for (int i = 0; i < frames || Engine.Current.Assets.IsLoading && i < 600; i++)
        {
            if (Engine.Current.Assets.IsLoading) Thread.Sleep(1);
            Engine.Current.Step();
        }
    }
}

/// <summary>The menu and what it opens.</summary>
sealed class Menu : DialogPage
{
    readonly MenuDialog _menu;

    public override (int, int) Motion => (5, 1);

    public Menu() => _menu = Add(new MenuDialog());

    public override void Before(int picture)
    {
        switch (picture)
        {
            case 0: _menu.OpenDialog(); break;
            case 1: _menu.CooperationMenu.SetBadge(true); _menu.Find<ScrollView>()!.Scroll = new(0, 340); break;
            case 2: _menu.OpenChangeVolumeDialog(); break;
            case 3: _menu.Find<ChangeVolumeDialog>()!.CloseDialog(); Settle(); _menu.OpenNotificationDialog(); break;
            default: _menu.Find<NotificationDialog>()!.CloseDialog(); Settle(); _menu.OpenChangeLanguageDialog(); break;
        }
        Settle();
    }
}
