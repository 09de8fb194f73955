using Stage;

namespace Q8206.Util;

/// <summary>The states that every kind of dialog moves through: closed, opening, open, closing.</summary>
static class DialogStates
{
    public const string None = "Base Layer.None", Stay = "Base Layer.Stay", IsOpen = "isOpen";
    const string Opening = "Base Layer.Open", Closing = "Base Layer.Close";

    /// <param name="pose">How much of it is shown, and how far its paper is, which swings a little beyond its place.</param>
    public static Animator Of(Node dialog, float openSeconds, float closeSeconds, Action<float, float> pose) => new Animator(dialog)
        .Add(None)
        .Add(Opening, openSeconds, part => pose(part, Ease.OutBack.At(part)))
        .Add(Stay)
        .Add(Closing, closeSeconds, part => pose(1 - part, 1 - Ease.InQuad.At(part)))
        .When(IsOpen, true, None, Opening)
        .When(IsOpen, false, Opening, Closing)
        .Then(Opening, Stay)
        .When(IsOpen, false, Stay, Closing)
        .When(IsOpen, true, Closing, Opening)
        .Then(Closing, None);
}
