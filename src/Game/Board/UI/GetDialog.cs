/*
 * Shows one gain of the team on a panel that is built anew for each call, and waits for a tap.
 * Show has Init fill the panel from the Got and its picture, opens the dialog, plays a sound and
 * then waits on the front cover button handed in at construction. A hidden treasure gets a larger
 * picture, sparkles and other colours than the remaining kinds. Show leaves the dialog open, so
 * its caller has to close it.
 */
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

using Words = ScriptLocalization.Sugoroku;

/// <summary>What the team has just got, in the light that it deserves. A tap anywhere closes it.</summary>
public sealed class GetDialog : SugorokuDialogBase
{
    const int MaxRarityNum = 5;
    const float Wide = 440, Tall = 502, Middle = 206, DetailTall = 92;

    /// <summary>Where sparkles stand around a relic, and how large they are.</summary>
    static readonly (float X, float Y, float Size)[] Sparkles = [(76, 120, 24), (370, 98, 18), (386, 270, 26), (64, 290, 16), (126, 68, 13)];

    readonly FrontCoverButton _frontCoverButton;
    readonly Node _panel;

    public GetDialog(FrontCoverButton frontCoverButton)
    {
        IsCover = true;
        _frontCoverButton = frontCoverButton;
        _panel = Add(new Node { Name = "Panel", Size = new(Wide, Tall), Pivot = new(0.5f), Anchor = new(0.5f), Y = -73 });
    }

    protected override void Pose(float shown, float place) => Settle(_panel, shown, place, 0.6f, -4);

    /// <summary>Opens it, and ends when the player has seen it. It is still open then.</summary>
    public async Task Show(Got got, Picture? icon)
    {
        // The panel is filled before it opens, so nothing of the last gain is seen. The cover
        // button appears only after the opening, so an earlier tap does not end the wait.
        Init(got, icon);
        await Open();
        Director.I.Sound.PlaySe(got.Kind is ItemGetKind.HiddenTreasure ? SeDefine.AcquiredRareItem : SeDefine.SlotRewardAreDetermined);
        await this.Await(_frontCoverButton.Show);
        // The text dialogs are given this same button, so it has to be put away before one of them
        // uses it.
        _frontCoverButton.Hide();
    }

    void Init(Got got, Picture? icon)
    {
        bool isRelic = got.Kind is ItemGetKind.HiddenTreasure;
        float size = isRelic ? 182 : 140;
        // With a detail text the panel is 502 + 92 = 594 high, and the text takes 448 to 540;
        // without one that strip is left out.
        float tall = got.Detail == "" ? Tall : Tall + DetailTall;
        _panel.Size = new(Wide, tall);
        _panel.DestroyChildren();
        _panel.Add(new Drawn((sketch, box) => sketch.Piece(box, 24, 1, isRelic ? Palette.Yellow : Palette.Mint, 5, 0, 12))).Fill();
        var light = _panel.Add(new Mask(static (sketch, box) => sketch.Box(box, 20, SKColors.White)));
        light.Fill(3);
        // Fill(3) sets the mask in by 3, so 3 comes off both coordinates to keep the rays centred
        // behind the picture.
        light.Add(new Rays(360, Palette.Card.WithAlpha(110)) { Position = new(Wide / 2 - 3, Middle - 3) });
        _panel.Add(new Drawn((sketch, _) => sketch.Fill($"O{Wide / 2} {Middle} {size * .72f}", Palette.Card)));
        _panel.Add(new Image { Picture = icon, Bounds = SKRect.Create((Wide - size) / 2, Middle - size / 2, size, size) });
        if (isRelic)
            foreach (var (i, (x, y, radius)) in Sparkles.Index())
                _panel.Add(new Sparkle(x, y, radius, i));
        if (isRelic && got.IsNew)
            _panel.Add(new TitleTape(358, 170, ScreenWord.Board.New, Palette.Red, 10, 28, 100));
        if (got.Number > 1)
            _panel.Write(string.Format(ScriptLocalization.Common.List_MultiplicationValue, got.Number), new SKRect(258, 246, 358, 298),
                Lettering.Number with { Size = 42, Align = Align.Centre, Outline = Palette.Card, OutlineWidth = 6 });
        // The pill with the worth takes 410 to 450, so signs and name move up by 36 to make room:
        // the name then stands at 354 to 414 instead of 390 to 450.
        float up = got.Worth > 0 ? 36 : 0;
        int signs = Math.Min(got.Rarity, MaxRarityNum);
        // Signs stand 46 apart around the middle, 220: three have their centres at 174, 220 and
        // 266, two at 197 and 243. A rarity of 0 gives none, and one above 5 gives five.
        for (int i = 0; i < signs; i++)
            AddSign(Wide / 2 + (i - (signs - 1) / 2f) * 46, 362 - up, isRelic);
        _panel.Write(got.Name, new SKRect(18, 390 - up, Wide - 18, 450 - up), Lettering.Heading with { Size = 38, Wraps = false });
        _panel.Write(got.Detail, new SKRect(20, 448, Wide - 20, 448 + DetailTall),
            new(23) { Align = Align.Centre, VAlign = VAlign.Middle, LineHeight = 1.25f });
        if (got.Worth > 0)
            _panel.Add(new Pill(isRelic ? "funds" : "gold", $"{got.Worth:N0}") { Bounds = new((Wide - 140) / 2, 410, (Wide + 140) / 2, 450) });
        _panel.Add(new TitleTape(Wide / 2, 4, TitleOf(got.Kind), isRelic ? Palette.Plum : Palette.Green, size: 34, minWidth: 300, room: 400));
        _panel.Add(new NextArrow(Wide / 2, tall - 14));
    }

    void AddSign(float x, float y, bool isRelic)
    {
        if (isRelic)
            _panel.Add(new Drawn((sketch, _) => sketch.Piece($"X{x} {y} 21 21 3", Palette.Red, 4, 4)));
        else
            _panel.Icon(Rarity.Sign, x - 22, y - 22, 44);
    }

    static string TitleOf(ItemGetKind kind) => kind switch
    {
        ItemGetKind.HiddenTreasure => Words.GetHiddenTreasure,
        ItemGetKind.TreasureCommon => string.Format(Words.GetItem_2, Words.Kind_Treasure),
        ItemGetKind.Buff => string.Format(Words.GetItem_2, Words.Kind_Buff),
        ItemGetKind.NPC => string.Format(Words.GetItem_2, Words.Kind_NPC),
        _ => string.Format(Words.GetItem_2, Words.Kind_InventoryItem),
    };
}
