namespace Q8206.World.Sugoroku;

/// <summary>The team gets slim and vanishes.</summary>
public sealed record WarpBegins : Cue;

/// <summary>The vanished team glides to another square.</summary>
public sealed record TeamGlides(GridPoint Target) : Cue;

/// <summary>The team is back in its full width.</summary>
public sealed record WarpEnds : Cue;

static class WarpSquares
{
    public static async Task Warp(SquareVisit at)
    {
        await at.Show(new WarpBegins());
        bool isExist = await at.Event.Progress.WarpMovement();
        await at.Show(new WarpEnds());
        await at.Tell(isExist ? ScriptLocalization.Sugoroku.Square_Warp_Body_2 : ScriptLocalization.Sugoroku.Square_Warp_Body_3);
    }
}
