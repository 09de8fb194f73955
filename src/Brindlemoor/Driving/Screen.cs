using System.Text.RegularExpressions;

namespace Brindlemoor.Driving;

/// <summary>What a player sees now, and what of it he can touch.</summary>
sealed partial class Screen(Engine engine)
{
    /// <summary>The front node of a name, or the one that shows a text; texts are found whole before they are found in part.</summary>
    public Node? Find(string target)
    {
        if (!target.StartsWith('"'))
            return Front(engine.Canvas, node => node.Name == target);
        string text = Script.Unquote(target);
        return Front(engine.Canvas, node => node is Label label && Plain(label) == text)
            ?? Front(engine.Canvas, node => node is Label label && Plain(label).Contains(text));
    }

    static string Plain(Label label) => label.IsRich ? Tag.Replace(label.Text, "") : label.Text;

    [GeneratedRegex("<[^<>]*>")]
    private static partial Regex Tag { get; }

    /// <summary>Of all that are shown below a node and fit, the one in front.</summary>
    public static Node? Front(Node parent, Func<Node, bool> fits)
    {
        for (int i = parent.Children.Count - 1; i >= 0; i--)
        {
            var child = parent.Children[i];
            if (!child.IsActive || child.Opacity <= 0)
                continue;
            if (Front(child, fits) is { } below)
                return below;
            if (fits(child))
                return child;
        }
        return null;
    }

    /// <summary>Why a target cannot be pressed yet; null when it can, at <paramref name="at"/>.</summary>
    public string? Obstacle(string target, out Vector2 at, bool isHeld = false)
    {
        at = default;
        if (Find(target) is not { } node)
            return $"{target} cannot be seen";
        if (target.StartsWith('"'))
            throw new ScriptException($"words change: tap {target} by its Name, {(node.Above<IPressTarget>() as Node ?? node).Name}");
        at = Pointers.MiddleOf(node);
        if (engine.Pointers.Cover.IsOn)
            return "the screen is covered while something moves";
        var hit = Hit(at);
        if (hit is null || !IsBelow(hit, node) && !IsBelow(node, hit))
            return $"{target} lies under {hit?.ToString() ?? "nothing that can be touched"}";
        return !isHeld && hit.Above<IPressTarget>() is { TakesPresses: false } ? $"{target} is disabled" : null;
    }

    /// <summary>The Names of all that can be tapped now, for whoever looks for the right one.</summary>
    public IEnumerable<string> Names()
    {
        SortedSet<string> names = new(StringComparer.Ordinal);
        Front(engine.Canvas, node =>
        {
            if (TakesTaps(node))
                names.Add(node.Name);
            return false;
        });
        return names;
    }

    bool TakesTaps(Node node) => node is IPressTarget target && engine.Pointers.TakesTaps(target);

    /// <summary>Nothing where no finger reaches, beyond the window's edge.</summary>
    Node? Hit(Vector2 at) => engine.Canvas.Contains(at) ? engine.Pointers.Hit(at) : null;

    static bool IsBelow(Node node, Node above)
    {
        for (var at = node; at != null; at = at.Parent!)
            if (at == above)
                return true;
        return false;
    }

    /// <summary>The box in which somebody talks.</summary>
    public Node? Speaker() => Find("ScenarioDialog");

    /// <summary>The first thing that can be pressed where a lesson's light falls.</summary>
    public Node? Lit() => Front(engine.Canvas, static node => node is Spotlight { Usable: not null }) is Spotlight { Usable: { } lit }
        ? Pressable(engine.Canvas, lit) : null;

    Node? Pressable(Node node, Node lit) => TakesTaps(node) && lit.Contains(Pointers.MiddleOf(node)) ? node
        : node.Children.Where(child => child.IsActive).Select(child => Pressable(child, lit)).FirstOrDefault(found => found != null);
}
