namespace Gallery;

/// <summary>
/// One control, dialog or screen by itself, with sample data. Write a class, build it in the constructor, and the gallery finds it.
/// </summary>
abstract class Page : Node
{
    protected Page() => Fill();

    /// <summary>How many pictures show its motion, and how many frames lie between them.</summary>
    public virtual (int Pictures, int Frames) Motion => (1, 1);

    /// <summary>Runs before each of its pictures, to press something in time.</summary>
    public virtual void Before(int picture) { }

    /// <summary>Sample text that the game has no term for; English stands in for the languages without one.</summary>
    protected static string Say(string japanese, string english) => Program.Language == Language.Japanese ? japanese : english;

    /// <summary>Lets everything load that was asked for, and come to rest.</summary>
    protected static void Settle(int frames = 40)
    {
        for (int i = 0; i < frames || Engine.Current.Assets.IsLoading && i < 600; i++)
        {
            if (Engine.Current.Assets.IsLoading)
                Thread.Sleep(1);
            Engine.Current.Step();
        }
    }

    /// <summary>Plays until something is so.</summary>
    protected static void Until(Func<bool> isSo)
    {
        for (int i = 0; i < 1200 && !isSo(); i++)
            Settle(1);
    }

    /// <summary>Taps what has this name, as a finger would.</summary>
    protected void Press(string name)
    {
        var at = Named(this, name)!.WorldPosition * Engine.Current.Canvas.PixelsPerUnit;
        Engine.Current.Step([new(InputKind.PointerDown, at), new(InputKind.PointerUp, at)]);
        Settle(60);
    }

    static Node? Named(Node node, string name) =>
        !node.IsActive ? null : node.Name == name ? node : node.Children.Select(child => Named(child, name)).FirstOrDefault(found => found != null);

    protected T Put<T>(T node, float left, float top, float right, float bottom) where T : Node
    {
        node.Bounds = new(left, top, right, bottom);
        return Add(node);
    }
}
