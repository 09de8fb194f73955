/*
 * Runs the mailbox screen: it loads the messages, opens the chosen one in the Letter and pays out
 * gifts. Load fills _messageList, and ShowList brings the screen in line with it, dropping any
 * choice. A touch in the list reaches Choose, which fills and moves the letter. Both receive
 * buttons end in Receive, which has the server's letters booked, lets Pay hand out the gifts, and
 * then takes the messages off the list. Restate must follow each change of the list, the choice or
 * the letter's position, since the buttons depend on all three.
 */
using Q8206.Network;
using Q8206.OfficeTop;

namespace Q8206.MailBox;

/// <summary>The company's mail: the server's letters first, then what this device has kept for the player.</summary>
public sealed class MailManager : CompanyScene
{
    readonly MailBoxScroll _mailBoxScroll;
    readonly Letter _textBox;
    readonly Pigeonholes _empty;
    readonly Bubble _word;
    readonly CommonButton _returnButton, _receiveButton, _allReceiveButton;
    HomeTables _tables = null!;
    List<MessageData> _messageList = [];
    /// <summary>
    /// Empty when no letter is chosen. The list keeps its own selected id, so both have to be
    /// cleared together.
    /// </summary>
    string _currentId = "";
    bool _isShowingReceived;

    /// <summary>The language in which the letters are shown; none before they have arrived.</summary>
    LocalizeType _currentLocalize;

    public MailManager()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Sky)));
        var top = Add(new Node { Size = new(Canvas.Least.X, 200), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        top.Add(new TitleTape(Canvas.Least.X / 2, 158, ScriptLocalization.Office.MailBox_Title, Palette.Blue, size: 36, minWidth: 240));
        _empty = Add(new Pigeonholes { IsActive = false });
        // Anchored to top and bottom, so the negative height is what the list leaves free: 202
        // above and 250 below.
        _mailBoxScroll = Add(new MailBoxScroll
        {
            Anchors = (new(.5f, 0), new(.5f, 1)), Position = new(-304, 202), Size = new(608, -202 - 250),
            CellSize = new(604, 128), Spacing = new(0, 10), Selected = Choose,
        });

        var foot = Add(new Node { Size = new(Canvas.Least.X, 244), Anchor = new(.5f, 1), Position = new(-Canvas.Least.X / 2, -244) });
        _word = foot.Add(new Bubble("", BubbleTail.Right, .5f, size: 24) { Bounds = new(84, 20, 452, 98) });
        foot.Add(new ScreenFigure(ScreenFigure.Norma) { Position = new(538, 140), Scale = new(.7f) });
        // Added before the counter, which therefore covers it while it is down. Restate runs on
        // arrival because the return button's text depends on IsTextBoxAppear, which changes only
        // then.
        _textBox = foot.Add(new Letter { Bounds = new(24, 150, 616, 474), Arrived = Restate });
        var counter = AddCounter();
        _returnButton = counter.ReturnButton;
        _receiveButton = counter.Keys.Add(new LabelButton(ScriptLocalization.Office.MailBox_Receive) { Name = "Receive", Bounds = new(208, 14, 392, 94) });
        _allReceiveButton = counter.Keys.Add(new StampButton(ScriptLocalization.Office.MailBox_AllReceive) { Name = "ReceiveAll", Bounds = new(404, 14, 626, 94) });
        _receiveButton.SetClick(() => this.Begin(ClickReceive, ScreenWord.Home.SomethingWrong));
        _allReceiveButton.SetClick(() => this.Begin(ClickAllReceive, ScreenWord.Home.SomethingWrong));
        Add(HeaderManager);
        Restate();
    }

    protected override SeDefine[] CommonSounds => [SeDefine.GetRewardItem];

    protected override async Task Load()
    {
        var letters = await UserRestClient.GetMessageList(Failure.Leaves).WaitAsync(Gone);
        if (letters.ResultData is null)
            return; // the error leads to another scene
        _messageList = [.. PaidLetters.Drop(letters.ResultData), .. DataStore.User.GetLocalMessages()];
        _tables = await HomeTables.Load(this);
        // Set before the list is shown, since its rows look up their gift pictures here.
        _mailBoxScroll.ItemMaster = _tables.ItemMaster;
        ShowList();
        await Open();
    }

    protected override void OnUpdate()
    {
        // Until ShowList has run for the first time there are no letters or tables to show, so a
        // change of language is ignored.
        if (_currentLocalize is LocalizeType.None || _currentLocalize == Director.I.Font.LocalizeType)
            return;
        // The texts are read again in the new language. This also drops the choice, so the open
        // letter has to go down.
        ShowList();
        _textBox.Move(false);
    }

    void ShowList()
    {
        (_currentId, _currentLocalize) = ("", Director.I.Font.LocalizeType);
        _mailBoxScroll.UpdateMessageList(_messageList);
        _word.Label.Text = _messageList.Count == 0 ? ScreenWord.Mail.OnlySign : ScreenWord.Mail.SignHere;
        ShowEmpty();
        Restate();
    }

    /// <summary>The picture for an empty mailbox waits until the dialog with the received gifts is closed, which would hide most of it.</summary>
    void ShowEmpty() => _empty.IsActive = _messageList.Count == 0 && !_isShowingReceived;

    /// <summary>Updates the buttons' texts, and which of them can be used.</summary>
    void Restate()
    {
        _returnButton.Text = _textBox.IsTextBoxAppear ? ScriptLocalization.Common.Button_Close : ScriptLocalization.Common.Button_Return;
        _returnButton.BackImage.Icon = _textBox.IsTextBoxAppear ? null : "back";
        _receiveButton.IsEnable = _currentId != "";
        _allReceiveButton.IsEnable = _messageList.Exists(static message => message.IsCollectivelyRecieve);
    }

    void Choose(string id)
    {
        _currentId = id;
        // With an empty id nothing is found, and the letter keeps its old content while it slides
        // down.
        if (_messageList.Find(message => message.Id == id) is { } message)
            _textBox.Show(message, _tables.ItemMaster);
        _textBox.Move(id != "");
        Restate();
    }

    protected override void Return()
    {
        // During a slide IsTextBoxAppear still tells the old state, so a press now would be taken
        // for the wrong action.
        if (_textBox.IsMoving)
            return;
        if (!_textBox.IsTextBoxAppear)
        {
            base.Return();
            return;
        }
        // Clearing the list does not call Selected, so Choose is called by hand to lower the
        // letter and disable the receive button.
        _mailBoxScroll.ClearSelectedItems();
        Choose("");
    }

    async Task ClickReceive()
    {
        // Counted after Receive has shortened the list, so the number is that of the server's
        // letters still left.
        if (_messageList.Find(message => message.Id == _currentId) is { } message && await Receive([message]))
            Director.I.TempData.Add(TempKey.MessageCount, _messageList.Count(static left => !left.IsLocal));
    }

    async Task ClickAllReceive()
    {
        var targets = _messageList.FindAll(static message => message.IsCollectivelyRecieve);
        var question = Director.I.Dialog.OpenDialog(ScriptLocalization.Office.MailBox_AllReceive, ScriptLocalization.Office.MailBox_AllReceiveText,
            ScriptLocalization.Common.Button_No, ScriptLocalization.Common.Button_Yes);
        // From now on the office's badge counts only letters that are stored on this device: the player has chosen to leave the server's.
        if (await question.Confirmed() && await Receive(targets))
            Director.I.TempData.Remove(TempKey.MessageCount);
    }

    /// <summary>Asks the server to confirm its letters, and pays all of them at once. False when nothing was received.</summary>
    async Task<bool> Receive(List<MessageData> messages)
    {
        var director = Director.I;
        if (!director.Time.IsInitTime && !await director.Time.UpdateServerTime(isBackGround: false).WaitAsync(Gone))
            return false;
        // Messages that cannot be paid now stay in the list. If none is left, nothing is booked
        // and the result is false.
        messages = messages.FindAll(static message => Bookings.CanPay(message.Items));
        var letters = messages.FindAll(static message => !message.IsLocal);
        List<UserBookingData> booked = [];
        // One request takes at most MostLetters letters. Payment waits until all chunks are
        // booked; a failure in any of them leaves the list as it is.
        foreach (var some in letters.Chunk(UserRestClient.MostLetters))
        {
            var answer = await Bookings.Book(BookingService.Mail, some.Select(static letter => (letter.Id, letter.Items))).WaitAsync(Gone);
            if (!answer.IsSuccess) // letters that were confirmed before that are paid after the next login
            {
                if (!answer.IsEnded)
                    RestClient.ErrorReturnTop(null, answer.ErrorCode == 0 ? null : answer.ErrorCode);
                return false;
            }
            booked.AddRange(answer.ResultData!);
        }
        await Pay(booked, messages);
        // Only after payment, and only what was paid: messages is the filtered list by now.
        _messageList = [.. _messageList.Except(messages)];
        ShowList();
        _textBox.Move(false);
        return messages.Count > 0;
    }

    async Task Pay(List<UserBookingData> booked, List<MessageData> messages)
    {
        // Local letters need no booking. Their items go to Bookings.Pay directly, together with
        // the step that deletes them from the device.
        var kept = messages.FindAll(static message => message.IsLocal);
        var paid = await DiskNotice.Insist(() => Bookings.Pay(booked, _tables, kept.SelectMany(static message => message.Items),
            () => DataStore.User.DeleteLocalMessage([.. kept.Select(static message => message.Id)])));
        HeaderManager.CountMoney();
        if (paid.Count == 0)
            return; // the gift was a colleague who already works here
        // Not awaited, so the list is updated behind the open dialog. The call still sets
        // _isShowingReceived before it first waits, so the ShowList that follows in Receive
        // already finds it set.
        ShowReceived(paid).Forget();
        Director.I.Sound.PlaySe(SeDefine.GetRewardItem);
    }

    async Task ShowReceived(IReadOnlyList<Reward> received)
    {
        _isShowingReceived = true;
        await ItemGetDialog.Open(received, this);
        _isShowingReceived = false;
        // Catches up on what ShowList held back if the last message was received.
        ShowEmpty();
    }
}
