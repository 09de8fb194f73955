using Q8206.Network;

namespace Q8206.MailBox;

/// <summary>The letters, in the order in which they are handed in. At most one is chosen.</summary>
public sealed class MailBoxScroll() : CommonInfiniteScroll<MailItem>(static () => new MailItem())
{
    IReadOnlyList<MessageData> _messages = [];
    string _selectedId = "";

    public IReadOnlyDictionary<int, MasterItemData> ItemMaster { get; set; } = new Dictionary<int, MasterItemData>();

    /// <summary>Told which letter is chosen now; nothing when it was put back.</summary>
    public Action<string>? Selected { get; init; }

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
        item.Touched = () => Touch(message.Id);
    }

    void Touch(string id)
    {
        _selectedId = id == _selectedId ? "" : id;
        ResetInfo();
        Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
        Selected?.Invoke(_selectedId);
    }
}
