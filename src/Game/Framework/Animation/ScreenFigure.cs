using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>A figure on a screen or in a dialog. It loads its own files, and goes on moving while the game is paused.</summary>
/// <param name="name">The figure's file, which begins with the kind of figure that it is.</param>
public sealed class ScreenFigure(string name, string motion = "Idle_Front") : SkeletonGraphic
{
    // Figures who are not employees.
    public const string Norma = "WorldOther001", Bonnie = "WorldOther002", Shopkeeper = "WorldOther003", Vendor = "WorldCompanion003";

    string _motion = motion;

    public ScreenFigure(int employee, string motion = "Idle_Front") : this($"WorldPerson{employee:000}", motion) { }

    /// <summary>The name of a face, such as "happy"; empty for the figure's usual one.</summary>
    public string Mood { get; set; } = "";

    /// <summary>For those who are no people, and come in all sizes: as much as there is for them.</summary>
    public Vector2? Room { get; init; }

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
        Appear(string.Format(path, name)).Forget();
    }

    async Task Appear(string path)
    {
        if (await Director.I.LocalLoad.LoadAsync<SkeletonData>(path).WaitAsync(Gone) is not { } data)
            return;
        Data = data;
        Show();
        if (Room is { } room)
            Fit(room);
    }

    /// <summary>Changes motion and face.</summary>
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
