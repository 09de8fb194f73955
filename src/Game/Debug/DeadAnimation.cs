namespace Q8206.Sample;

/// <summary>Drafts of how an employee, an enemy and a worker fall in battle. The keys A, S and D play them, and F resets the figures.</summary>
sealed class DeadAnimation : Node
{
    /// <summary>Canvas units for a unit of a fight.</summary>
    const float Unit = 110;

    const float Ground = 520, SpinTime = .3f;
    static readonly Vector2 Body = new(120, 160);

    readonly Node _character, _enemy, _worker;

    public DeadAnimation()
    {
        (_worker, _character, _enemy) = (Add(Standing()), Add(Standing()), Add(Standing()));
        _character.Add(new ScreenFigure(1, "Idle") { Position = new(Body.X / 2, Body.Y) });
        _enemy.Add(new ScreenFigure(Define.GetEnemySkeletonName(1), Define.AnimRun) { Position = new(Body.X / 2, Body.Y) });
        _worker.Add(new Image(string.Format(Define.ResourceLoad.IconCharaWorldWorkerPath, "IconWorldWorker001")) { Bounds = new(10, 60, 110, 160) });
        this.Write(ScreenWord.Workshop.FallKeys, new SKRect(20, 560, 620, 680), Lettering.Body with { Align = Align.Centre });
        StandUp();
    }

    /// <summary>An empty node of a figure's size that turns about its middle.</summary>
    static Node Standing() => new() { Size = Body, Pivot = new(.5f) };

    protected override void OnEnable() => Engine.Current.KeyPressed += Listen;
    protected override void OnDisable() => Engine.Current.KeyPressed -= Listen;

    void Listen(InputEvent e)
    {
        if (e.Kind is not InputKind.KeyDown)
            return;
        switch (e.Code)
        {
            case 'a': FallOver(_character); break;
            case 's': FlyAt(_enemy); break;
            case 'd': FallOver(_worker); break;
            case 'f': StandUp(); break;
        }
    }

    /// <summary>Somersaults to the left, and lies flat.</summary>
    static void FallOver(Node one)
    {
        Tween.Sequence(one)
            .Append(Tween.Jump(one, one.Position with { X = one.X - Unit }, 2 * Unit, 1, 1))
            .Join(Tween.Rotate(one, -360, SpinTime).Ease(Ease.Linear).Loops(3))
            .Append(Tween.Scale(one, new Vector2(1, 0), .2f));
    }

    /// <summary>Comes spinning out of the picture.</summary>
    static void FlyAt(Node one)
    {
        Tween.Sequence(one)
            .Append(Tween.MoveY(one, one.Y - 2 * Unit, .5f))
            .Join(Tween.Scale(one, 4, .5f).Ease(Ease.InSine))
            .Join(Tween.Rotate(one, 360, SpinTime).Ease(Ease.Linear).Loops(2))
            .Then(() => one.IsActive = false);
    }

    void StandUp()
    {
        foreach (var (one, x) in (ReadOnlySpan<(Node, float)>)[(_worker, 190), (_character, 330), (_enemy, 500)])
        {
            Tween.Kill(one);
            (one.Position, one.Rotation, one.Scale, one.IsActive) = (new(x, Ground - Body.Y / 2), 0, Vector2.One, true);
        }
    }
}
