namespace Q8206.OfficeTop;

/// <summary>
/// Shows how long the builders still need in a room, and offers to hurry them: once by a video, then for seals. It closes when they have
/// left. Made for one use.
/// </summary>
public sealed class HurryDialog : DialogBase
{
    const float ReduceTime = 2, TickTime = 0.1f;
    const int Builder = 12;

    readonly Rooms _rooms;
    readonly int _id;
    readonly CommonButton? _sealButton;

    /// <summary>The price on the button. It falls with the time, but not while the player is being asked.</summary>
    long _price;
    long? _shown;
    /// <summary>Whether the player is being asked, watches a video, or sees the time run down.</summary>
    bool _isBusy;

    public HurryDialog(Rooms rooms, Room room, FloorPlan floor) : base(new RoomCard(room, floor, ScriptLocalization.Office.Room_ExpandingTitle))
    {
        (_rooms, _id, _price) = (rooms, room.Id, room.SealPrice);
        var card = (RoomCard)Card;
        card.Add(new ScreenFigure(Builder, "Attack_Front") { Position = new(278, 262), Scale = new(.32f) });
        card.Add(new Drawn(DrawTape) { Bounds = new(100, 266, 440, 294) });
        card.TimeText.Colour = Palette.Blue;
        if (room.TakesVideo)
        {
            var button = card.AddButton(new NoteButton(string.Format(ScriptLocalization.Office.Room_ButtonVideoTime, Define.ExpandOfficeShortenTime))
            {
                Name = "HurryVideo",
            });
            button.BackImage.Icon = Director.I.Common.IsSkipVideo ? "skip" : "video";
            button.SetClick(() => Hurry(() => Director.I.Ad.PlayVideo(AdVideo.ShortenOffice, () => _rooms.Shorten(_id))));
        }
        else if (room.Left is not null) // what it costs is not known before the time is
        {
            _sealButton = card.AddButton(new StampButton(ScriptLocalization.Office.Room_ShorteningTime) { Name = "HurrySeals" }, "seal", _price);
            _sealButton.SetClick(() => Hurry(PaySeals));
        }
    }

    static void DrawTape(Sketch sketch, SKRect box)
    {
        using var tape = Cut.Sheet(SKRect.Inflate(box, -2, -2), 3, 1);
        sketch.Fill(tape, Palette.Yellow);
        for (float x = -12; x < box.Right; x += 50)
        {
            using var stripe = Outline.Read($"M{x} {box.Bottom}l16 {-box.Bottom}h24l-16 {box.Bottom}z");
            sketch.FillOn(tape, stripe, Palette.Ink);
        }
        sketch.Stroke(tape, Palette.Ink, 4);
    }

    protected override void OnUpdate()
    {
        if (_isBusy)
            return;
        var room = _rooms[_id];
        SetChangeTime(room.Left);
        if (_sealButton is not null && _price != room.SealPrice)
        {
            _price = room.SealPrice;
            _sealButton.BackImage.Price = $"{_price:N0}";
        }
        if (room.IsFinished)
        {
            _isBusy = true;
            CloseDialog();
        }
    }

    void SetChangeTime(long? seconds)
    {
        if (seconds == _shown || seconds is not { } left)
            return;
        _shown = left;
        ((RoomCard)Card).TimeText.Text = Room.Clock(left);
    }

    /// <summary>Lets the time run down when something has shortened it.</summary>
    async Task Hurry(Func<Task<bool>> payment)
    {
        _isBusy = true;
        try
        {
            if (await payment() && IsShown)
                await Run(ReduceExpandingTime(_shown ?? 0, _rooms[_id].Left ?? 0)).End;
        }
        finally
        {
            _isBusy = false;
        }
    }

    async Task<bool> PaySeals()
    {
        if (!await Director.I.Dialog.Ask(this, ScriptLocalization.Office.Room_ShorteningTimeTitle,
            _price == 0 ? ScreenWord.Home.FinishFree : string.Format(ScriptLocalization.Office.Room_ShorteningTimeBody, _price),
            ScriptLocalization.Common.Button_No))
            return false;
        if (_rooms.Finish(_id, _price))
            return true;
        Director.I.Dialog.Refuse(ScriptLocalization.Office.Room_ShorteningNotEnough, ScriptLocalization.Office.Room_ShorteningNotEnoughBc);
        return false;
    }

    IEnumerator<Wait> ReduceExpandingTime(long from, long to)
    {
        Director.I.Overlay.SetEnableCover(true, this);
        float tick = 0;
        for (float elapsed = 0; elapsed < ReduceTime; elapsed += Time.Unscaled)
        {
            if (elapsed >= tick)
            {
                Director.I.Sound.PlaySe(SeDefine.ScrollMove);
                tick += TickTime;
            }
            SetChangeTime(from + (long)((to - from) * elapsed / ReduceTime));
            yield return Wait.Frame;
        }
        CloseDialog();
    }
}
