using Q8206.Title;

namespace Game.Tests.Title;

/// <summary>All that breaks leads to the title. Nothing would lead on from there if it breaks itself.</summary>
public sealed class BrokenTitleTests : ShellTest
{
    [Fact]
    public void The_player_is_told_and_can_try_again_or_quit()
    {
        TakeThread();
        Assets.Files["Assets/AssetBundle/Master/Enemy/Enemy.json"] = """{"target":[null]}""";
        var errors = KeepErrors();
        Director.Scene.Begin(SceneName.Title);
        var message = Told(out var title);
        Assert.Single(errors);
        Click(message.RightButton);
        message = Told(out var next);
        Assert.NotSame(title, next);
        Click(message.LeftButton);
        Assert.True(Engine.IsClosed);
    }

    /// <summary>Until a deletion is over, the title takes no touches.</summary>
    [Fact]
    public void Who_waits_for_a_deletion_is_told_when_the_waiting_breaks_off()
    {
        TakeThread();
        KeepErrors();
        DataStore.User.SetDeleteData(true);
        Director.Dialog.DialogRoot.Destroy(); // so that the game cannot say what he is waiting for
        Director.Scene.Begin(SceneName.Title);
        Assert.True(Told(out _).LeftButton.IsActive);
    }

    CommonManagerDialog Told(out TitleManager title)
    {
        for (int frame = 0; frame < 300 && !Director.Dialog.HasDialogs; frame++)
        {
            Load();
            Step();
        }
        Step(40);
        title = Engine.Canvas.Find<TitleManager>()!;
        return Engine.Canvas.Find<CommonManagerDialog>()!;
    }
}
