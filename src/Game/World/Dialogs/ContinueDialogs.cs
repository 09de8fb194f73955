using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>
/// Lets a beaten team go on, for a film or for seals. It belongs to the scene of the fight; the scene itself only asks
/// <see cref="Offer"/> and goes where the answer leads.
/// </summary>
public sealed class ContinueDialogs : Node
{
    public ContinueDialogs() => Fill();

    /// <summary>True when the team is back on its feet, which is in the save by then; false when the player gives the trip up.</summary>
    public async Task<bool> Offer(DataBase run)
    {
        var offer = Add(new ContinueDialog(run));
        while (true)
        {
            if (await offer.Ask() is { } chance)
            {
                if ((chance.Price == 0 || await new ContinueConfirmDialog().AskIn(this)) && await run.Continue(chance))
                    return true;
            }
            else if (await new ContinueOfficeReturnDialog(run).AskIn(this))
            {
                return false;
            }
        }
    }
}

/// <summary>The offer: the team has its lunch on the edge of the card. Closed, it is declined.</summary>
sealed class ContinueDialog : TripQuestion<SecondChance?>
{
    const float Sitting = 0.66f;

    public ContinueDialog(DataBase run)
        : base(new DialogCard(new(30, 338, 610, 864), ScriptLocalization.Battle.Continue_Title, tape: Palette.Blue), null)
    {
        var team = run.CharaList.Values.ToArray();
        // To the left and to the right of the title.
        float[] seats = team.Length switch { < 4 => [44, 118, 478], 4 => [44, 118, 446, 508], _ => [30, 86, 142, 446, 508] };
        foreach (var (member, x) in team.Zip(seats))
        {
            Card.Add(new ScreenFigure(member.ProfileMaster.AnimeName, "Sit_Front")
            {
                Mood = "happy", Position = new(x, 30), Scale = new(Sitting),
            });
            Card.Add(new Image("battle/lunch") { Position = new(x + 4, 20), Pivot = new(0.5f, 1) });
        }
        Card.Write(ScriptLocalization.Battle.Continue_Body, new SKRect(30, 50, 550, 134), new(29) { Align = Align.Centre, LineHeight = 1.4f });
        Card.Write(ScreenWord.Battle.FreshStart, new SKRect(20, 140, 560, 212),
            new(24, FontWeight.Black) { Align = Align.Centre, Colour = Palette.Red, LineHeight = 1.35f });
        AddTicket(24, Palette.Yellow, SecondChance.Video);
        AddTicket(298, Palette.Mint, SecondChance.BlackCoin);

        bool isSkip = Director.I.Common.IsSkipVideo, hasCoins = DataStore.User.GetBlackMoney() >= SecondChance.BlackCoin.Price;
        var video = Card.Add(new NoteButton(isSkip ? "" : ScriptLocalization.Battle.Continue_AdVideo)
        {
            Name = "Video", Bounds = new(40, 406, 266, 490),
        });
        video.BackImage.Icon = isSkip ? "skip" : "video";
        video.SetClick(ViewVideo);
        var coins = Card.Add(new StampButton($"{SecondChance.BlackCoin.Price}")
        {
            Name = "Coins", IsCostly = true, Bounds = new(314, 406, 540, 490), IsEnable = hasCoins,
        });
        coins.SetColor(Palette.Green);
        coins.BackImage.Icon = "seal";
        coins.SetClick(() => Answer(SecondChance.BlackCoin));
    }

    void AddTicket(float x, SKColor colour, SecondChance chance)
    {
        var ticket = Card.Add(new Panel(PanelKind.Ticket, Palette.Tint(colour, .35f), 5) { Bounds = new(x, 228, x + 258, 392) });
        ticket.Icon("hp", 26, 20, 46);
        ticket.Icon("attack", 26, 92, 46);
        string attack = string.Format(ScriptLocalization.Battle.Continue_Buff_Atk, chance.Attack * 100);
        string[] lines = [ScriptLocalization.Battle.Continue_Buff.Trim(), attack];
        for (int i = 0; i < lines.Length; i++)
            ticket.Write(lines[i], new SKRect(80, 20 + i * 72, 242, 66 + i * 72), new(25, FontWeight.Black) { Wraps = false });
    }

    /// <summary>The dialog waits behind the film, and stays when that was not seen to its end.</summary>
    async Task ViewVideo()
    {
        if (await Director.I.Ad.PlayVideo(AdVideo.BattleContinue).WaitAsync(Gone))
            Answer(SecondChance.Video);
    }
}

/// <summary>What the player has, and what it costs.</summary>
sealed class ContinueConfirmDialog : TripQuestion<bool>
{
    public ContinueConfirmDialog()
        : base(new DialogCard(new(40, 330, 600, 780), ScriptLocalization.Battle.Continue_BlackCoin, close: false, tape: Palette.Blue), false)
    {
        var bill = Card.Add(new Panel(PanelKind.Receipt, drop: 5) { Bounds = new(90, 66, 470, 310) });
        bill.Icon("seal", 30, 28, 56);
        Line(ScriptLocalization.Battle.Continue_PossessionAmount, 96, $"{DataStore.User.GetBlackMoney():N0}", 56, Palette.Ink);
        Line(ScriptLocalization.Battle.Continue_RequiredAmount, 30, $"−{SecondChance.BlackCoin.Price}", 122, Palette.Red);
        bill.Add(new Drawn(static (sketch, box) => sketch.Stroke($"M0 2H{box.Right}", Palette.Ink, 3, 2, 9)) { Bounds = new(30, 156, 354, 160) });
        bill.Write(ScriptLocalization.Battle.Continue_ConfirmContinue, new SKRect(20, 170, 360, 222),
            new(22) { Align = Align.Centre, Colour = Palette.Stone, Wraps = false });
        AddAnswers(ScriptLocalization.Common.Button_No, () => Answer(false), ScriptLocalization.Common.Button_Yes, () => Answer(true));

        void Line(string name, float left, string amount, float y, SKColor colour)
        {
            bill.Write(name, new SKRect(left, y - 22, 270, y + 22), new(24, FontWeight.Black) { Wraps = false });
            bill.Write(amount, new SKRect(262, y - 22, 354, y + 22), Lettering.Number with { Size = 32, Align = Align.Right, Colour = colour });
        }
    }
}

/// <summary>Whether to give the trip up, and what that costs. The way home is a locker.</summary>
sealed class ContinueOfficeReturnDialog : TripQuestion<bool>
{
    const float Walking = 0.6f, Step = 66, LockerSize = 144;

    public ContinueOfficeReturnDialog(DataBase run)
        : base(new DialogCard(new(40, 320, 600, 800), ScreenWord.Result.GiveUp, close: false, tape: Palette.Char), false)
    {
        // The queue has everybody in it and can be long, so it is centred together with the locker.
        float locker = 280 + (run.CharaList.Count * Step - LockerSize) / 2;
        Card.Icon("trip", locker, 56, LockerSize);
        foreach (var (i, member) in run.CharaList.Values.Reverse().Index())
            Card.Add(new ScreenFigure(member.ProfileMaster.AnimeName, Define.AnimRun)
            {
                Mood = "sad", Position = new(locker - 32 - i * Step, 200), Scale = new(Walking), Speed = 0.5f,
            });
        Card.Write(
            Settlement.IsAtStart(run.State) ? ScriptLocalization.Battle.Continue_ConfirmReturn : ScriptLocalization.Common.Menu_ReturnPenalty_NoSize,
            new SKRect(20, 214, 540, 352), new(29) { Align = Align.Centre, LineHeight = 1.4f });
        AddAnswers(ScriptLocalization.Common.Button_No, () => Answer(false), ScriptLocalization.Common.Menu_Return, () => Answer(true));
    }
}
