/*
 * Draws a ground line and, centred on it, a shadow and a running figure for each employee and
 * companion of the run, all in the constructor.
 */
using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>The team runs home across the receipt, 512 wide, and with it whoever has joined on the way.</summary>
sealed class TeamRow : Node
{
    const float Person = 0.54f, Companion = 54, Apart = 96, Room = 480, Line = 116;

    public TeamRow(DataBase run)
    {
        Size = new(512, 120);
        Add(new Drawn(new(0, Line - 2, 512, Line + 2), static (sketch, box) => sketch.Stroke($"M0 2H{box.Right}", Palette.PaperShade, 4, 12, 10)));
        // Employees come first, so that an index below CharaList.Count tells them from companions
        // when the figures are made.
        string[] team = [.. run.CharaList.Values.Select(static member => member.ProfileMaster.AnimeName),
            .. run.CompanionList.Values.Select(static companion => companion.Master.AnimeName)];
        // Up to five stand 96 apart; six share the 480 and stand 80 apart.
        float apart = MathF.Min(Apart, Room / team.Length);
        for (int i = 0; i < team.Length; i++)
        {
            // Centred on 256: three stand at 160, 256 and 352.
            float x = 256 + (i - (team.Length - 1) / 2f) * apart;
            Add(new Drawn(static (sketch, box) => sketch.Fill($"O{box.MidX} {box.MidY} 28 6", Palette.PaperShade))
            {
                Bounds = new(x - 30, Line - 8, x + 30, Line + 4),
            });
            Add(new ScreenFigure(team[i], Define.AnimRun)
            {
                Position = new(x, Line - 2), Scale = new(Person), Room = i < run.CharaList.Count ? null : new(Companion),
            });
        }
    }
}
