using Q8206.World.Sugoroku;
using Stage;

namespace Gallery;

/// <summary>What can happen around the leader, one thing after the other.</summary>
sealed class BoardEffects : Board
{
    static readonly TemplateKind[] Kinds = Enum.GetValues<TemplateKind>();

    public override (int, int) Motion => (Kinds.Length, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        Settle(80);
        Find<BoardPresenter>()!.Pool.Play(Kinds[picture]);
        Settle(Program.Number("after") ?? 30);
    }
}
