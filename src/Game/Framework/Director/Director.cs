using Q8206.Shop;

namespace Q8206;

/// <summary>
/// The one object that outlives all scenes and leads to every manager. What it shows lies above the scene, from back to
/// front: dialogs, fade cover, loading overlay, error dialogs, and on top whatever must never be covered.
/// </summary>
public sealed class Director : SingletonBehaviour<Director>
{
    public TemporaryDataStorage TempData { get; } = new();
    public FontManager Font { get; } = new();
    public SceneManager Scene { get; }
    public FadeManager Fade { get; }
    public OverlayManager Overlay { get; }
    public DialogManager Dialog { get; }
    public AndroidBackKey BackKey { get; }
    public SoundManager Sound { get; }
    public ResourceManager Resource { get; } = new(Engine.Current.Assets);
    public LocalLoadManager LocalLoad { get; } = new();
    public TimeManager Time { get; }
    public CommonManager Common { get; } = new();
    public NotificationManager Notice { get; }
    public SchemeManager Scheme { get; } = new();
    public OutsideServices Services { get; }
    public TrackingManager Tracking { get; }
    public AdManager Ad { get; }
    public PurchaseManager Purchase { get; }
    public Offerwall Offerwall { get; }

    Director(OutsideServices services)
    {
        Services = services;
        Tracking = new(services.Attribution, services.Analytics);
        Ad = new(services);
        Purchase = new(services.Store);
        Offerwall = new(services.Offerwall);
        Fill();
        Font.Wake();
        Sound = Add(new SoundManager { IsSound3d = true });
        Scene = Add(new SceneManager());
        BackKey = Add(new AndroidBackKey { IsPlayingVideo = () => Ad.IsPlayingVideo });
        Add(new ConfirmKey());
        Add(new WayOut());
        Time = Add(new TimeManager());
        Notice = Add(new NotificationManager());

        var dialogs = Layer("Dialogs");
        Fade = Add(new FadeManager(new LoadingMark { Anchor = new(1), Position = new(-70, -60), Scale = new(.45f) }));
        var loading = Add(new LoadingOverlay());
        Dialog = new DialogManager(dialogs, Layer("ErrorDialogs"), loading);
        Overlay = Add(new OverlayManager());
        BackKey.DisabledObjectList.AddRange([loading, .. Fade.Children]);
        BackKey.Uncovered = Dialog.ErrorDialogRoot;
    }

    Node Layer(string name)
    {
        var layer = Add(new Node { Name = name });
        layer.Fill();
        return layer;
    }

    /// <summary>Makes the Director, before the first scene. Texts must be loaded and a save be open.</summary>
    public static Director Launch(OutsideServices? services = null)
    {
        (Engine.Current.Assets as Assets)?.Teach(SkillSpriteAnimationClips.Read);
        var director = Engine.Current.Canvas.Add(new Director(services ?? new()));
        DataStore.Resource = director.Resource;
        director.Common.Init();
        director.Time.Init();
        director.Tracking.InitializeAttribution(Settings.Current.AttributionAppToken);
        DataStore.ResetShell = () =>
        {
            director.Notice.DeleteAllNotification();
            director.TempData.Clear();
        };
        DataStore.Remember = director.Common.Remember;
        director.Gone.Register(static () => DataStore.Remember = static () => static () => { }); // saves can outlast the shell
        return director;
    }
}
