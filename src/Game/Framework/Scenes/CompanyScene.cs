namespace Q8206.Util;

/// <summary>
/// A screen of the company: it loads in the dark, has the header on top and the company's tune, and its back key leads where its return button
/// does. What goes wrong while it loads leads to the title, with a word.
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
    /// <summary>Each screen adds it by itself, above its own things and below its dialogs.</summary>
    protected HeaderManager HeaderManager { get; }

    protected CompanyScene()
    {
        Fill();
        HeaderManager = new();
    }

    /// <summary>What is heard here first. It stays loaded, since what opens here mostly opens on other screens, too.</summary>
    protected virtual SeDefine[] CommonSounds => [];

    /// <summary>What is heard here beside that, and goes again.</summary>
    protected virtual SeDefine[] Sounds => [];

    /// <summary>Loads what the scene shows, and then lets the light in: see <see cref="Open"/>.</summary>
    protected abstract Task Load();

    protected virtual void Return() => Director.I.Scene.FadeTo(SceneName.OfficeTop);

    /// <summary>Puts the wooden counter at the foot, with the way back.</summary>
    protected Counter AddCounter()
    {
        var counter = Add(new Counter());
        counter.ReturnButton.SetClick(Return);
        return counter;
    }

    /// <summary>Shows the screen as soon as its pictures are there, too.</summary>
    protected async Task Open()
    {
        Director.I.Sound.FollowMainBgm(BgmDefine.OfficeHome);
        if (Director.I.Fade.IsFadeOut()) // else it is seen already
            await this.Loaded();
        FreedMemory.Collect(); // what loading left behind goes now, not during play
        await this.Await(end => Director.I.Fade.FadeIn(end, FadeManager.FadeTime));
    }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, () =>
    {
        Director.I.Sound.PlaySe(SeDefine.ButtonCancel);
        Return();
    });

    protected override void OnStart()
    {
        HeaderManager.LoadData();
        HeaderManager.SetActive(true);
        this.Begin(async () =>
        {
            await LoadSounds();
            await Load();
        }, ScreenWord.Home.SomethingWrong);
    }

    Task LoadSounds()
    {
        var sound = Director.I.Sound;
        sound.RegisterBgm(BgmDefine.OfficeHome);
        sound.RegisterSe(Sounds);
        SoundManager.AddCommonSe(CommonSounds);
        return this.Await(sound.LoadCommonSound);
    }
}
