/*
 * Draws a slot machine and plays one draw on it. The constructor stacks the layers: body, lamps,
 * reels, then the shadows and marks that must lie over the reels, and last the ticket behind a
 * mask. Play takes the prize as an index into Icons, sets the reels, opens the dialog, and runs
 * lever, reels and ticket in turn. Meanwhile OnUpdate flips _lit, which the drawing of the lamps
 * reads.
 */
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

/// <summary>The machine of the prize draw: its lever goes down, and three reels stop one after the other on the prize.</summary>
public sealed class CasinoSlotDialog : SugorokuDialogBase
{
    /// <summary>The first four stand for the prizes; the others are there for the thrill.</summary>
    static readonly string[] Icons =
        ["ui/icon/sq-attack-up", "ui/icon/drive", "ui/icon/gold", "ui/large/item-56", "ui/icon/crown", "ui/icon/hp", "ui/icon/bell"];

    const int Reels = 3;
    const float LeverTime = 0.6f, Blink = 0.8f, TicketTime = 0.35f, Pitch = 106;

    readonly Node _machine, _lever, _ticket;
    readonly Drawn _lights;
    readonly MoveReelScroll[] _scroll;
    /// <summary>
    /// 0 or 1: whether the even or the odd lamps have the colour of the card.
    /// </summary>
    int _lit;

    public CasinoSlotDialog()
    {
        _machine = Add(new Node { Name = "Machine", Size = Canvas.Least, Pivot = new(0.5f), Anchor = new(0.5f) });
        _machine.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("M556 520h30V486h-30z", Palette.Steel, 5, 5);
            sketch.Piece("B540 494 54 64 8", Palette.Char, 5);
        }));
        // Drawn upwards from its foot, which is its origin, so that scaling it turns it about the
        // foot.
        _lever = _machine.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("B-9 -164 18 164 6", Palette.Steel, 5, 5);
            sketch.Piece("O0 -182 32", Palette.Red, 5, 7);
        }));
        _lever.Position = new(574, 498);
        _machine.Add(new Drawn(static (sketch, _) => DrawBody(sketch)));
        _machine.Write(ScriptLocalization.Sugoroku.Square_Casino_Title, 308, 222, Lettering.Word with { Size = 46 });
        _lights = _machine.Add(new Drawn((sketch, _) =>
        {
            for (int i = 0; i < 13; i++)
                sketch.Fill($"O{104 + i * 34} 312 9", i % 2 == _lit ? Palette.Card : Palette.Yellow);
        }));
        // The places fit the windows in DrawBody and the shadows in DrawFront, which repeat the
        // step of 130; they have to change together.
        _scroll = [.. Enumerable.Range(0, Reels).Select(i =>
            _machine.Add(new MoveReelScroll(i, Pitch, Icons.Length, static symbol => new Image(Icons[symbol]) { Size = new(92), Pivot = new(0.5f) })
            {
                Bounds = SKRect.Create(122 + i * 130, 396, 112, 178),
            }))];
        _machine.Add(new Drawn(static (sketch, _) => DrawFront(sketch)));
        // The mask cuts off what is outside of the mouth, 254 wide and 110 high, so the ticket can
        // wait unseen above it.
        var mouth = _machine.Add(new Mask { Bounds = new(181, 645, 435, 755) });
        _ticket = mouth.Add(new Panel(PanelKind.Ticket, drop: 4) { Size = new(224, 88), Pivot = new(0.5f), Rotation = -4 });
        _ticket.Write(ScreenWord.Board.Winner, new SKRect(0, 0, 224, 86), Lettering.Word with { Size = 36 });
    }

    static void DrawBody(Sketch sketch)
    {
        sketch.Piece("M124 252C150 160 466 160 492 252z", Palette.Yellow, 6, 7);
        sketch.Piece("B70 250 476 560 40", Palette.Red, 6, 9, 12);
        sketch.Piece("B98 372 420 226 18", Palette.Yellow, 5, 6);
        for (int i = 0; i < Reels; i++)
            sketch.Piece($"B{118 + i * 130} 392 120 186 10", Palette.Card, 5, 0);
        sketch.Piece("B176 640 264 120 14", Palette.Char, 5, 0);
    }

    /// <summary>The reels are round, and marks show which row counts.</summary>
    static void DrawFront(Sketch sketch)
    {
        for (int i = 0; i < Reels; i++)
            foreach (float y in (ReadOnlySpan<float>)[395, 556])
                sketch.Box(SKRect.Create(121 + i * 130, y, 114, 20), 0, Palette.Ink.WithAlpha(50));
        // Their tips are at 485, the middle of the reels: 396 + 178 / 2.
        sketch.Piece("M92 460L122 485L92 510z", Palette.Green, 4, 0);
        sketch.Piece("M524 460L494 485L524 510z", Palette.Green, 4, 0);
    }

    protected override void Pose(float shown, float place)
    {
        // Fully visible after a third of the way, while it still rises from 60 below.
        _machine.Opacity = Math.Min(1, shown * 3);
        _machine.Y = (1 - place) * 60;
    }

    protected override void OnUpdate()
    {
        // The lamps are drawn again only when the half of the blink changes, every 0.4 seconds,
        // and not in each frame.
        if (_lit == (int)(Animator.Phase(Blink) * 2))
            return;
        _lit = 1 - _lit;
        _lights.Redraw();
    }

    /// <summary>Ends when the player has seen the prize on all reels.</summary>
    public async Task Play(int prize)
    {
        // Reels and ticket are put back before the dialog opens, or the end of the last draw would
        // be seen. At -70 the ticket, 88 high, ends above the mouth.
        foreach (var reel in _scroll)
            reel.Init(prize);
        _ticket.Position = new(127, -70);
        await Open();
        Director.I.Sound.PlaySe(SeDefine.LowerSlotLever);
        // At -0.5 the lever points down at half its length: the knob goes from 182 above the foot
        // to 91 below. Nobody awaits this; the pause after it covers both halves.
        Tween.Sequence(_lever).Append(Tween.Scale(_lever, new Vector2(1, -0.5f), LeverTime / 2).Ease(Ease.InQuad))
            .Append(Tween.Scale(_lever, 1, LeverTime / 2).Ease(Ease.OutBack));
        await this.PauseScaled(LeverTime);
        // All reels get the same call at once, and differ only by the index from the constructor.
        // This waits for the last one.
        await Task.WhenAll(Array.ConvertAll(_scroll, static reel => reel.StartRolling()));
        Director.I.Sound.PlaySe(SeDefine.OccurPositiveEvents);
        Tween.MoveY(_ticket, 55, TicketTime).Ease(Ease.OutBack);
        // Leaves time to see the ticket come out. The dialog stays open; closing it is up to the
        // caller.
        await this.PauseScaled(MoveReelScroll.RollEndInterval);
    }
}
