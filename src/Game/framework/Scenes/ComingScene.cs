/*
 * Builds a working screen around a notice that the named scene opens later. The constructor makes
 * all the parts and wires the three buttons at the foot; OnStart then registers the back key,
 * fills header and history, and fades in. Return button and back key share Leave, so they lead to
 * the same place.
 */
using Q8206.Data;
using Q8206.Definition;
using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>
/// Stands where a scene is still to be built, with everything that all of them share: header, menu, chronicle and the way back.
/// </summary>
public sealed class ComingScene : Node
{
    readonly SceneName _name;
    readonly HeaderManager _header;
    readonly HistoryDialog _history;

    public ComingScene(SceneName name)
    {
        _name = name;
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .3f)));
        // As wide as the smallest canvas, and in the middle of a wider one.
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        var card = middle.Add(new DialogCard(new(70, 380, 570, 600), NameOf(name), close: false));
        card.Write(Coming.Note, card.Area, Lettering.Heading);
        var foot = Add(
            new Drawn(static (sketch, box) => sketch.Piece(new SKRect(-10, 0, box.Right + 10, box.Bottom + 10), 0, 0, Palette.Manila, shade: 0))
        {
            // Tied to both lower corners, so width 0 means the full width of the canvas, and the
            // strip stands 178 high on its lower edge. The paper is drawn 10 beyond the sides and
            // the bottom, which keeps those edges out of view.
            Anchors = (new(0, 1), new(1, 1)), Size = new(0, 178), Position = new(0, -178),
        });

        _header = Add(new HeaderManager());
        _history = Add(new HistoryDialog());
        var menu = Add(new MenuDialog());
        // The header is given the name again from the stored user data, as it would otherwise go
        // on showing the old one.
        menu.SetChangeNameCallback(() => _header.SetName(DataStore.User.GetUserName()));

        Button(new ReturnButton(), 0).SetClick(Leave);
        Button(new LabelButton(ScriptLocalization.Common.Header_History), 1).SetClick(_history.OpenDialog);
        Button(new LabelButton(ScriptLocalization.Office.OfficeTop_Settings), 2).SetClick(menu.OpenDialog);

        // Places 0, 1 and 2 lie at -206, 0 and 206 from the middle. With a width of 196 that
        // leaves gaps of 10. It returns the button so that the caller can set the click.
        T Button<T>(T button, int place) where T : CommonButton
        {
            button.Size = new(196, 88);
            button.Anchor = new(.5f);
            button.Position = new((place - 1) * 206, -4);
            return foot.Add(button);
        }
    }

    /// <summary>
    /// A scene without a title here shows the name of its enum value.
    /// </summary>
    static string NameOf(SceneName scene) => scene switch
    {
        SceneName.OfficeTop => ScreenWord.Shell.Office,
        SceneName.Shop => ScriptLocalization.Office.OfficeTop_Shop,
        SceneName.Locker => ScriptLocalization.Office.OfficeTop_Dispatch,
        SceneName.MailBox => ScriptLocalization.Office.MailBox_Title,
        _ => scene.ToString(),
    };

    /// <summary>
    /// The office is where the other scenes return to, so leaving the office itself ends the
    /// application.
    /// </summary>
    void Leave()
    {
        if (_name == SceneName.OfficeTop)
            Director.I.Common.EndApplication();
        else
            Director.I.Scene.FadeTo(SceneName.OfficeTop);
    }

    protected override void OnStart()
    {
        Director.I.BackKey.AddKeyCallback(this, Leave);
        _header.LoadData();
        _header.SetActive(true);
        _history.Init();
        // Comes last, so the light is let in only after header and history have been told to load.
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }
}
