/*
 * Tells stories through board.Talk, with lines, a darkened background and a close at the end, and
 * puts bosses on the map in between.
 */
namespace Q8206.World.Sugoroku;

/// <summary>How stories are told over the board.</summary>
static class StoryScenes
{
    const float Curtain = 1;

    public static void Register(BoardPresenter board)
    {
        // The lines are read as a list of conversations, of which only the first is told.
        board.Shows<Talk>(talk => board.Talk.Talk(SpokenLine.Conversations(LocalizeSheet.StoryScenario, talk.Lines)[0]));
        board.Shows<Darkness>(darkness => board.Talk.FadeBackground(darkness.Falls, Curtain));
        board.Shows<BossesAppear>(bosses =>
        {
            foreach (var pos in bosses.Places)
                board.Map.SetTile_TargetSugorokuObject(pos);
        });
        board.Shows<TalkEnds>(_ => board.Talk.Close());
    }
}
