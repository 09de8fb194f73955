/*
 * Shows one page at a time beside a scrolling list of buttons, one for each page type; a click
 * goes to Open, which replaces the page on _stage.
 */
namespace Gallery;

/// <summary>The list at the side, and the page that was chosen from it.</summary>
sealed class Browser : Node
{
    readonly Node _stage;
    Page? _page;

    public Browser(Type[] pages, float width)
    {
        Fill();
        _stage = Add(new Mask { Bounds = new(width, 0, width + 640, 1136) });
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Manila)) { Bounds = new(0, 0, width, 1136) });
        var column = new Column { Padding = new(8, 8, 8, 8), Spacing = new(0, 4) };
        Add(new ScrollView(column) { Bounds = new(0, 0, width, 1136) });
        foreach (var type in pages)
            column.Add(new LabelButton(type.Name) { Size = new(width - 16, 52) }).SetClick(() => Open(type));
        // The first page shows at once, so the list of types must not be empty.
        Open(pages[0]);
    }

    /// <summary>
    /// Creates the page by reflection, so its type needs a public constructor without parameters.
    /// </summary>
    void Open(Type type)
    {
        _page?.Destroy();
        _page = _stage.Add((Page)Activator.CreateInstance(type)!);
    }
}
