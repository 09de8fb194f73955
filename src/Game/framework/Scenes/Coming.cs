namespace Q8206.Util;

/// <summary>What is still to be built says so.</summary>
public static class Coming
{
    public static string Note => ScreenWord.Of("ただいま準備中です。", "This opens soon.", "지금 준비 중입니다.", "目前準備中。", "正在准备中。");

    /// <param name="title">What the player asked for.</param>
    public static void Say(string title) => Director.I.Dialog.OpenDialog(title, Note);
}
