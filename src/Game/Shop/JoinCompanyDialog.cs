/*
 * Plays a short scene for a new employee, timed to one sound: the photograph flies in, a stamp
 * strikes it, then the class ribbon and the name card appear. SetData looks the employee up and
 * fills in the texts, the portrait and the frame's colour, so it belongs before Play. Play
 * arranges all movements around Hit, the moment of the stamp.
 */
using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>Announces that somebody has joined the company: his photograph flies in and is stamped.</summary>
public sealed class JoinCompanyDialog : MomentDialog
{
    /// <summary>When the stamp can be heard, in seconds from the beginning of the sound, which starts as soon as the dialog is open.</summary>
    const float Hit = .73f;

    /// <summary>
    /// Frame is both the place of the photograph and the target of its flight, with its centre at
    /// (320, 395). It measures 360 by 450, and the parts of the photograph count from its corner.
    /// </summary>
    static readonly SKRect Frame = new(140, 170, 500, 620), ClassPlace = new(50, 640, 590, 724);

    readonly Node _photo, _card;
    readonly ScreenFigure _sumi;
    readonly Drawn _frame;
    readonly Image _characterIcon;
    readonly InkStamp _stamp;
    readonly Label _joinCompanyText, _training;
    Ribbon? _classText;
    /// <summary>
    /// Starts at 1 so that the frame has a colour before SetData. The frame's drawing reads this
    /// field, so a change needs a Redraw to be seen.
    /// </summary>
    int _rarity = 1;

    public JoinCompanyDialog() : base(.66f)
    {
        _photo = Card.Add(new Node { Pivot = new(0.5f), Bounds = Frame });
        _frame = _photo.Add(new Drawn((sketch, box) => sketch.Piece(box, 14, 1, Rarity.Colour(_rarity), 5, 6, 10)));
        _frame.Fill();
        _characterIcon = _photo.Add(new Image { Bounds = new(18, 18, 342, 432) });
        _photo.Add(new Drawn(static (sketch, box) => sketch.Tape(box, Palette.Yellow, drop: 2)) { Bounds = new(100, -20, 260, 22) });
        _stamp = _photo.Add(new InkStamp(280, 372, ScreenWord.Result.Hired, 54, -14, 148));
        _card = Card.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 14, 1, Palette.Card, drop: 6))
        {
            Pivot = new(.5f), Bounds = new(50, 756, 590, 886),
        });
        _joinCompanyText = _card.Write("", new SKRect(30, 4, 510, 124), Lettering.Heading with { Size = 32, LineHeight = 1.3f });
        _training = _card.Write("", new SKRect(30, 126, 510, 184), new(22) { Align = Align.Centre });
        _sumi = Card.Add(new ScreenFigure(1) { Position = new(540, 1120), Scale = new(-1, 1) });
        var close = Card.Add(new CloseButton(586, 142, 34) { Name = "Close" });
        close.SetClick(() => CloseDialog());
        openCallback = static () => Director.I.Sound.PlaySe(SeDefine.JoinEmployee);
    }

    /// <summary>Fills it for an employee whom the tables know; otherwise it stays as it was.</summary>
    public async Task SetData(int id)
    {
        var classes = await DataStore.Character.LoadCharacterMaster();
        var profiles = await DataStore.Character.LoadCharacterProfileMaster();
        // Both tables must know the number. The check comes before the first change, so the dialog
        // is never left half filled.
        if (classes.Find(row => row.Id == id) is not { } first || !profiles.Exists(row => row.Id == id))
        {
            Fault.Note($"Nobody has the number {id}.");
            return;
        }
        SetText(Localization.GetText(LocalizeSheet.CharaClass, id, 1) ?? "", Localization.GetText(LocalizeSheet.CharaName, id) ?? "");
        _training.Text = Scouting.TellTraining(classes, id);
        // The line on training covers 126 to 184 within the card. Without it the card ends at 130,
        // above that line; with it, 196 leaves a margin of 12.
        _card.Height = _training.Text == "" ? 130 : 196;
        _rarity = first.Rarity;
        _frame.Redraw();
        _characterIcon.Show($"ui/portrait/employee{id}");
    }

    public void SetText(string careerText, string characterName)
    {
        // The ribbon gets its text when it is made, so a new text needs a new ribbon; the old one
        // would otherwise lie in the same place.
        _classText?.Destroy();
        _classText = Card.Add(new Ribbon(careerText) { Pivot = new(0.5f), Bounds = ClassPlace });
        _joinCompanyText.Text = string.Format(ScriptLocalization.Office.JoinCompany_Name, characterName);
    }

    /// <summary>
    /// The photograph starts outside on the left, at (-380, 655), turned by -40. Around the stamp
    /// at .73 seconds, the figure begins its blow at .47, the ribbon appears at .83, the card at
    /// .98, and the figure cheers at 1.13.
    /// </summary>
    protected override void Play(Sequence moment)
    {
        (_photo.Position, _photo.Rotation) = (new(Frame.MidX - 700, Frame.MidY + 260), -40);
        _sumi.Turn("Idle_Front");
        // The flight ends at .4 and the turn at .45, so the photograph is at rest before the
        // stamp, which is its child, comes down.
        moment.Insert(0, Tween.Move(_photo, new(Frame.MidX, Frame.MidY), 0.4f).Ease(Ease.OutCubic))
            .Insert(0, Tween.Rotate(_photo, -2, 0.45f).Ease(Ease.OutBack))
            .Insert(Hit - .26f, () => _sumi.Turn(Define.AnimAttack, "happy"))
            .Strike(Hit, _stamp).Insert(Hit, () => Celebrate(_photo)).Jolt(Hit, _photo)
            .Appear(Hit + .25f, _card, new(.7f), .2f)
            .Insert(Hit + .4f, () => _sumi.Turn("Cheer_Front", "happy"));
        // The ribbon exists only after SetText, and the scene also runs without it.
        if (_classText is not null)
            moment.Appear(Hit + .1f, _classText, new(.5f, 1));
    }
}
