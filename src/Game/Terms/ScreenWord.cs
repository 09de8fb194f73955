namespace Q8206;

/// <summary>
/// Words that only one screen prints, like the lines of a form. The catalogue of terms is closed, so they have files of their own in
/// content/texts/screens: one for each class here, written when building.
/// </summary>
public static partial class ScreenWord;
