using Q8206.World.Data;

namespace Q8206.OfficeTop;

/// <summary>
/// Shows in the office what a trip has changed: the calendar turns to the next month, funds and seals count up from their old amounts, and the
/// company's medal fills with experience. Any touch ends it.
/// </summary>
public sealed class Homecoming : Node
{
    const float CountTime = 1.5f;

    readonly Calendar _calendar;
    readonly HeaderManager _header;
    readonly CompanyValues _before;
    readonly double _begun = Time.UnscaledNow;

    /// <param name="before">The company before the trip.</param>
    public Homecoming(Calendar calendar, HeaderManager header, CompanyValues before)
    {
        Fill();
        (_calendar, _header, _before) = (calendar, header, before);
    }

    /// <summary>Shows the values that the company had before the trip.</summary>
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

    /// <summary>Ends when all values have been counted.</summary>
    /// <param name="isMore">A talk or a dialog follows, so a touch only ends this and reaches nothing in the office.</param>
    public async Task Play(bool isMore)
    {
        BlocksTouches = isMore;
        var now = CompanyValues.Current;
        Director.I.Sound.PlaySe(SeDefine.ChangePage);
        _calendar.Turn(DataStore.User.GetYear(), DataStore.User.GetMonth());
        if (now.Money > _before.Money)
            Director.I.Sound.PlaySe(SeDefine.GetGold); // one sound is enough: the coins were already counted on the result screen
        _header.SetMoneyAnimation(_before.Money, now.Money, CountTime);
        _header.SetBlackMoneyAnimation(_before.BlackMoney, now.BlackMoney, CountTime);
        var fill = Tween.Value(this, 0, now.Exp - _before.Exp, CountTime, gain => ShowRank(_before.Grow((int)gain))).Ease(Ease.Linear).Unscaled();
        await fill.End;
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
