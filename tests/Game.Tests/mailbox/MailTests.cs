/*
 * Collects mail from the server over Line, a transport that can lose a request or its answer. Book
 * reserves the items of letters and notes the booking in the save, Pay credits them, and Resume
 * takes up the bookings that are left. Each test sets the fate of the next messages through
 * _line.Next and then looks at the money, the letters and the bookings.
 */
using Game.Tests.Server;
using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.MailBox;
using Q8206.Network;
using Q8206.Util;

/// <summary>Letters of the real server, over a line that loses some of what is said.</summary>
public sealed class MailTests : ServerTest
{
    /// <summary>
    /// Arrives has to stay first: it is the default of Next, and the constructor counts on it to
    /// create the company and log in. The three values also match random.Next(3).
    /// </summary>
    enum Fate { Arrives, QuestionLost, AnswerLost }

    sealed class Line : ITransport
    {
        readonly HttpTransport _http = new();

        public Fate Next { get; set; }

        public async Task<WebReply> Send(WebRequest request)
        {
            var fate = Next;
            // A lost question never reaches the server, while with a lost answer the server has
            // acted. The caller gets the same default reply for both and cannot tell them apart.
            var reply = fate is Fate.QuestionLost ? default : await _http.Send(request);
            return fate is Fate.Arrives ? reply : default;
        }
    }

    readonly Line _line;

    public MailTests() : this(new Line()) { }

    /// <summary>
    /// Takes the line as a parameter so that the base class and _line share one object.
    /// </summary>
    MailTests(Line line) : base(line)
    {
        _line = line;
        var company = Await(UserRestClient.CreateUser("Soup & Co.")).ResultData!;
        DataStore.User.SetId(company.Id);
        DataStore.User.SetPassword(company.Passwd);
        Await(AppRestClient.Login());
    }

    List<MessageData> Letters() => Await(UserRestClient.GetMessageList()).ResultData!;

    Task<TaskResult<List<UserBookingData>>> Book(params IEnumerable<MessageData> letters) =>
        Bookings.Book(BookingService.Mail, letters.Select(letter => (letter.Id, letter.Items)));

    void Resume() => Await(Done(Bookings.Resume(BookingService.Mail)));

    /// <summary>
    /// Gives a plain task a result, for use with Await.
    /// </summary>
    static async Task<bool> Done(Task task)
    {
        await task;
        return true;
    }

    [Fact]
    public void Whatever_breaks_off_each_letter_is_paid_exactly_once()
    {
        // The seed is fixed, so a failure comes again in the same round.
        var random = new Random(7);
        int sum = 0;
        for (int i = 1; i <= 300; i++)
        {
            sum += i;
            Server.Operate("mail", "all", $"{i}", "", $"funds={i}");
            _line.Next = Fate.Arrives;
            var letter = Letters()[0];
            _line.Next = (Fate)random.Next(3);
            var answer = Await(Book(letter));
            // Paying only sometimes leaves bookings that the server has granted but the game has
            // not credited, which Resume must complete later.
            if (answer.IsSuccess && random.Next(2) == 0)
                Bookings.Pay(answer.ResultData!, []);
            DataStore.ClearSaveList(); // the game was killed here
            _line.Next = (Fate)random.Next(3);
            if (random.Next(3) == 0)
                Resume();
            // Payment may lag behind, but may never exceed what has been sent so far.
            Assert.InRange(DataStore.User.GetMoney(), 0, sum);
        }
        _line.Next = Fate.Arrives;
        // Over a working line everything left is settled. The total must be exactly 1 + 2 + … +
        // 300 = 45,150 even after a second Resume, so nothing is paid twice.
        Resume();
        Resume();
        Assert.Equal(sum, DataStore.User.GetMoney());
        Assert.Empty(Letters());
        Assert.Empty(DataStore.User.GetBookings());
    }

    [Fact]
    public void What_the_server_refuses_is_forgotten_and_takes_nothing_else_with_it()
    {
        Server.Operate("mail", "all", "Soup", "", "funds=100");
        var letter = Assert.Single(Letters());
        // No letter has this number. The refused booking must leave the save, and the real letter
        // can still be booked afterwards.
        Assert.Equal(40402, Await(Book(letter with { Id = "999" })).ErrorCode);
        Assert.Empty(DataStore.User.GetBookings());
        Assert.Equal(letter.Id, Assert.Single(Await(Book(letter)).ResultData!).Id);
    }

    [Fact]
    public void A_pass_for_a_day_waits_for_a_clock()
    {
        Server.Operate("mail", "all", "Pass", "", "stamina-day=1");
        // The server has the booking but the game hears nothing, so it stays open for Resume.
        _line.Next = Fate.AnswerLost;
        var letter = new MessageData { Id = "1", Items = [new() { Id = Define.StaminaSkipItemId, Type = ItemType.StaminaSkip, Quantity = 1 }] };
        Await(Book(letter));
        _line.Next = Fate.Arrives;
        Resume();
        // Without a synchronised clock the pass is not started. Once the time is known, the next
        // Resume starts it at that moment.
        Assert.Equal(0, DataStore.User.GetStaminaSkipTime());
        Director.Time.Synchronise(1_700_000_000);
        Resume();
        Assert.Equal(1_700_000_000, DataStore.User.GetStaminaSkipTime());
    }

    /// <summary>
    /// 90,061 seconds are a day, an hour, a minute and a second, and only the day is shown. Units
    /// are rounded down: 3,599 seconds give 59 minutes. Below a minute there is a text without a
    /// number, and from 0 down nothing.
    /// </summary>
    [Theory]
    [InlineData(90_061, "d1")]
    [InlineData(7_260, "h2")]
    [InlineData(3_599, "m59")]
    [InlineData(59, "soon")]
    [InlineData(0, "")]
    [InlineData(-1, "")]
    public void Only_the_largest_unit_of_what_is_left_is_shown(long seconds, string shown)
    {
        string language = ScriptLocalization.Language;
        // A tab has to separate each key from its text.
        ScriptLocalization.Load(language, """
            Office/MailBox_TimeLimit	d{0}
            Office/MailBox_TimeLimit_1	h{0}
            Office/MailBox_TimeLimit_2	m{0}
            Office/MailBox_TimeLimit_3	soon
            """);
        Assert.Equal(shown, MailItem.GetRemainingTime(seconds));
        ScriptLocalization.Load(language, "");
    }
}
