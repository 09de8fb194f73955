using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>Somebody who stands about on a screen or in a dialog. He fetches his look by himself, and moves on in a pause.</summary>
/// <param name="name">The figure's file, which begins with the kind of figure that it is.</param>
public sealed class ScreenFigure(string name, string motion = "Idle_Front") : SkeletonGraphic
{
    // Those who belong to no company.
    public const string Norma = "WorldOther001", Bonnie = "WorldOther002", Shopkeeper = "WorldOther003", Vendor = "WorldCompanion003";

    string _motion = motion;

    public ScreenFigure(int employee, string motion = "Idle_Front") : this($"WorldPerson{employee:000}", motion) { }

    /// <summary>Another face, such as "happy"; his own unless set.</summary>
    public string Mood { get; set; } = "";

    protected override void OnWake()
    {
        IgnoresPause = true;
        string path = name.TrimEnd([.. "0123456789"]) switch
        {
            "BattleEnemy" => Define.ResourceLoad.BattleEnemyPath,
            "WorldCompanion" => Define.ResourceLoad.CharaWorldCompanionPath,
            "WorldOther" => Define.ResourceLoad.CharaWorldOtherPath,
            _ => Define.ResourceLoad.CharaWorldPersonPath,
        };
        _ = Director.I.LocalLoad.LoadAsync<SkeletonData>(string.Format(path, name), data =>
        {
            if (data is null || IsGone)
                return;
            Data = data;
            Show();
        });
    }

    /// <summary>Does something else from now on, with another face.</summary>
    public void Turn(string motion, string mood = "")
    {
        if ((_motion, Mood) == (motion, mood))
            return;
        (_motion, Mood) = (motion, mood);
        Show();
    }

    void Show()
    {
        Skeleton?.Wear(Mood);
        Player?.Play(_motion, loop: true);
    }
}
