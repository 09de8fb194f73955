namespace Q8206.Util;

/// <summary>Lets developers choose how the next films end. The options are called as in the scripts.</summary>
sealed class FilmDesk : DialogBase
{
    public FilmDesk(RewardedAdStatus? now, Action<RewardedAdStatus?> choose) : base(new DialogCard(new(120, 240, 520, 860), nameof(FilmClub)))
    {
        foreach (var (i, answer) in ((RewardedAdStatus?[])[.. Enum.GetValues<RewardedAdStatus>(), null]).Index())
        {
            var button = Card.Add(new LabelButton(answer?.ToString() ?? "silent") { Bounds = SKRect.Create(40, 80 + i * 102, 320, 86) });
            button.IsEnable = answer != now;
            button.SetClick(() =>
            {
                choose(answer);
                CloseDialog();
            });
        }
    }
}
