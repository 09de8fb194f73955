using Q8206.Network;

namespace Q8206.MailBox;

/// <summary>The letters, in the order in which they are handed in. At most one is chosen.</summary>
public sealed class MailBoxScroll() : CommonInfiniteScroll<MailItem>(static () => new MailItem())
{
    /// <summary>How much of the list the open letter lies on, and how long it takes to come up.</summary>
    const float Covered = 160, UncoverTime = .15f;

    IReadOnlyList<MessageData> _messages = [];
    string _selectedId = "";

    public IReadOnlyDictionary<int, MasterItemData> ItemMaster { get; set; } = new Dictionary<int, MasterItemData>();

    /// <summary>Called with the id of the chosen letter; empty when none is chosen any more.</summary>
    public Action<string>? Selected { get; init; }

    /// <summary>The last ones can be brought out from under an open letter.</summary>
    public override Vector2 End => Vector2.Max(default, Content.Size - Size + new Vector2(0, _selectedId == "" ? 0 : Covered));

    public void UpdateMessageList(IReadOnlyList<MessageData> messages)
    {
        (_messages, _selectedId) = (messages, "");
        InitScroll(messages.Count);
    }

    public void ClearSelectedItems()
    {
        _selectedId = "";
        ResetInfo();
    }

    protected override void InfoChange(MailItem item, int index)
    {
        var message = _messages[index];
        item.Show(message, message.Items is [var first, ..] ? ItemPicture.Of(first, ItemMaster) : null, message.Id == _selectedId);
        item.Name = $"Mail{index + 1}";
        item.Touched = () => Touch(index);
    }

    void Touch(int index)
    {
        string id = _messages[index].Id;
        _selectedId = id == _selectedId ? "" : id;
        ResetInfo();
        Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
        Selected?.Invoke(_selectedId);
        if (_selectedId != "")
            Uncover(index);
    }

    void Uncover(int index)
    {
        float to = GetIndexPositon(index).Y + CellSize.Y + Covered - Height;
        if (to <= Scroll.Y)
            return;
        StopMovement();
        Tween.Value(this, Scroll.Y, to, UncoverTime, y => Scroll = new(0, y));
    }
}
