using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.OfficeTop;

/// <summary>Announces that the company has reached another rank. Everything appears in its turn, the way on at last.</summary>
public sealed class CompanyRankUp : Node
{
    const float Part = 0.1f, Person = 0.95f;

    readonly Node _medal, _ribbon, _values;
    readonly Label _rank;
    readonly Change _rankText, _staminaText;
    readonly CommonButton _nextButton;

    public CompanyRankUp()
    {
        Fill();
        IsActive = false;
        Add(new Veil(.66f));
        var middle = Add(new Node { Size = Canvas.Least, Pivot = new(0.5f), Anchor = new(0.5f) });
        middle.Add(new Rays(900, Palette.Yellow.WithAlpha(70), 16) { Position = new(320, 430) });
        _medal = middle.Add(new Node { Pivot = new(0.5f), Bounds = new(130, 230, 510, 730) });
        _medal.Add(new Drawn(DrawMedal)).Fill();
        _medal.Write(ScriptLocalization.Office.CompanyRankUp_Company, new SKRect(90, 98, 290, 146),
            Lettering.Word with { Size = 27, Colour = Palette.Green });
        _rank = _medal.Write("", new SKRect(70, 120, 310, 290), Lettering.Number with { Size = 138, Align = Align.Centre });
        _ribbon = middle.Add(new Ribbon(ScreenWord.Result.RankUp, Palette.Green) { Pivot = new(0.5f), Bounds = new(50, 176, 590, 262) });
        _values = middle.Add(new Panel(PanelKind.Ticket, Palette.Card) { Pivot = new(0.5f), Bounds = new(108, 726, 532, 870) });
        _rankText = new(_values, "rank", ScreenWord.Shell.Rank, 42);
        _staminaText = new(_values, "stamina", ScriptLocalization.Office.CompanyRankUp_Stamina, 102);
        middle.Add(new ScreenFigure("Person", $"WorldPerson{Define.SectionChiefCharacterId:000}", "Cheer_Front")
        {
            Position = new(92, 1110), Scale = new(Person),
        });
        middle.Add(new ScreenFigure("Other", "WorldOther001") { Position = new(548, 1110), Scale = new(Person) });
        middle.Add(new PaperRain(30));
        _nextButton = middle.Add(new StampButton(ScriptLocalization.Office.CompanyRankUp_Next) { Name = "Next", Bounds = new(180, 918, 460, 1012) });
    }

    static void DrawMedal(Sketch sketch, SKRect box)
    {
        sketch.Piece("M106 290L66 460L132 434L162 486L190 330L218 486L248 434L314 460L274 290z", Palette.Red, 6, 7, 6);
        sketch.Piece("X190 190 178 152 18", Palette.Yellow, 7, 9, 10);
        sketch.Fill("O190 190 126", Palette.Card);
        sketch.Stroke("O190 190 112", Palette.PaperShade, 5, 4, 14);
    }

    /// <summary>Shows one rank and ends when the player goes on; the banner then closes.</summary>
    public async Task Announce(int rank)
    {
        _rank.Text = rank.ToString();
        _rankText.Set(rank - 1, rank);
        _staminaText.Set(Define.GetMaxStamina(rank - 1), Define.GetMaxStamina(rank));
        foreach (var later in (ReadOnlySpan<Node>)[_ribbon, _values, _nextButton])
            later.IsActive = false;
        IsActive = true;
        Director.I.Sound.PlaySe(SeDefine.CombineEquipment);
        _medal.Scale = default;
        await this.End(Tween.Scale(_medal, 1, 0.45f).Ease(Ease.OutBack).Unscaled());
        Tween.PunchScale(_rank, new(0.3f), 0.2f, 5).Unscaled();
        await Appear(_ribbon, 2 * Part);
        await Appear(_values, 4 * Part);
        var isRead = TaskExtension.CallbackAwait(_nextButton.SetClick).WaitAsync(Gone);
        await Appear(_nextButton, 0);
        await isRead;
        IsActive = false;
    }

    Task Appear(Node node, float pause)
    {
        node.IsActive = true;
        node.Scale = new(0.6f);
        Tween.Scale(node, 1, 0.22f).Ease(Ease.OutBack).Unscaled();
        return this.Pause(Part + pause);
    }

    /// <summary>A value before and after.</summary>
    sealed class Change
    {
        readonly Label _before, _after;

        public Change(Node card, string icon, string name, float y)
        {
            card.Icon(icon, 28, y - 23, 46);
            card.Write(name, new SKRect(86, y - 22, 214, y + 22), new(26) { Wraps = false });
            _before = card.Write("", new SKRect(200, y - 22, 282, y + 22),
                Lettering.Number with { Size = 32, Align = Align.Right, Colour = Palette.Stone });
            card.Add(new Drawn(static (sketch, _) => sketch.Fill("M0 0L22 12L0 24z", Palette.Green)) { Bounds = new(300, y - 12, 322, y + 12) });
            _after = card.Write("", new SKRect(320, y - 25, 388, y + 25),
                Lettering.Number with { Size = 40, Align = Align.Right, Colour = Palette.Red });
        }

        public void Set(int before, int after) => (_before.Text, _after.Text) = (before.ToString(), after.ToString());
    }
}
