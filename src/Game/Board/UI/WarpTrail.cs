namespace Q8206.World.Sugoroku.UI;

/// <summary>Dots on the ground that run from a warp towards its exit, as far as one can see.</summary>
sealed class WarpTrail : Node
{
    const int Dots = 24;
    const float Apart = 44, Seconds = 1.25f;

    public WarpTrail()
    {
        Name = "Trail";
        SortOrder = Map.SugorokuMap.SpotOrder;
        for (int i = 0; i < Dots; i++)
            Add(new Drawn(static (sketch, _) => sketch.Piece("O12 12 8.5", Palette.Blue, 3.5f, 0)) { Size = new(24), Pivot = new(0.5f) });
    }

    /// <param name="way">To the exit, in units of pictures.</param>
    public void LeadTo(Vector2 way)
    {
        float length = way.Length();
        for (int i = 0; i < Dots; i++)
        {
            Children[i].Position = way / length * Apart * (i + 1);
            Children[i].IsActive = Apart * (i + 2) < length;
        }
    }

    protected override void OnUpdate()
    {
        float beat = Animator.Phase(Seconds, isScaled: true) * MathF.Tau;
        for (int i = 0; i < Dots; i++)
            Children[i].Scale = new(0.8f + 0.3f * MathF.Max(0, MathF.Sin(beat - i * 0.7f)));
    }
}
