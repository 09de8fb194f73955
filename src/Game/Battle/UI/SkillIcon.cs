/*
 * Draws one skill as a button by asking for its state anew on each update. Show picks a look and
 * calls Change only when it differs from the last, while the shimmer or the cooling bars are moved
 * each time. A tap runs Show first and then executes the skill if it is ready. Burst and Flash are
 * called by the skill's events while the node is enabled, and share _before with Show, which draws
 * the gained part of the wait from it.
 */
namespace Q8206.World.Battle.UI;

/// <summary>
/// The button that uses a skill. What it looks like follows from cool-down, uses and its owner's health as they are now; the skill's events add
/// only what passes: it comes up when it is ready, bursts when it is used, and a clock flashes when somebody has shortened the wait.
/// </summary>
public sealed class SkillIcon : TouchArea
{
    enum Look
    {
        Ready, Cooling, UsedUp, Fallen,
        /// <summary>Nobody needs it yet.</summary>
        Waiting,
    }

    const float Wide = 282, Tall = 52, Shimmer = 1, Deep = 3;
    static readonly SKColor Grey = Palette.Mix(Palette.Steel, Palette.PaperShade, .45f);

    readonly SkillBase _skill;
    readonly SKColor _colour;
    readonly Node _ready, _waiting, _light, _clock;
    readonly Drawn _gained, _skillCollingFill, _burst;
    readonly CategorySign _sign;
    readonly Label _nameText;
    /// <summary>
    /// Null until the constructor calls Show, which lets Change tell the first look from a later
    /// one.
    /// </summary>
    Look? _look;
    /// <summary>
    /// The share of the wait, 0 to 1, that the front bar holds on to during a flash. While it is
    /// null the bar follows Cooled.
    /// </summary>
    float? _before;

    public SkillIcon(SkillBase skill)
    {
        _skill = skill;
        Size = new(Wide, Tall);
        _colour = skill.Data.Category switch
        {
            SkillCategory.Support => Palette.Blue,
            SkillCategory.Recovery => Palette.Green,
            _ => Palette.Red,
        };
        var face = new SKRect(4, 6, Wide - 4, Tall - 6);
        _waiting = Add(new Node { Size = Size });
        _waiting.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 10, 1, Grey, 0, 0)) { Bounds = face });
        // It is added before _skillCollingFill and has the same bounds, so it is seen only where
        // it reaches farther than that bar.
        _gained = _waiting.Add(new Drawn((sketch, box) => sketch.Piece(box, 10, 1, Palette.Tint(_colour, .75f), 0, 0)) { Bounds = face });
        _skillCollingFill = _waiting.Add(
            new Drawn((sketch, box) => sketch.Piece(box, 10, 1, Palette.Mix(Grey, _colour, .5f), 0, 0)) { Bounds = face });
        _waiting.Add(new Drawn(face, static (sketch, box) =>
        {
            using var sheet = Cut.Sheet(box, 10, 1);
            sketch.Stroke(sheet, Palette.Char, 3);
        }));
        _sign = _waiting.Add(new CategorySign(28, Tall / 2, 34, skill.Data.Category) { Opacity = .5f });

        _ready = Add(new Node { Size = Size, Pivot = new(0.5f), Position = Size / 2 });
        _ready.Add(new Drawn(DrawReady)).Fill();
        var window = _ready.Add(new Mask { Bounds = new(8, 6, Wide - 8, Tall - 6) });
        _light = window.Add(new Drawn((sketch, _) =>
            sketch.Fill("M0 40l22 -40h26l-22 40zM36 40l22 -40h9l-22 40z", Palette.Tint(_colour, .42f))));
        _ready.Add(new CategorySign(26, Tall / 2, 44, skill.Data.Category));
        _ready.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece($"X{Wide - 10} 6 11 3.7 4", Palette.White, 2.5f, 0);
            sketch.Piece($"X{Wide - 26} -1 6 2 4", Palette.White, 2.5f, 0);
        }));
        _nameText = this.Write("", new SKRect(54, Tall / 2 - 19, Wide - 14, Tall / 2 + 19), Lettering.Word);

        // The burst is no child of _ready, so it stays visible when using the skill switches that
        // face off.
        _burst = Add(new Drawn(DrawBurst) { Size = Size, Pivot = new(0.5f), Position = Size / 2, IsActive = false });
        _clock = Add(new Node { Pivot = new(0.5f), Position = new(26, Tall / 2), IsActive = false });
        _clock.Add(new Drawn(static (sketch, _) => sketch.Piece("X0 0 24 17 12", Palette.Yellow, 3, 0)));
        _clock.Icon("clock", -15, -16.5f, 30);
        // Change sets nearly all the nodes made above, so this has to come after them.
        Show();
        // All looks are needed at once when all skills are used together.
        Prepare(this);
    }

    /// <summary>
    /// Walks the whole tree without asking for IsActive, so the hidden burst and clock are reached
    /// too.
    /// </summary>
    static void Prepare(Node node)
    {
        (node as Drawn)?.Prepare();
        foreach (var child in node.Children)
            Prepare(child);
    }

    public SkillBase Skill => _skill;

    /// <summary>By what the skill is good for.</summary>
    public SKColor Colour => _colour;

    protected override void OnEnable()
    {
        // OnDisable removes the same two handlers; without that, enabling the icon again would
        // make each event run them twice.
        _skill.OnSkillExecute += Burst;
        _skill.OnSkillCoolReduction += Flash;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _skill.OnSkillExecute -= Burst;
        _skill.OnSkillCoolReduction -= Flash;
    }

    /// <summary>A lesson does not wait.</summary>
    public void SetSkillEnable() => _skill.DoCoolDownReduction(_skill.CurrentCool);

    /// <summary>
    /// The ready face is placed by its centre, so its Y is 26 at rest and 29 while pressed.
    /// </summary>
    protected override void OnPressChange() => _ready.Y = Tall / 2 + (IsPressed ? Deep : 0);

    protected override void OnTap()
    {
        Show(); // the same frame can have seen another tap
        // A look other than Ready answers with a sound. A ready skill tapped outside the two
        // states below does nothing.
        if (_look is not Look.Ready)
            Director.I.Sound.PlaySe(SeDefine.ButtonDisable);
        else if (_skill.Owner.Fight.State is BattleState.Battle or BattleState.Scenario)
            _skill.DoExecute();
    }

    protected override void OnUpdate() => Show();

    void Show()
    {
        // The first match wins: a fallen owner hides everything else, and whether the skill is of
        // use is asked only once the cool-down is at 0.
        var look = !_skill.Owner.IsAlive ? Look.Fallen : _skill.IsUsedUp ? Look.UsedUp : _skill.CurrentCool > 0 ? Look.Cooling
            : _skill.IsOfUse ? Look.Ready : Look.Waiting;
        if (_look != look)
            Change(look);
        // The light is 67 wide and runs from -80 to 282, so it starts and ends outside its window;
        // phase 0.5 puts it at 101. For the bars, 3 left of a total of 10 makes Cooled 0.7. If
        // _before is 0.4, the front bar stops at 40% of the width and the lighter one shows from
        // there to 70%.
        if (look is Look.Ready)
            _light.X = (Wide + 80) * Animator.Phase(Shimmer) - 80;
        else if (look is Look.Cooling or Look.Waiting)
            (_gained.CutOff, _skillCollingFill.CutOff) = (CutAt(Cooled), CutAt(_before ?? Cooled));
    }

    /// <summary>How much of the wait is over.</summary>
    float Cooled => _skill.CurrentCool > 0 ? 1 - _skill.CurrentCool / _skill.TotalCool : 1; // some have nothing to wait for

    (Vector2, Vector2) CutAt(float part) => (new(_skillCollingFill.Width * part, 0), Vector2.UnitX);

    void Change(Look look)
    {
        // Must be read before _look is set; it keeps a new button from popping up as if it had
        // just become ready.
        bool isFirst = _look is null;
        _look = look;
        _ready.IsActive = look is Look.Ready;
        if (_ready.IsActive && !isFirst)
            Pop(_ready, 0.85f, 0.3f);
        _waiting.IsActive = look is not Look.Ready;
        // A used-up skill or a fallen owner has no wait to show, so both bars go and the sign
        // turns grey.
        bool isFilled = look is Look.Cooling or Look.Waiting;
        _gained.IsActive = _skillCollingFill.IsActive = isFilled;
        _sign.IsGrey = !isFilled;
        _sign.Opacity = look is Look.Fallen ? .3f : .5f;
        _nameText.Text = look switch
        {
            Look.Fallen => ScriptLocalization.Battle.UI_StatusRow_Dead,
            Look.Waiting => ScreenWord.Battle.AllPresent,
            _ => _skill.Data.GetName(),
        };
        // Two lines would touch the button's edges.
        var word = Lettering.Word with { Size = 24, MinSize = 16 };
        _nameText.Style = look switch
        {
            Look.Ready => word with { Colour = Palette.Card, Outline = Palette.Shade(_colour, .45f), OutlineWidth = 2.5f },
            Look.Cooling or Look.Waiting => word,
            _ => word with { Colour = Palette.Shade(Palette.Stone, .2f) },
        };
    }

    // What passes.

    void Burst()
    {
        // A new wait begins, so a share held from the old one must not stay on the bar.
        _before = null;
        // The last burst left the node enlarged and at opacity 0, so both are set back before the
        // tweens start.
        _burst.IsActive = true;
        (_burst.Scale, _burst.Opacity) = (Vector2.One, 1);
        Tween.Scale(_burst, new Vector2(1.1f, 1.5f), 0.4f).Ease(Ease.OutQuad);
        Tween.Fade(_burst, 0, 0.4f).OnComplete(() => _burst.IsActive = false);
    }

    /// <summary>What has been gained is seen for a moment beside what was over before.</summary>
    void Flash()
    {
        // A second reduction during a flash keeps the first value, so the gains are shown
        // together.
        _before ??= Cooled;
        _clock.IsActive = true;
        Pop(_clock, 0.3f, 0.25f);
        // The tweened value goes unused: the tween is a timer of 0.6 seconds that hides the clock
        // and lets the front bar catch up.
        Tween.Value(_clock, 0, 1, 0.6f, static _ => { }).OnComplete(() => (_clock.IsActive, _before) = (false, null));
    }

    /// <summary>
    /// The tween is given only its end, so the starting scale has to be set first. OutBack
    /// overshoots 1 a little before it settles.
    /// </summary>
    static void Pop(Node node, float from, float seconds)
    {
        node.Scale = new(from);
        Tween.Scale(node, 1, seconds).Ease(Ease.OutBack);
    }

    void DrawReady(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 15, 1, Palette.Yellow, 4, 0, 4);
        // The inset of 6 leaves the yellow piece showing as a frame.
        var face = SKRect.Inflate(box, -6, -6);
        using var sheet = Cut.Sheet(face, 10, 1);
        sketch.Fill(sheet, _colour);
        sketch.FillOn(sheet, face with { Top = face.Bottom - 7 }, Palette.Shade(_colour, .25f));
    }

    /// <summary>Frame and shimmer fly apart.</summary>
    void DrawBurst(Sketch sketch, SKRect box)
    {
        using var ring = Cut.Sheet(SKRect.Inflate(box, 2, 1), 15, 1);
        sketch.Stroke(ring, Palette.Yellow, 5, 22, 15);
        // Sixteen pieces spread from 0 to the full width in fifteen steps, even ones on the upper
        // edge and odd ones on the lower.
        for (int i = 0; i < 16; i++)
        {
            // The remainder gives 5, 7, 9, 6, 8 and then repeats, so the sizes look mixed but are
            // the same at each drawing.
            float size = 5 + i * 7 % 5;
            sketch.Piece($"X{Wide * i / 15} {(i % 2 == 0 ? 0 : Tall)} {size} {size * .35f} 4", i % 3 == 0 ? _colour : Palette.Card, 2, 0);
        }
    }
}
