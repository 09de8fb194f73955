using Stage;

namespace Q8206.Util;

/// <summary>The company's President, who lies on whatever is being read, breathes, and opens one eye when something else is laid on top.</summary>
sealed class President : Image
{
    const float Breath = 3.2f, Lift = 0.035f;

    public President() : base("ui/president")
    {
        Pivot = new(.5f, .64f); // where his belly lies
    }

    public bool IsDisturbed { set => Show(value ? "ui/president-disturbed" : "ui/president"); }

    protected override void OnUpdate()
    {
        float chest = MathF.Sin(Animator.Phase(Breath) * MathF.Tau);
        Scale = new System.Numerics.Vector2(1 - Lift * .3f * chest, 1 + Lift * chest) * .9f;
    }
}
