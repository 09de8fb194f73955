using R3;

namespace Q8206.Util;

/// <summary>
/// The back key, Escape on a keyboard. It acts on whatever registered last and is still there: an open dialog closes,
/// and with none open the scene goes back.
/// </summary>
public sealed class AndroidBackKey : Node
{
    public sealed class BackKeyCallback(Node owner, Action callback, bool isEnabled)
    {
        public Node KeyObject => owner;
        public Action Callback => callback;
        public bool IsEnabled { get; set; } = isEnabled;
    }

    readonly List<BackKeyCallback> _callbacks = [];
    readonly HeldSwitch _suspended = new();
    bool _isPressed;

    /// <summary>Covers, such as the fade and the loading overlay: the key does nothing while one of them is shown.</summary>
    public List<Node> DisabledObjectList { get; } = [];

    /// <summary>The root of the error dialogs. They lie above those covers and all other dialogs, so the key closes them first.</summary>
    public Node? Uncovered { get; set; }

    /// <summary>Whether a rewarded video is playing. The key does nothing then.</summary>
    public Func<bool> IsPlayingVideo { get; init; } = static () => false;

    public bool IsEnabled => !_suspended.IsOn;

    /// <summary>Suspends the key, or frees it. The last call wins.</summary>
    /// <param name="by">Who suspends it. If that node is hidden or destroyed, the key works again.</param>
    public void SetEnabled(bool isEnabled, Node? by = null)
    {
        if (isEnabled)
            _suspended.Off();
        else
            _suspended.On(by ?? this);
    }

    /// <summary>Puts an action on top. An owner has one entry; a second one is ignored.</summary>
    public void AddKeyCallback(Node owner, Action callback, bool isEnabled = true)
    {
        if (Find(owner) is null)
            _callbacks.Add(new(owner, callback, isEnabled));
    }

    /// <summary>The same until the owner is hidden: for screens, which call this each time they are shown.</summary>
    public void HoldWhileShown(Node owner, Action callback)
    {
        AddKeyCallback(owner, callback);
        owner.KeepWhileShown(Disposable.Create(() => RemoveKeyCallback(owner)));
    }

    public void RemoveKeyCallback(Node owner)
    {
        if (Find(owner) is { } entry)
            _callbacks.Remove(entry);
    }

    public void SetEnabledCallback(Node owner, bool isEnabled)
    {
        if (Find(owner) is { } entry)
            entry.IsEnabled = isEnabled;
    }

    public void ClearList() => _callbacks.Clear();

    BackKeyCallback? Find(Node owner) => _callbacks.FindLast(entry => entry.KeyObject == owner);

    protected override void OnEnable() => Engine.Current.KeyPressed += Listen;
    protected override void OnDisable() => Engine.Current.KeyPressed -= Listen;

    void Listen(InputEvent e) => _isPressed |= e is { Kind: InputKind.KeyDown, Code: Keys.Escape };

    protected override void OnUpdate()
    {
        bool pressed = _isPressed;
        _isPressed = false;
        if (pressed)
            Reached?.Callback();
    }

    /// <summary>Whether the key would act on this owner now, as nothing above it comes first.</summary>
    public bool Reaches(Node owner) => Reached?.KeyObject == owner;

    BackKeyCallback? Reached
    {
        get
        {
            if (!IsEnabled || IsPlayingVideo())
                return null;
            // An owner that was destroyed without removing its entry must not block the key for those below.
            _callbacks.RemoveAll(static entry => entry.KeyObject.IsGone);
            // Only the newest counts: a disabled one does not let an older one run. But an error hides whatever opens after it.
            var newest = _callbacks.FindLast(entry => IsUncovered(entry.KeyObject)) ?? _callbacks.LastOrDefault();
            return newest is { IsEnabled: true, KeyObject.IsActive: true } && !IsCovered(newest.KeyObject) ? newest : null;
        }
    }

    bool IsUncovered(Node node) => Uncovered != null && node.Parent == Uncovered;
    bool IsCovered(Node node) => !IsUncovered(node) && DisabledObjectList.Exists(static cover => cover.IsShown);
}
