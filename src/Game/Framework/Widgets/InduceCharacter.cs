using Q8206.Data;
using Q8206.Definition;
using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>The banner that names the next goal: who can be hired, at once or for clearing which world, or what else there is. 288 × 76.</summary>
public sealed class InduceCharacter : SheetButton
{
    const int LastStage = 3;

    readonly Label _descriptionText, _nameText;
    readonly Photo _iconImage;

    /// <summary>The highest world that is completed; 0 for none.</summary>
    public int ClearMaxId { get; set; }

    public InduceCharacter() : base(new(288, 76))
    {
        _descriptionText = Sheet.Write("", new SKRect(84, 4, 280, 36), new(21) { Wraps = false });
        _nameText = Sheet.Write("", new SKRect(84, 34, 232, 72), new(28, FontWeight.Black) { Wraps = false });
        _descriptionText.IsRich = _nameText.IsRich = true;
        Sheet.Icon("play", 244, 36, 34);
        _iconImage = Sheet.Add(new Photo { Bounds = new(7, -2, 73, 72) });
        IsActive = false;
    }

    protected override void DrawSheet(Sketch sketch, SKRect box) => sketch.Piece(box, 10, 2, Sheet.In(Palette.Yellow), drop: 5 * Lift);

    public void SetInduceButton(Action? action) => SetClick(action);
    public void SetInduceButtonEnabled(bool isEnabled) => IsEnable = isEnabled;

    public void SetIcon(Picture? sprite) => _iconImage.Picture = sprite;

    public void SetText(int characterId, int clearWorld, int clearStage)
    {
        // The first line says what to do, the second for whom.
        string[] lines = string.Format(ScriptLocalization.Common.InduceCharacter_0, clearWorld, clearStage,
            Localization.GetText(LocalizeSheet.CharaName, characterId)).Split('\n', 2);
        SetText(lines[0], lines.ElementAtOrDefault(1) ?? "");
    }

    void SetText(string description, string name) => (_descriptionText.Text, _nameText.Text) = (description, name);

    /// <summary>Names another goal.</summary>
    /// <param name="id">The employee, for a goal without an icon.</param>
    public void Show(int id, string icon, string task, string name)
    {
        if (icon == "")
            _iconImage.ShowEmployee(id);
        else
            (_iconImage.Who, _iconImage.Picture) = (id, Engine.Current.Assets.Find(icon));
        SetText(task, name);
        IsActive = true;
    }

    /// <summary>Finds out who is next. The banner shows when his picture has come, and not at all when nobody is left.</summary>
    public void InitInduceCharacter()
    {
        IsActive = false;
        ClearMaxId = DataStore.World.GetWorldProgressList().Where(row => row is { StageId: LastStage, ClearCount: > 0 }).Select(row => row.Id)
            .DefaultIfEmpty().Max();
        if (ClearMaxId >= Define.LastWorld)
            return;
        int world = Math.Clamp(ClearMaxId + 1, 1, Define.LastWorld);
        DataStore.Character.LoadCharacterProfileMaster(profiles =>
        {
            if (IsGone || profiles.Find(row => row.ScoutId == world && row.ScoutArea == LastStage && row.IsInduce) is not { } next)
                return;
            var resource = Director.I.Resource;
            resource.LoadIconOfficePersonMini(next.MiniIconName, () =>
            {
                if (IsGone || resource.GetIconOfficePersonMini(next.MiniIconName) is not { } icon)
                    return;
                _iconImage.Who = next.Id;
                SetIcon(icon);
                SetText(next.Id, world, LastStage);
                IsActive = true;
            });
        });
    }
}
