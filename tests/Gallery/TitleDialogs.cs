/*
 * Shows three dialogs over the title, one for each picture; all are made at the start, and Motion
 * takes its count from their array.
 */
using Q8206.Title;

namespace Gallery;

/// <summary>What a new player settles after the first tap.</summary>
sealed class TitleDialogs : Page
{
    readonly DialogBase[] _dialogs;

    public TitleDialogs()
    {
        Add(new TitleAnimationManager());
        _dialogs = [Add(new ConsentDialog()), Add(new ChangeNameDialog(isTitleScene: true)), Add(new ChangeNameDialog(isTitleScene: false))];
    }

    public override (int Pictures, int Frames) Motion => (_dialogs.Length, 1);

    public override void Before(int picture)
    {
        // Hides the dialog of the picture before, so that two do not overlap.
        foreach (var dialog in _dialogs)
            dialog.IsActive = false;
        _dialogs[picture].OpenDialog();
        Settle();
    }
}
