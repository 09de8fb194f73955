using Game.Tests.Definitions;

/// <summary>For tests that play whole scenes by touch, with the game's own assets.</summary>
public abstract class SceneTest : GameTest
{
    protected SceneTest() : base(new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
    {
        Director.Sound.TellsMissing = true;
        Director.Sound.LoadCommonSound().Forget(); // as the title does
    }

    /// <summary>Lets the game run until a condition is met, and answers with the number of frames.</summary>
    protected int Until(Func<bool> condition, string what = "It")
    {
        for (int frames = 0; ; frames++)
        {
            if (condition())
                return frames;
            Assert.True(frames < 6000, $"{what} never happens.");
            Step();
        }
    }

    /// <summary>The game's clock stands still until what is being loaded has come, as in a script that is played.</summary>
    protected override void Step(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            while (Engine.Receive())
                Thread.Sleep(1);
            base.Step();
        }
    }

    protected static T[] All<T>() where T : Node
    {
        List<T> found = [];
        Collect(Engine.Current.Canvas);
        return [.. found];

        void Collect(Node node)
        {
            if (!node.IsActive)
                return;
            if (node is T wanted)
                found.Add(wanted);
            foreach (var child in node.Children)
                Collect(child);
        }
    }

    protected static Node Named(string name) => All<Node>().First(node => node.Name == name);

    protected void Tap(Node node)
    {
        Tap(node.WorldPosition);
        Step(20);
    }

    protected void Escape() => Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
}
