using Q8206.World.Sugoroku;

namespace Gallery;

/// <summary>What can happen around the leader, one thing after the other.</summary>
sealed class BoardEffects : Board
{
    static readonly BoardEffectKind[] Kinds = [.. PoolManager.Kinds];

    public override (int, int) Motion => (Kinds.Length, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        Settle(80);
        Find<BoardPresenter>()!.Pool.Play(Kinds[picture]);
        Settle(Program.Number("after") ?? 30);
    }
}

/// <summary>Norma and Bonnie at the team's side: they walk along and do their magic.</summary>
sealed class BoardFollowers : Board
{
    public override (int, int) Motion => (16, 12);

    public override void Before(int picture)
    {
        base.Before(picture);
        var board = Find<BoardPresenter>()!;
        if (picture == 0)
        {
            foreach (var who in (ReadOnlySpan<BuffType>)[BuffType.Devil, BuffType.Fairy])
                board.Chara.Followers.Join(who).Forget();
            Settle();
            Take(0);
        }
        if (picture == 10)
            board.Show(new FollowerCasts(BuffType.Fairy)).Forget();
        if (picture == 13)
            board.Show(new FollowerLeaves(BuffType.Devil)).Forget();
    }
}
