using Game.Tests.Definitions;
using Q8206;
using Q8206.Locker;
using Q8206.Network;

/// <summary>A running game without a window, on a save folder of its own.</summary>
public abstract class GameTest : StageTest
{
    protected string SaveFolder { get; } = Directory.CreateTempSubdirectory("brindlemoor-test").FullName;

    protected Director Director { get; }

    protected GameTest(IAssets? assets = null, OutsideServices? services = null) : base(assets)
    {
        DataStore.Open(SaveFolder);
        // Otherwise a purchase would still use the server of an earlier test, which may never answer.
        RestClient.ResetJWT(ServerConfig.InvokeUrlKind.Main);
        RestClient.ResetJWT(ServerConfig.InvokeUrlKind.Cooperation);
        Director = Director.Launch(services);
        // Few tests load pictures, but all of them name some. One that isn't there fails the first of them, not hundreds.
        Engine.Assets.Missing = static address => Assert.False(BakedNamesTests.Pictures.Add(address), $"There is no picture {address}.");
        // These scenes need all tables, which hardly any test loads.
        foreach (var name in (SceneName[])[SceneName.OfficeTop, SceneName.Locker, SceneName.Shop])
            Director.Scene.Scenes.Set(name, () => new PlainScene());
    }

    /// <summary>Prepares a company of one, whose lockers open with the list of stages.</summary>
    protected void PrepareTrip()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.World.SetWorldProgressList([new(1, 1)]);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 1, CareerCount = 1 }]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [1] });
        Director.Common.Init();
        Director.Common.SetStamina(Define.StaminaDefaultValue, false);
        Director.Time.Synchronise(1_700_000_000);
        Director.TempData.Add(TempKey.InduceCharacter, 0);
        Director.Scene.Scenes.Set(SceneName.Locker, static () => new LockerManager());
    }

    /// <summary>Does something while the disk cannot be written to.</summary>
    protected void WithoutDisk(Action act)
    {
        string away = $"{SaveFolder}-away";
        Directory.Move(SaveFolder, away);
        try
        {
            act();
        }
        finally
        {
            Directory.Move(away, SaveFolder);
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        DataStore.Close();
        Directory.Delete(SaveFolder, true);
    }
}
