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
        var card = Add(new DialogCard(new(70, 380, 570, 600), name.ToString(), close: false));
        card.Write(Coming.Note, card.Area, Lettering.Heading);

        var foot = Add(new Node { Bounds = new(0, 958, 640, 1136) });
        Add(foot);
        foot.Anchors = (new(0, 1), new(1, 1));
        foot.Position = new(0, -178);
        foot.Size = new(0, 178);
        foot.Add(new Drawn(static (sketch, box) => sketch.Piece(new SKRect(-10, 0, box.Right + 10, box.Bottom + 10), 0, 0, Palette.Manila, shade: 0))).Fill();

        _header = Add(new HeaderManager());
        _history = Add(new HistoryDialog());
        var menu = Add(new MenuDialog());
        menu.SetChangeNameCallback(() => _header.SetName(DataStore.User.GetUserName()));

        Button(new ReturnButton(), 0).SetClick(Leave);
        Button(new LabelButton(ScriptLocalization.Common.Header_History), 1).SetClick(_history.OpenDialog);
        Button(new LabelButton(ScriptLocalization.Office.OfficeTop_Settings), 2).SetClick(menu.OpenDialog);

        T Button<T>(T button, int place) where T : CommonButton
        {
            button.Bounds = SKRect.Create(16 + place * 206, 40, 196, 88);
            return foot.Add(button);
        }
    }

    void Leave()
    {
        if (_name == SceneName.OfficeTop) Director.I.Common.EndApplication(); else Director.I.Scene.FadeTo(SceneName.OfficeTop);
    }

    protected override void OnStart()
    {
        Director.I.BackKey.AddKeyCallback(this, Leave);
        _header.LoadData();
        _header.SetActive(true);
        _history.Init();
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }
}
