using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>Somebody who stands about on a screen or in a dialog. He fetches his look by himself, and moves on in a pause.</summary>
/// <param name="kind">Person, Other, Companion or, for foes, Enemy.</param>
/// <param name="name">The figure's file.</param>
public sealed class ScreenFigure(string kind, string name, string motion = "Idle_Front") : SkeletonGraphic
{
    string _motion = motion;

    /// <summary>Another face, such as "happy"; his own unless set.</summary>
    public string Mood { get; set; } = "";

    protected override void OnWake()
    {
        IgnoresPause = true;
        string path = kind switch
        {
            "Enemy" => Define.ResourceLoad.BattleEnemyPath,
            "Companion" => Define.ResourceLoad.CharaWorldCompanionPath,
            "Other" => Define.ResourceLoad.CharaWorldOtherPath,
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
