using System.Reflection;

namespace Stage;

public partial class Node
{
    static readonly Dictionary<Type, (bool Draws, bool Ends)> DrawsOfType = [];

    /// <summary>How much of the node and all below it shows, as one picture; 0 costs nothing.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Changes what it draws itself; its children have their own.</summary>
    public IMeshModifier? Modifier { get; set; }

    /// <summary>In a world: higher lies in front, whatever the depth. Counts on top of the parent's.</summary>
    public int SortOrder { get; set; }

    /// <summary>Takes or blocks touches in its box; nodes that handle them do so by themselves.</summary>
    public bool BlocksTouches { get; set; }

    /// <summary>Neither the node nor anything below it can be touched.</summary>
    public bool LetsTouchesThrough { get; set; }

    internal bool TakesTouches => BlocksTouches || this is IPressTarget or IDragTarget;

    /// <summary>Descendants can be touched only inside its box, as they show only there.</summary>
    protected internal virtual bool ClipsTouches => false;

    /// <summary>Whether its type draws anything itself.</summary>
    internal bool Draws { get; }

    /// <summary>Whether it has to be told when its children are drawn.</summary>
    internal bool EndsDrawing { get; }

    public Node() => (Draws, EndsDrawing) = DrawsOf(GetType());

    /// <summary>In a world: takes its descendants along as one picture instead of letting each be sorted.</summary>
    protected internal virtual bool DrawsChildren => false;

    /// <summary>Paints the node itself, below its children, in the coordinates of its box.</summary>
    protected internal virtual void OnDraw(Painter painter) { }

    /// <summary>Ends what <see cref="OnDraw"/> began around its children, such as a clip.</summary>
    protected internal virtual void OnDrawEnd(Painter painter) { }

    static (bool, bool) DrawsOf(Type type)
    {
        if (DrawsOfType.TryGetValue(type, out var draws))
            return draws;
        bool Overrides(string name) =>
            type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic, [typeof(Painter)])?.DeclaringType != typeof(Node);
        return DrawsOfType[type] = (Overrides(nameof(OnDraw)), Overrides(nameof(OnDrawEnd)));
    }
}
