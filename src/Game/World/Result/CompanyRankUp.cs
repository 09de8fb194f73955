/*
 * Stages a rise of one company rank as a short scene. The constructor lays out the medal, the
 * value table, two figures, the paw and the button, with the figures for the step from rank - 1 to
 * rank. Play then sets the starting state and builds one timeline: the medal bears the old number
 * until Decide swaps it as the paw lands, and ribbon, values and button come in after that.
 * CompanyReport.CountUp opens one such dialog for each gained rank and waits for it before showing
 * the rewards.
 */
namespace Q8206.OfficeTop;

/// <summary>Announces that the company has reached another rank. The President decides it, with his paw.</summary>
public sealed class CompanyRankUp : MomentDialog
{
    /// <summary>When the paw hits, and how long its sound takes to ring.</summary>
    const float Hit = .45f, Bell = .25f;
    /// <summary>
    /// Grown lets the medal's entrance end at .26, before the paw starts to fall at .33 (Hit -
    /// .12). With a longer one the paw would come down on a medal that is still growing.
    /// </summary>
    const float Grown = .26f, Person = .95f;

    /// <summary>Where the paw waits above the screen and peeps in, counted from the edge, and where it hits.</summary>
    const float Away = -120, Peeping = 60, Down = 440;

    readonly int _reached;
    readonly Node _medal, _ribbon, _values, _print;
    readonly Label _rank;
    readonly Image _paw;
    readonly CommonButton _nextButton;

    public CompanyRankUp(int rank) : base(.66f)
    {
        _reached = rank;
        IsSound = false; // it has one of its own
        _medal = Card.Add(new Node { Pivot = new(0.5f), Bounds = new(130, 230, 510, 730) });
        _medal.Add(new Drawn(DrawMedal)).Fill();
        _medal.Write(ScriptLocalization.Office.CompanyRankUp_Company, new SKRect(90, 98, 290, 146),
            Lettering.Word with { Size = 27, Colour = Palette.Green });
        _rank = _medal.Write("", new SKRect(70, 120, 310, 290), Lettering.Number with { Size = 138, Align = Align.Centre });
        _print = _medal.Add(new Image("ui/paw-print") { Pivot = new(.5f), Position = new(300, 282), Rotation = 16 });
        _values = Card.Add(new Panel(PanelKind.Ticket, Palette.Card) { Pivot = new(0.5f), Bounds = new(108, 726, 532, 870) });
        // The old values are worked out from rank - 1, not passed in, so the table fits a rise of
        // exactly one rank: for 5 it shows 4 and 5, with the stamina limits of both.
        AddChange("rank", ScreenWord.Shell.Rank, 42, rank - 1, rank);
        AddChange("stamina", ScriptLocalization.Office.CompanyRankUp_Stamina, 102, Define.GetMaxStamina(rank - 1), Define.GetMaxStamina(rank));
        Card.Add(new ScreenFigure(Define.SectionChiefCharacterId, "Cheer_Front")
        {
            Position = new(92, 1110), Scale = new(Person),
        });
        Card.Add(new ScreenFigure(ScreenFigure.Norma) { Position = new(548, 1110), Scale = new(Person) });
        _ribbon = Card.Add(new Ribbon(ScreenWord.Result.RankUp, Palette.Green) { Pivot = new(0.5f), Bounds = new(50, 176, 590, 262) });
        _paw = Card.Add(new Image("ui/paw") { Pivot = new(.5f, .88f), X = 320 });
        _nextButton = Card.Add(new StampButton(ScriptLocalization.Office.CompanyRankUp_Next)
        {
            Name = "Next", Pivot = new(.5f), Bounds = new(180, 918, 460, 1012),
        });
        _nextButton.SetClick(() => CloseDialog());
    }

    static void DrawMedal(Sketch sketch, SKRect box)
    {
        // Painted from back to front: the red tails start at y 290, and the shapes after them
        // cover their upper ends. The centre 190 is half of the medal's width of 380 (510 - 130).
        sketch.Piece("M106 290L66 460L132 434L162 486L190 330L218 486L248 434L314 460L274 290z", Palette.Red, 6, 7, 6);
        sketch.Piece("X190 190 178 152 18", Palette.Yellow, 7, 9, 10);
        sketch.Fill("O190 190 126", Palette.Card);
        sketch.Stroke("O190 190 112", Palette.PaperShade, 5, 4, 14);
    }

    /// <summary>A value before and after.</summary>
    void AddChange(string icon, string name, float y, int before, int after)
    {
        // y is the middle of the row, and each part reaches equally far above and below it. The
        // rows at 42 and 102 share a panel 144 high.
        _values.Icon(icon, 28, y - 23, 46);
        _values.Write(name, new SKRect(86, y - 22, 214, y + 22), new(26) { Wraps = false });
        _values.Write($"{before}", new SKRect(200, y - 22, 282, y + 22),
            Lettering.Number with { Size = 32, Align = Align.Right, Colour = Palette.Stone });
        _values.Add(new Drawn(static (sketch, _) => sketch.Fill("M0 0L22 12L0 24z", Palette.Green)) { Bounds = new(300, y - 12, 322, y + 12) });
        _values.Write($"{after}", new SKRect(320, y - 25, 388, y + 25),
            Lettering.Number with { Size = 40, Align = Align.Right, Colour = Palette.Red });
    }

    /// <summary>Only the medal grows.</summary>
    protected override void PoseCard(float shown, float place) => base.PoseCard(IsClosing ? shown : 1, 1);

    protected override void Play(Sequence moment)
    {
        _rank.Text = $"{_reached - 1}";
        _print.IsActive = _nextButton.IsActive = false;
        _paw.IsActive = true;
        // The top of the screen as the card counts it, since a taller window adds half of its
        // extra height above. With 200 more than the least height, edge is -100, so the paw waits
        // at -220 and peeps to -40. Down needs no edge, because the medal is placed on the card
        // itself.
        float edge = (Canvas.Least.Y - Height) / 2;
        _paw.Y = edge + Away;
        // Three tweens move the paw's Y and must not overlap: it peeps from .1 to .2, falls from
        // .33 to .45 and withdraws from .52 to .76. The sound starts at .2, so that it rings at
        // the hit. Ribbon, values and button follow at .53, .83 and 1.33, all counted from Hit.
        moment.Appear(0, _medal, default, Grown)
            .Insert(.1f, Tween.MoveY(_paw, edge + Peeping, .1f))
            .Insert(Hit - Bell, static () => Director.I.Sound.PlaySe(SeDefine.CombineEquipment))
            .Insert(Hit - .12f, Tween.MoveY(_paw, Down, .12f).Ease(Ease.InCubic))
            .Insert(Hit, Decide).Jolt(Hit, _medal, 1.6f)
            .Insert(Hit + .07f, Tween.MoveY(_paw, edge + Away, .24f).Ease(Ease.InQuad))
            .Insert(Hit + .31f, () => _paw.IsActive = false) // or it hangs into a window that becomes taller
            .Appear(Hit + .08f, _ribbon, new(.5f, 1)).Appear(Hit + .38f, _values, new(.6f), .22f)
            .Insert(Hit + .88f, () => _nextButton.IsActive = true).Appear(Hit + .88f, _nextButton, new(.6f), .22f);
    }

    /// <summary>
    /// Runs at Hit, just when the fall ends (.33 + .12 = .45), so the number seems to change under
    /// the blow.
    /// </summary>
    void Decide()
    {
        _rank.Text = $"{_reached}";
        _print.IsActive = true;
        Celebrate(_medal);
    }
}
