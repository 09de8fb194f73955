namespace Q8206.Drawers;

/// <summary>Two buttons, 420 × 80, with which the player marks items in a list and then confirms what is to happen to them, such as a sale.</summary>
[NothingLeadsHere]
public sealed class MarkBar<T> : Node where T : MarkItem
{
    readonly MarkScroll<T> _list;
    readonly CommonButton _selectButton, _cancelButton, _confirmButton;
    readonly CommonButton? _other;

    /// <param name="list">The list whose items are marked.</param>
    /// <param name="other">Stands in the second button's place until the player begins to mark.</param>
    public MarkBar(MarkScroll<T> list, string begin, string title, string question, Action<IReadOnlySet<int>> confirm, CommonButton? other = null)
    {
        (_list, _other) = (list, other);
        Size = new(420, 80);
        if (other != null)
            Add(other).Bounds = new(214, 0, 420, 80);
        _selectButton = Add(new NoteButton(begin) { Name = "Mark", Bounds = other is null ? new(180, 0, 420, 80) : new(0, 0, 206, 80) });
        _selectButton.SetClick(UpdateSelect);
        _cancelButton = Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Bounds = new(0, 0, 206, 80) });
        _cancelButton.SetClick(UpdateSelectCancel);
        _confirmButton = Add(new StampButton(title) { Name = "Confirm", Bounds = new(214, 0, 420, 80) });
        _confirmButton.SetClick(() => Ask(title, question, confirm));
        list.ScrolledCallback = UpdateConfirm;
    }

    /// <summary>What a tap does while nothing is being marked.</summary>
    public Action<T>? TouchCallback { get; init; }

    /// <summary>Whenever the list appears, nothing is being marked.</summary>
    protected override void OnEnable() => UpdateSelectCancel();

    void UpdateSelect() => Show(true, item =>
    {
        item.IsSelected = !item.IsSelected;
        Director.I.Sound.PlaySe(item.IsSelected ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        UpdateConfirm();
    });

    void UpdateSelectCancel() => Show(false, TouchCallback);

    void Show(bool isSelecting, Action<T>? touch)
    {
        _list.TouchCallback = touch;
        _list.SetSelectMark();
        _selectButton.IsActive = !isSelecting;
        _cancelButton.IsActive = _confirmButton.IsActive = isSelecting;
        _other?.IsActive = !isSelecting;
        UpdateConfirm();
    }

    public void UpdateConfirm() => _confirmButton.IsEnable = _list.Selected.Any();

    async Task Ask(string title, string question, Action<IReadOnlySet<int>> confirm)
    {
        HashSet<int> ids = [.. _list.Selected];
        if (ids.Count == 0 || !await Director.I.Dialog.Ask(this, title, question, ScriptLocalization.Common.Button_No))
            return;
        confirm(ids);
        UpdateConfirm();
    }
}
