namespace Q8206.Cooperation;

/// <summary>A button of <see cref="CooperationCommonDialog"/>.</summary>
/// <param name="Act">What it does. The dialog closes only if that succeeds; a button without an action just closes it.</param>
/// <param name="Sound">Heard when it is tapped.</param>
public sealed record Choice(string Text, SKColor Colour, Func<Task<bool>>? Act = null, SeDefine Sound = SeDefine.ButtonOKSmall);

/// <summary>Asks or tells something about another game, with one or two coloured buttons.</summary>
public sealed class CooperationCommonDialog : DialogBase
{
    /// <param name="close">Whether it can be left without a choice.</param>
    public CooperationCommonDialog(string title, string body, bool close, params IReadOnlyList<Choice> choices)
        : base(new DialogCard(new(40, 300, 600, 800), title, close))
    {
        Card.Write(body, new SKRect(28, 70, 532, 360), Lettering.Body with { Align = Align.Centre, LineHeight = 1.35f, Size = 28 });
        const float wide = 240, step = 260;
        foreach (var (i, choice) in choices.Index())
        {
            float left = 280 - wide / 2 + (i - (choices.Count - 1) / 2f) * step;
            var button = Card.Add(new StampButton(choice.Text)
            {
                Name = i + 1 < choices.Count ? "No" : "Yes", Bounds = new(left, 376, left + wide, 470),
            });
            button.SetColor(choice.Colour);
            button.SetSE(choice.Sound);
            button.SetClick(() => Choose(choice));
        }
    }

    /// <summary>Tells something that needs no answer.</summary>
    public static CooperationCommonDialog Note(string title, string body) =>
        new(title, body, close: false, new Choice(ScriptLocalization.Common.Button_Ok, Define.CooperationColor_Blue));

    async Task Choose(Choice choice)
    {
        if (choice.Act is null || await choice.Act().WaitAsync(Gone))
            CloseDialog();
    }
}
