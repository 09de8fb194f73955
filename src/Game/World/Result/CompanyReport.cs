using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>
/// The company's header as it was before the trip. It counts up to what the settlement has written already, with a banner for each new rank.
/// </summary>
sealed class CompanyReport : Node
{
    const float Delay = 0.2f, SlideTime = 0.5f, Way = 120, CountTime = 1.5f, FillTime = 0.85f;

    /// <summary>Seconds until the gauge begins to fill: shortly before the first sparks reach it.</summary>
    const float SparkTime = 1;

    readonly IReadOnlyDictionary<int, MasterCompanyExpData> _ranks;
    readonly TripResult _result;
    readonly HeaderManager _header;
    readonly RankUpRewardDialog _rankUpRewardDialog;
    long _money, _blackMoney;

    public CompanyReport(IReadOnlyDictionary<int, MasterCompanyExpData> ranks, TripResult result)
    {
        Fill();
        (_ranks, _result) = (ranks, result);
        _header = Add(new HeaderManager());
        _header.SetDisabledButtons();
        _rankUpRewardDialog = Add(new RankUpRewardDialog());
        (_money, _blackMoney) = (result.Before.Money, result.Before.BlackMoney);
    }

    int Top => _ranks.Keys.Max();

    /// <summary>The stamina before the new ranks are shown, each of which adds a full bar. The save holds all of that already.</summary>
    int Stamina => Math.Max(0, Director.I.Common.Stamina - _result.Ranks.Sum(static gain => Define.GetMaxStamina(gain.Rank)));

    public async Task Appear()
    {
        var before = _result.Before;
        await this.Pause(Delay);
        _header.SetActive(true);
        _header.SetName(DataStore.User.GetUserName());
        _header.SetMoney(before.Money);
        _header.SetBlackMoney(before.BlackMoney);
        _header.SetCompanyLevel(before.Level);
        _header.SetStamina(Stamina, Define.GetMaxStamina(before.Level));
        ShowGauge(before.Level, before.Exp);
        (_header.Y, _header.Opacity) = (-Way, 0);
        Tween.Fade(_header, 1, SlideTime).Ease(Ease.InSine).Unscaled();
        await Tween.MoveY(_header, 0, SlideTime).Unscaled().End;
    }

    /// <summary>Ends after the last new rank was announced, while the gauge may still be filling with the rest of the experience.</summary>
    /// <param name="experience">The number from which the sparks fly into the gauge.</param>
    public async Task CountUp(Node experience)
    {
        AddMoney(_result.Gold);
        var (level, exp, stamina) = (_result.Before.Level, _result.Before.Exp, Stamina);
        bool isFirst = true;
        foreach (var gain in _result.Ranks)
        {
            int reached = _ranks[gain.Rank].TotalExp;
            await Fill(level, exp, reached, isFirst ? experience : null);
            isFirst = false;
            (level, exp, stamina) = (gain.Rank, reached, stamina + Define.GetMaxStamina(gain.Rank));
            _header.SetCompanyLevel(level);
            _header.SetStamina(stamina, Define.GetMaxStamina(level));
            ShowGauge(level, exp);
            await Director.I.Dialog.ShowDialog(new CompanyRankUp(level), this);
            await ShowRewards(gain.Rewards);
        }
        if (_result.CompanyExp > exp)
            Fill(level, exp, _result.CompanyExp, isFirst ? experience : null).Forget();
    }

    async Task ShowRewards(IReadOnlyList<Reward> rewards)
    {
        if (rewards.Count == 0)
            return;
        AddMoney(rewards.Where(reward => reward.Type is ItemType.Money).Sum(reward => reward.Quantity));
        if (rewards.Where(reward => reward.Type is ItemType.BlackMoney).Sum(reward => reward.Quantity) is > 0 and var seals)
            _header.SetBlackMoneyAnimation(_blackMoney, _blackMoney += seals, CountTime);
        _rankUpRewardDialog.SetRewards(rewards);
        _rankUpRewardDialog.OpenDialog();
        await _rankUpRewardDialog.Closed;
    }

    /// <summary>Counts what has been paid.</summary>
    public void AddMoney(long add)
    {
        if (add > 0)
            _header.SetMoneyAnimation(_money, _money += add, CountTime);
    }

    async Task Fill(int level, int from, int to, Node? experience)
    {
        if (experience is not null)
        {
            _header.StartExperienceEffect(experience);
            await _header.Pause(SparkTime);
        }
        await Tween.Value(_header, from, to, FillTime, exp => ShowGauge(level, (int)exp)).Ease(Ease.Linear).Unscaled().End;
        await _header.Pause(Delay);
    }

    /// <summary>Ends the counting at once. Banners and gifts still wait for the player.</summary>
    public void Hurry() => _header.Hasten();

    void ShowGauge(int level, int exp) =>
        _header.SetCompanyGauge(level, exp, _ranks.GetValueOrDefault(level)?.TotalExp ?? 0, _ranks.GetValueOrDefault(level + 1)?.TotalExp ?? 0, Top);
}
