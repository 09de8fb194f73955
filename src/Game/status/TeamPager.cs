using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.OfficeTop;

/// <summary>
/// The four teams, a page each, 640 × 540. Arrows and a flick turn to the next one, and the one in view is the one that would travel.
/// </summary>
public sealed class TeamPager : Node, IDragTarget
{
    const float PageTime = 0.15f, Head = 104;

    /// <summary>A finger must get farther than fifty pixels of a phone 1080 wide from one frame to the next.</summary>
    const float Flick = 50.5f, PhonePixels = 1080 / Define.CanvasWidth;

    readonly Node _groupContentRoot;
    readonly Label _groupTitle;
    readonly Drawn _groupCircles;
    Pointer? _finger;
    float _before;

    /// <param name="isViewMinusIcon">Members can be taken out here.</param>
    public TeamPager(bool isViewMinusIcon)
    {
        Size = new(Define.CanvasWidth, Head + 436);
        Add(new Drawn(static (sketch, box) => sketch.Tape(box, Palette.Blue)) { Bounds = new(160, 20, 480, 72) });
        _groupTitle = this.Write("", new SKRect(176, 22, 464, 74), Lettering.Word with { Size = 30, Colour = Palette.Card });
        Add(new PageArrow(76, 46, isLeft: true)).SetClick(() => ChangeGroup(GroupIndex - 1));
        Add(new PageArrow(564, 46, isLeft: false)).SetClick(() => ChangeGroup(GroupIndex + 1));
        _groupCircles = Add(new Drawn(DrawCircles) { Bounds = new(0, 78, Define.CanvasWidth, 94) });
        var view = Add(new Mask { Bounds = new(0, Head - 14, Define.CanvasWidth, Head + 436) });
        _groupContentRoot = view.Add(new Node { Name = "Groups", Position = new(0, 14) });
        OrganizationGroups =
        [
            .. Enumerable.Range(0, Define.OrganizationMaxGroup).Select(index => _groupContentRoot.Add(
                new OrganizationScrollGroup(index, isViewMinusIcon) { Position = new(index * Define.CanvasWidth, 0) })),
        ];
    }

    public IReadOnlyList<OrganizationScrollGroup> OrganizationGroups { get; }

    /// <summary>The team in view.</summary>
    public int GroupIndex { get; private set; }

    /// <summary>Another team came into view.</summary>
    public Action? Changed { get; init; }

    /// <summary>Shows the teams as they are now, the one that was chosen last in view.</summary>
    public void UpdateGroup(Teams teams)
    {
        foreach (var group in OrganizationGroups)
            group.UpdateGroup(teams);
        Show(DataStore.Character.GetDeckIndex());
        _groupContentRoot.X = Place;
    }

    float Place => -GroupIndex * Define.CanvasWidth;

    void Show(int index)
    {
        GroupIndex = (index + Define.OrganizationMaxGroup) % Define.OrganizationMaxGroup;
        _groupTitle.Text = Localization.GetText(LocalizeSheet.Office, "Status_OrganizationGroupTitle", GroupIndex + 1) ?? "";
        _groupCircles.Redraw();
        Changed?.Invoke();
    }

    /// <summary>Turns to another team; behind the last one comes the first.</summary>
    public void ChangeGroup(int groupNum)
    {
        if (groupNum == GroupIndex)
            return;
        Show(groupNum);
        Director.I.Sound.PlaySe(SeDefine.ChangePage);
        DataStore.Character.SetDeckIndex(GroupIndex);
        Run(MoveGroup());
    }

    IEnumerator<Wait> MoveGroup()
    {
        float from = _groupContentRoot.X;
        Director.I.Overlay.SetEnableCover(true, this);
        for (float elapsed = 0; elapsed < PageTime; elapsed += Time.Unscaled)
        {
            _groupContentRoot.X = from + (Place - from) * elapsed / PageTime;
            yield return Wait.Frame;
        }
        _groupContentRoot.X = Place;
        Director.I.Overlay.SetEnableCover(false);
    }

    void DrawCircles(Sketch sketch, SKRect box)
    {
        for (int i = 0; i < Define.OrganizationMaxGroup; i++)
            sketch.Fill($"O{box.MidX + (i - (Define.OrganizationMaxGroup - 1) / 2f) * 26} {box.MidY} 7",
                i == GroupIndex ? Palette.Ink : Palette.Ink.WithAlpha(80));
    }

    public void OnDragBegin(Pointer pointer) => (_finger, _before) = (pointer, pointer.Position.X);
    public void OnDrag(Pointer pointer) { }

    public void OnDragEnd(Pointer pointer)
    {
        Swipe();
        _finger = null;
    }

    /// <summary>Looked at once a frame, so that a mouse that reports a thousand times a second turns pages as well.</summary>
    protected override void OnUpdate() => Swipe();

    void Swipe()
    {
        if (_finger is null)
            return;
        float way = (_finger.Position.X - _before) * PhonePixels;
        _before = _finger.Position.X;
        if (MathF.Abs(way) <= Flick)
            return;
        _finger = null;
        ChangeGroup(GroupIndex - MathF.Sign(way));
    }

    protected override void OnDisable()
    {
        _finger = null;
        _groupContentRoot.X = Place;
    }
}
