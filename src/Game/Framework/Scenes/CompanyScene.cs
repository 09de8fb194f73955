namespace Q8206.Util;

/// <summary>
/// A screen of the company. It is covered while it loads, has the header on top and the company's music, and its back key does the same as its return
/// button. If an error occurs while it loads, the player is told, and the game returns to the title.
/// </summary>
/// <example>
/// <code>
/// public sealed class KitchenManager : CompanyScene
/// {
///     public KitchenManager()
///     {
///         Add(new ScrollBackGround(Palette.Orange));
///         AddCounter();
///         Add(HeaderManager);
///     }
///
///     protected override SeDefine[] Sounds => [SeDefine.SoupSong];
///
///     protected override async Task Load()
///     {
///         var tables = await HomeTables.Load(this);
///         // Here it adds what it shows of them.
///         await Open();
///     }
/// }
///
/// Director.I.Scene.FadeTo(SceneName.Kitchen);
/// </code>
/// </example>
public abstract class CompanyScene : Node
{
    /// <summary>Each screen adds it by itself, above its own content and below its dialogs.</summary>
    protected HeaderManager HeaderManager { get; }

    protected CompanyScene()
    {
        Fill();
        HeaderManager = new();
    }

    /// <summary>Sounds that are first needed here and then stay loaded, since most of what opens here can be opened on other screens, too.</summary>
    protected virtual SeDefine[] CommonSounds => [];

    /// <summary>Sounds that only this screen needs, and that are released after it.</summary>
    protected virtual SeDefine[] Sounds => [];

    /// <summary>Loads what the scene shows, and then uncovers it with <see cref="Open"/>.</summary>
    protected abstract Task Load();

    protected virtual void Return() => Director.I.Scene.FadeTo(SceneName.OfficeTop);

    /// <summary>Adds the wooden counter at the lower edge, with the return button.</summary>
    protected Counter AddCounter()
    {
        var counter = Add(new Counter());
        counter.ReturnButton.SetClick(Return);
        return counter;
    }

    /// <summary>Uncovers the screen when all its pictures have loaded.</summary>
    protected async Task Open()
    {
        Director.I.Sound.FollowMainBgm(BgmDefine.OfficeHome);
        if (Director.I.Fade.IsFadeOut()) // otherwise the screen is visible already
            await this.Loaded();
        FreedMemory.Collect(); // collects the garbage from loading now, and not during play
        await Director.I.Fade.FadeIn(FadeManager.FadeTime).WaitAsync(Gone);
    }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, () =>
    {
        Director.I.Sound.PlaySe(SeDefine.ButtonCancel);
        Return();
    });

    protected sealed override void OnStart() => this.Begin(Enter, ScreenWord.Home.SomethingWrong);

    /// <summary>All that happens behind the cover.</summary>
    protected virtual async Task Enter()
    {
        HeaderManager.LoadData();
        HeaderManager.SetActive(true);
        await LoadSounds();
        await Load();
    }

    Task LoadSounds()
    {
        var sound = Director.I.Sound;
        sound.RegisterBgm(BgmDefine.OfficeHome);
        sound.RegisterSe(Sounds);
        SoundManager.AddCommonSe(CommonSounds);
        return sound.LoadCommonSound();
    }
}
