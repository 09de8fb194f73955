namespace Q8206.World.Sugoroku.UI;

/// <summary>A small flag on a square where the team is stopped though its die leads farther: with the two bars of a pause.</summary>
sealed class StopSign : Node
{
    public StopSign()
    {
        Name = "Stop";
        SortOrder = Map.SugorokuMap.GuideOrder;
        Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("M6 48V4H44V32H11V48z", Palette.Blue, 3.5f, 3, 3);
            sketch.Piece("M18 11H23V25H18z", Palette.Card, 0, 0);
            sketch.Piece("M30 11H35V25H30z", Palette.Card, 0, 0);
        })
        { Size = new(48, 52), Pivot = new(8 / 48f, 48 / 52f), Position = new(14, 14) });
    }
}
