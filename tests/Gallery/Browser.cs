using Q8206.Util;
using Stage;

namespace Gallery;

/// <summary>The list at the side, and the page that was chosen from it.</summary>
sealed class Browser : Node
{
    readonly Node _stage;
    Page? _page;

    public Browser(Type[] pages, float width)
    {
        Fill();
        _stage = Add(new Node { Bounds = new(width, 0, width + 640, 1136) });
        foreach (var (i, type) in pages.Index())
        {
            var button = Add(new LabelButton(type.Name) { Bounds = new(8, 8 + i * 56, width - 8, 60 + i * 56) });
            button.SetClick(() => Open(type));
        }
        Open(pages[0]);
    }

    void Open(Type type)
    {
        _page?.Destroy();
        _page = _stage.Add((Page)Activator.CreateInstance(type)!);
    }
}
