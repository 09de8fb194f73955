namespace Gallery;

/// <summary>Dialogs in front of a quiet screen.</summary>
/// <example>
/// <code>
/// sealed class Soup : DialogPage
/// {
///     public Soup() => Open(new SoupDialog("Pea"));
/// }
/// </code>
/// </example>
abstract class DialogPage : Page
{
    protected DialogPage()
    {
        Add(new ScrollBackGround(Palette.Sky));
        var header = Add(new HeaderManager());
        header.LoadData();
        header.SetActive(true);
    }

    protected void Open(PopUp dialog)
    {
        Add(dialog);
        dialog.OpenDialog();
    }
}
