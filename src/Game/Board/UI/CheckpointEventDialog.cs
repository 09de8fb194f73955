/*
 * Shows a panel with three columns: a die, a high or low mark and a second die. It slides in from
 * above by Pose. Show can be called again as more of the duel is known: it sets all three columns,
 * hides those still null and lets Appear pop up those that were hidden before. The disc in the
 * middle is drawn from _isHigh, so it has to be redrawn after that changes.
 */
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

using Words = ScriptLocalization.Sugoroku;

/// <summary>The score board of a duel at a gate: the keeper's die, the bet, the team's die, each as soon as it is known.</summary>
public sealed class CheckpointEventDialog : SugorokuDialogBase
{
    /// <summary>
    /// Hidden is -336, where the panel's lower edge is still 112 above the screen's.
    /// </summary>
    const float Wide = 568, Tall = 224, Top = 92, Apart = 188, Hidden = -Tall - Top - 20;

    readonly Node _panel;
    readonly Image _enemyDice, _playerDice;
    readonly Node _highLow;
    readonly Label _highLowText;
    bool _isHigh;

    public CheckpointEventDialog()
    {
        _panel = Add(new Node { Name = "Panel", Size = new(Wide, Tall), Pivot = new(0.5f, 0), Anchor = new(0.5f, 0), Y = Top });
        _panel.Add(new Drawn(DrawBoard)).Fill();
        string[] heads = [Words.Square_CheckPoint_EnemyDiceNum, ScreenWord.Board.Bet, Words.Square_CheckPoint_PlayerDiceNum];
        for (int i = 0; i < heads.Length; i++)
            _panel.Write(heads[i], PlaceOf(i), 30, Lettering.Word with { Colour = Palette.Card });
        (_enemyDice, _playerDice) = (AddDie(0), AddDie(2));
        _highLow = _panel.Add(new Drawn((sketch, box) => sketch.Piece($"O{box.MidX} {box.MidY} 62", _isHigh ? Palette.Yellow : Palette.Sky, 5, 6))
        {
            Size = new(124), Pivot = new(0.5f), Position = new(PlaceOf(1), 122),
        });
        _highLowText = _highLow.Write("", new SKRect(0, 0, 124, 122), Lettering.Word with { Size = 58 });
    }

    /// <summary>
    /// The middle of a column: 96, 284 and 472 for 0, 1 and 2.
    /// </summary>
    static float PlaceOf(int column) => Wide / 2 + (column - 1) * Apart;

    Image AddDie(int column) => _panel.Add(new Image { Size = new(148), Pivot = new(0.5f), Position = new(PlaceOf(column), 122) });

    static void DrawBoard(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 20, 1, Palette.Char, 5, 0, 8);
        // The frames reach from 56 to 188, so their middle is 122, where dice and disc are placed.
        for (int i = 0; i < 3; i++)
            sketch.Stroke($"B{PlaceOf(i) - 66} 56 132 132 22", Palette.Stone, 4, 12, 12);
    }

    protected override void Pose(float shown, float place)
    {
        _panel.Opacity = Math.Min(1, shown * 3);
        _panel.Y = Hidden + (Top - Hidden) * place;
    }

    /// <summary>What is known by now. Whatever is new pops up.</summary>
    public void Show(DuelStands duel)
    {
        Show(_enemyDice, true, $"ui/icon/die-{duel.Keeper}");
        // Without an own number the face 1 only fills the picture, which stays hidden.
        Show(_playerDice, duel.Own is not null, $"ui/icon/die-{duel.Own ?? 1}");
        // While the bet is unknown the old value stays; the disc is hidden then.
        _isHigh = duel.IsHigh ?? _isHigh;
        _highLowText.Text = _isHigh ? ScreenWord.Board.HighMark : ScreenWord.Board.LowMark;
        ((Drawn)_highLow).Redraw();
        Appear(_highLow, duel.IsHigh is not null);
    }

    static void Show(Image die, bool isKnown, string face)
    {
        die.Show(face);
        Appear(die, isKnown);
    }

    static void Appear(Node thing, bool isKnown)
    {
        // Has to be asked before IsActive is overwritten. What was already there does not pop
        // again when Show is called with more.
        bool isNew = isKnown && !thing.IsActive;
        thing.IsActive = isKnown;
        // IsShown is read after the change, as it can still be false when the thing itself is
        // active; then there is no pop.
        if (!isNew || !thing.IsShown)
            return;
        thing.Scale = default;
        Tween.Scale(thing, 1, 0.25f).Ease(Ease.OutBack);
    }
}
