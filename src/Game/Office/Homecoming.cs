using Q8206.World.Data;

namespace Q8206.OfficeTop;

/// <summary>
/// What a trip has changed, for whoever comes back from it: the calendar turns to the next month while funds and seals count up from what they
/// were, and the medal fills with the experience. Any touch ends that.
/// </summary>
public sealed class Homecoming : Node
{
    const float CountTime = 1.5f;

    readonly Calendar _calendar;
    readonly HeaderManager _header;
    readonly CompanyValues _before;
    readonly double _begun = Time.UnscaledNow;

    /// <summary>To be made before the trip is closed: it remembers what was.</summary>
    public Homecoming(Calendar calendar, HeaderManager header)
    {
        Fill();
        (_calendar, _header) = (calendar, header);
        _before = Director.I.TempData.Get(TempKey.CompanyBefore, CompanyValues.Current);
        Director.I.TempData.Remove(TempKey.CompanyBefore);
    }

    /// <summary>As the player left it.</summary>
    protected override void OnWake()
    {
        _header.SetMoney(_before.Money);
        _header.SetBlackMoney(_before.BlackMoney);
        ShowRank(_before);
    }

    void ShowRank(CompanyValues company)
    {
        _header.SetCompanyLevel(company.Level);
        _header.SetCompanyGauge(company.Level, company.Exp);
    }

    /// <summary>Ends when all has arrived.</summary>
    /// <param name="isMore">Something is told next: then a touch does nothing but end this.</param>
    public async Task Play(bool isMore)
    {
        BlocksTouches = isMore;
        var now = CompanyValues.Current;
        Director.I.Sound.PlaySe(SeDefine.ChangePage);
        _calendar.Turn(DataStore.User.GetYear(), DataStore.User.GetMonth());
        if (now.Money > _before.Money)
            Director.I.Sound.PlaySe(SeDefine.GetGold); // all of them have rung on the receipt
        _header.SetMoneyAnimation(_before.Money, now.Money, CountTime);
        _header.SetBlackMoneyAnimation(_before.BlackMoney, now.BlackMoney, CountTime);
        var fill = Tween.Value(this, 0, now.Exp - _before.Exp, CountTime, gain => ShowRank(_before.Grow((int)gain))).Ease(Ease.Linear).Unscaled();
        await this.End(fill);
        Destroy();
    }

    protected override void OnUpdate()
    {
        var pointers = Engine.Current.Pointers;
        if (pointers.Down.Count == 0 && !(pointers.LastTap?.Time > _begun))
            return;
        _header.Hasten();
        _calendar.Hasten();
        Hasten();
    }
}
