/*
 * Draws first whether a relic turns the square into another kind. If so, that kind is left in
 * NextSquareEvent and announced, and the relic healing and the drive of a plain square are
 * skipped.
 */
using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>The plain squares. Walking gives drive, and some relics turn them into something else.</summary>
static class NormalSquares
{
    public static async Task Normal(SquareVisit at)
    {
        if (Changed(at) is var kind and not SquareKind.None)
        {
            at.NextSquareEvent = kind;
            await at.Show(new Heard(SeDefine.OccurPositiveEvents));
            await at.Show(new Message(Words.HiddenTreasureEventTitle,
                string.Format(Words.HiddenTreasure_ChangeNormalSquare, EventManager.GetSquareTitle(kind))));
            return;
        }
        await at.Show(new Heard(SeDefine.CharacterStopsOnSquare));
        await at.Wake(HiddenTreasureEvent.StopSquare_HPHealGainInNormal);
        float drive = at.Data.SugorokuWorldMaster.BaseTensionValue;
        int gain = (int)MathF.Ceiling(at.Random.Range(drive * Define.MinRateNormalExp, drive * Define.MaxRateNormalExp));
        float more = at.Data.ShareOf(HiddenTreasureEvent.StopSquare_TensionGainInNormal);
        // The bonus is only what relics add, rounded up with the gain and then parted from it: a
        // gain of 10 and a share of 0.25 give 13 - 10 = 3.
        await at.Event.ChangeTensionProcess(gain, needEffects: false, bonus: (int)MathF.Ceiling(gain * (1 + more)) - gain);
    }

    /// <summary>Each worn relic that changes squares does so with its own chance.</summary>
    static SquareKind Changed(SquareVisit at)
    {
        List<(SquareKind Kind, float Rate)> kinds = [.. from relic in Relics.All
                                                        where relic.Value.Becomes is not SquareKind.None
                                                        select (relic.Value.Becomes, at.Data.ShareOf(relic.Key))];
        // No change takes what the relics leave of 1, so shares of 0.1 and 0.2 keep the square
        // plain with 0.7.
        kinds.Add((SquareKind.None, 1 - kinds.Sum(change => change.Rate)));
        return at.Random.Draw(kinds, static change => change.Rate).Kind;
    }
}
