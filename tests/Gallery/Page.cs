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

    /// <summary>
    /// Plays some frames, enough for most things to come to rest. Whatever is being loaded arrives before the next one, so that a busy computer
    /// gives the same pictures.
    /// </summary>
    public static void Settle(int frames = 40)
    {
        for (int i = 0; i < frames; i++)
        {
            SpinWait.SpinUntil(static () => !Engine.Current.Receive(), TimeSpan.FromSeconds(10));
            Engine.Current.Step();
        }
    }

    /// <summary>Plays until something is so.</summary>
    protected static void Until(Func<bool> isSo)
    {
        for (int i = 0; i < 1200 && !isSo(); i++)
            Settle(1);
    }

    /// <summary>Presses something and lets go, whatever lies before it.</summary>
    protected static void Press(Node button)
    {
        var (target, pointer) = ((IPressTarget)button, new Pointer());
        target.OnPointerDown(pointer);
        target.OnPointerUp(pointer);
    }

    /// <summary>Presses what has this name, and lets it do something.</summary>
    protected static void Tap(string name, int frames = 60)
    {
        Press(Found(Engine.Current.Canvas, name)!);
        Settle(frames);
    }

    protected static Node? Found(Node below, string name) => Found(below, node => node.Name == name);

    /// <summary>The first that is shown, parents before children.</summary>
    protected static Node? Found(Node below, Func<Node, bool> which) => below.IsShown && which(below)
        ? below : below.Children.Select(child => Found(child, which)).FirstOrDefault(found => found != null);

    protected T Put<T>(T node, float left, float top, float right, float bottom) where T : Node
    {
        node.Bounds = new(left, top, right, bottom);
        return Add(node);
    }
}
