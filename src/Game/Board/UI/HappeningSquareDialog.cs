/*
 * Rolls a reel of squares behind a framed window until it rests on one that the caller has already
 * picked. Roll builds a new reel from the given squares, tells it the winner, opens the dialog,
 * and waits for the rolling and a short pause after it. It does not close the dialog, which stays
 * for the caller to do.
 */
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

/// <summary>A reel of squares, one of which comes as a surprise.</summary>
public sealed class HappeningSquareDialog : SugorokuDialogBase
{
    /// <summary>
    /// A cell is 136 high, so this leaves a gap of 12 between neighbours.
    /// </summary>
    const float Pitch = 148;

    readonly Node _frame, _window;

    public HappeningSquareDialog()
    {
        _frame = Add(new Node { Name = "Frame", Size = new(472, 420), Pivot = new(0.5f), Anchor = new(0.5f), Y = -144 });
        _frame.Add(new Drawn(static (sketch, box) =>
        {
            sketch.Piece("B0 0 472 420 30", Palette.Yellow, 6, 8, 10);
            sketch.Piece("B28 28 416 364 14", Palette.Char, 5, 0);
        })).Fill();
        _window = _frame.Add(new Node { Bounds = new(32, 32, 440, 388) });
        // Added after the window, so that the two pointers lie over the passing cells. Their tips
        // are at 210, half the frame's height of 420.
        _frame.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("M-18 176L42 210L-18 244z", Palette.Red, 5, 6);
            sketch.Piece("M490 176L430 210L490 244z", Palette.Red, 5, 6);
        }));
        _frame.Add(new TitleTape(236, -2, ScriptLocalization.Sugoroku.Square_Happening_Title, Palette.Plum, -1, 38, 300, 340));
    }

    protected override void Pose(float shown, float place) => Settle(_frame, shown, place, 0.7f);

    /// <summary>Opens it and rolls, until the player has seen where it stopped.</summary>
    public async Task Roll(IReadOnlyList<MasterSquareData> squares, int won)
    {
        _window.DestroyChildren();
        var scroll = _window.Add(new MoveReelScroll(0, Pitch, squares.Count, i => new Cell(squares[i])) { Size = _window.Size });
        // The winner, a place in the list of squares, is set before the dialog opens, so the reel
        // is ready when it comes into view.
        scroll.Init(won);
        await Open();
        await scroll.StartRolling();
        await this.PauseScaled(MoveReelScroll.RollEndInterval);
    }

    /// <summary>A square with its name.</summary>
    sealed class Cell : Drawn
    {
        public Cell(MasterSquareData square) : base(static (sketch, box) => sketch.Piece(box, 12, 1, Palette.Card, 4, 5))
        {
            Size = new(392, 136);
            Pivot = new(0.5f);
            Add(new Image { Picture = Director.I.Resource.GetSquare(square.Icon), Bounds = new(22, 18, 122, 118) });
            this.Write(EventManager.GetSquareTitle(square.Kind), new SKRect(140, 18, 380, 118), new(44, FontWeight.Black) { Wraps = false });
        }
    }
}
