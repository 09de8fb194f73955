/*
 * Registers names with Director.Resource, loads them from the baked assets and plays them with
 * graphics that draw nothing. Each test registers what it needs, calls Load and only then fetches
 * the result by the same name.
 */
using Game.Tests.Definitions;

/// <summary>Figures and effects as they are baked, loaded by the names that the game puts together.</summary>
public class BakedFigureTests() : GameTest(new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
{
    void Load()
    {
        var loading = Director.Resource.StartLoadAll();
        // Loading needs frames to be stepped, and the short sleep leaves time for work on other
        // threads. The limit of 5000 rounds turns a load that hangs into a failed test.
        for (int i = 0; !loading.IsCompleted; i++)
        {
            Assert.True(i < 5000, "Loading never ends.");
            Step();
            Thread.Sleep(1);
        }
    }

    [Fact]
    public void Staff_and_units_play_what_they_are_asked_to()
    {
        // Registering and fetching must use the same formatted name, so it is built once.
        string desk = string.Format(Define.AnimeName(OfficeAnimation.Working), 2, 1);
        Director.Resource.RegisterListOfficePerson("OfficePerson007", desk);
        Director.Resource.RegisterListWorldPerson(Define.SugorokuSkeletonName_Kakaricho);
        Load();

        var figure = new SkeletonBase();
        Assert.True(figure.SetResource(Director.Resource.GetOfficePerson("OfficePerson007", desk)));
        figure.SetAnimeLoop("animation");
        // SetResource returns true again because this look differs from the one before.
        Assert.True(figure.SetResource(Director.Resource.GetWorldPerson(Define.SugorokuSkeletonName_Kakaricho)));
        foreach (string name in new[] { Define.AnimRun, Define.AnimRunBack, Define.AnimRunFront })
            figure.SetAnimeLoop(name);
        Assert.InRange(figure.SkeletonAnimation.ShownSize.Y, .7f, 1.2f);
        Assert.NotNull(figure.SkeletonAnimation.Data!.Texture);
    }

    [Fact]
    public void Effects_of_skills_have_pictures_for_each_phase()
    {
        Director.Resource.RegisterListBattleSkillSpriteAnimationClip("BattleEffect0006");
        Load();
        var clips = Director.Resource.GetBattleSkillSpriteAnimationClip("BattleEffect0006")!;
        Assert.All(Enum.GetValues<SkillEffectState>(), phase => Assert.NotNull(clips.At(phase, 0)));
    }
}
