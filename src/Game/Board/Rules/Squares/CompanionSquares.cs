namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>Somebody appears beside the team and walks along while his buff lasts.</summary>
public sealed record FollowerJoins(BuffType Who) : Cue;

/// <summary>What magic changes.</summary>
public enum MagicKind { HP, Gold, Tension }

/// <summary>Who walks along does magic: good or bad, as is his way.</summary>
public sealed record FollowerCasts(BuffType Who) : Cue;

/// <summary>His time is over.</summary>
public sealed record FollowerLeaves(BuffType Who) : Cue;

/// <summary>The ring of a wet cup lights up, until there is nothing but light.</summary>
public sealed record RingLightsUp : Cue;

/// <summary>A companion has climbed out of it.</summary>
/// <param name="Look">The companion's figure.</param>
public sealed record CompanionComes(string Look) : Cue;

/// <summary>Squares on which somebody joins the team.</summary>
static class CompanionSquares
{
    public static Task Fairy(SquareVisit at) => Follow(at, BuffType.Fairy, Define.BuffDurationTurn_Base, Words.SummonAppear_Fairy);
    public static Task Devil(SquareVisit at) => Follow(at, BuffType.Devil, Define.BuffDurationTurn_Devil, Words.SummonAppear_Devil);

    /// <summary>If he walks along already, nothing happens: he does not stay longer either.</summary>
    static async Task Follow(SquareVisit at, BuffType who, int turns, string body)
    {
        if (at.Data.HasBuff(who))
        {
            await at.Tell(Words.NothingSpecialHappened);
            return;
        }
        // Only now, since his buff is shown on the screen as soon as it is added.
        await at.Show(new FollowerJoins(who));
        at.Data.AddBuff([new() { Id = (int)who, Remaining = turns }]);
        await at.Tell(body);
    }

    public static async Task MagicCircle(SquareVisit at)
    {
        if (at.Data.CompanionList.Count >= Define.MaxCompanionCount)
        {
            await at.Tell(Words.NothingSpecialHappened);
            return;
        }
        await at.Tell(Words.Square_MagicCircle_Body);
        var kinds = at.Data.Tables.CompanionMaster.Values.ToList();
        var master = kinds[at.Random.Range(0, kinds.Count)];
        await at.Show(new RingLightsUp());
        at.Data.AddCompanion(master.Id); // not before, or his stamp at the edge would tell who comes
        await at.Show(new CompanionComes(master.AnimeName));
        string name = Localization.GetText(LocalizeSheet.CompanionName, master.Id) ?? "";
        await at.Show(new Got(ItemGetKind.NPC, string.Format(Words.Companion_Add_Body_1, name), master.WorldIconName));
    }
}
