namespace Q8206.Util;

/// <summary>Sets the game's language: its texts, and the font that belongs to it.</summary>
public sealed class FontManager
{
    /// <summary>The language applied last.</summary>
    public LocalizeType LocalizeType { get; private set; }

    public void SetFont(LocalizeType language)
    {
        if (language == LocalizeType)
            return;
        LocalizeType = language;
        ScriptLocalization.Language = Define.Localize(language);
        Engine.Current.Text.Language = Enum.IsDefined((Language)language) ? (Language)language : Language.Japanese;
    }

    /// <summary>Applies the language that the player has chosen, or else the computer's.</summary>
    public void Wake() => SetFont(DataStore.User.GetLocalize());
}
