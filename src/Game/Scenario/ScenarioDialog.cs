using Q8206.World.Sugoroku.Util;

namespace Q8206.Util;

/// <summary>
/// The text box of lessons and stories, with the speaker's portrait on its corner. It stays open between conversations, so that the screen behind it
/// does not light up for a moment, until it is closed.
/// </summary>
public sealed class ScenarioDialog : TextDialogBase
{
    const float HideTime = 0.14f, Half = 127, Wide = 564, Portrait = 150, Head = 99;

    /// <summary>
    /// Where its middle can be: below the upper edge of the screen or, if negative, above the lower one. The first is the usual place.
    /// </summary>
    static readonly float[] Places = [-211, -135, 330];

    readonly Veil _veil;
    readonly Spotlight _light = new();
    readonly FrontCoverButton _frontCover;
    readonly Drawn _backgroundCover;
    readonly Image _talkerIcon;
    readonly Drawn _tape;
    TitleTape? _nameText;
    IReadOnlyList<SpokenLine> _lines = [];
    Action<int>? _onLine;

    public ScenarioDialog() : this(new FrontCoverButton()) { }

    ScenarioDialog(FrontCoverButton frontCover) : base(frontCover, Half, Half, head: 60, width: Wide, letter: 28, pitch: 52)
    {
        IsBackkey = true;
        _frontCover = frontCover;
        _veil = new(Spotlight.Darkness);
        _backgroundCover = new(static (sketch, box) => sketch.Box(box, 0, SKColors.Black)) { Opacity = 0, BlocksTouches = true };
        _backgroundCover.Fill();
        Insert(_veil, 0);
        Insert(_light, 1);
        Insert(_backgroundCover, 2);
        _talkerIcon = Panel.Add(new Image { Pivot = new(0.5f), Size = new(Portrait), Position = new(75, -32), Rotation = -3 });
        _tape = Panel.Add(new Drawn(static (sketch, box) => sketch.Tape(box, Palette.Yellow, 0, 0)) { Bounds = new(36, -120, 112, -94) });
        Add(frontCover);
        Spare(null);
    }

    /// <summary>Moves it to a place where it does not hide something that the text is about.</summary>
    public void Spare(Node? thing)
    {
        float place = thing is null ? Places[0] : Places.First(place => place == Places[^1] || !Hides(Spotlight.EdgesOf(thing), place));
        Panel.Anchor = new(0.5f, place < 0 ? 1 : 0);
        Panel.Position = new(0, place);
    }

    static bool Hides(SKRect thing, float place)
    {
        var screen = Engine.Current.Canvas.Size;
        float left = (screen.X - Wide) / 2, middle = place < 0 ? screen.Y + place : place;
        return thing.IntersectsWith(new(left, middle - Half, left + Wide, middle + Half))
            || thing.IntersectsWith(new(left, middle - Half - Head, left + Portrait, middle - Half));
    }

    /// <summary>Whether the screen behind it shows the speakers themselves. Any other screen is darkened.</summary>
    public bool IsAmongTalkers { set => _veil.Strength = value ? 0 : Spotlight.Darkness; }

    /// <summary>
    /// Lights the thing that the text is about; null ends that. If it is a button, it can be pressed at once, which also turns the page: a player who
    /// has found it by himself need not read on.
    /// </summary>
    public void PointAt(Node? lit, Direction4 dir = Direction4.Down)
    {
        _veil.IsActive = lit is null;
        _frontCover.Free?.DeleteClickAction(SkipPage);
        _frontCover.Free = lit as ButtonBase;
        _frontCover.Free?.AddClickAction(SkipPage);
        _backgroundCover.BlocksTouches = _frontCover.Free is null;
        if (lit is null)
            _light.Release();
        else
            _light.PointAt(lit, dir, isSudden: true);
    }

    protected override void Pose(float shown, float place)
    {
        base.Pose(shown, place);
        _light.Opacity = shown;
        if (!IsClosing)
            _veil.Deepen(shown);
    }

    protected override void OnEnable()
    {
        _veil.TakeOver();
        base.OnEnable();
    }

    /// <summary>Shows a conversation until its last line has been read.</summary>
    /// <param name="onLine">Runs when a line begins, with its number from 0.</param>
    public Task Talk(IReadOnlyList<SpokenLine> lines, Action<int>? onLine = null)
    {
        if (lines is [])
            return Task.CompletedTask;
        (_lines, _onLine) = (lines, onLine);
        Tween.Kill(Panel);
        (Panel.Opacity, Panel.IsActive) = (1, true);
        return Read([.. lines.Select(line => line.Text)]);
    }

    protected override void OnPage(int page)
    {
        var talker = _lines[page].Talker;
        bool isSeen = talker is not ScenarioTalker.None;
        _talkerIcon.IsActive = isSeen;
        // Speakers from the other worlds have stamps for portraits. All others have photographs, which are held by a strip of tape.
        _tape.IsActive = talker is ScenarioTalker.Kakaricho or ScenarioTalker.Devil or (>= ScenarioTalker.Chara1 and <= ScenarioTalker.Chara20);
        _nameText?.Destroy();
        _nameText = null;
        if (isSeen)
        {
            _talkerIcon.Show(string.Format(Define.ResourceLoad.ScenarioTalkerPath, Define.GetTalkerIconFileName(talker)));
            _nameText = Panel.Add(new TitleTape(247, 2, Define.GetTalkerName(talker), size: 28, minWidth: 150, room: 300));
            _nameText.X = 158 + _nameText.Width / 2;
        }
        _onLine?.Invoke(page);
    }

    /// <summary>Fades everything behind the box to black, or in again. The box itself is hidden until the next conversation.</summary>
    public Task FadeBackground(bool isFadeOut, float fadeTime)
    {
        Tween.Fade(Panel, 0, HideTime).OnComplete(() => Panel.IsActive = false);
        _backgroundCover.Opacity = isFadeOut ? 0 : 1;
        _veil.IsActive = isFadeOut;
        return Tween.Fade(_backgroundCover, isFadeOut ? 1 : 0, fadeTime).Ease(Ease.Linear).Unscaled().End;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!IsActive && _veil.IsActive)
            Director.I.Dialog.Dusk.Fall(this, _veil);
        _backgroundCover.Opacity = 0;
        PointAt(null);
    }
}
