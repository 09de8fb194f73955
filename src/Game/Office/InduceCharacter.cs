namespace Q8206.OfficeTop;

/// <summary>The banner that names the employee who can be hired after clearing the next world. 288 × 76.</summary>
public sealed class InduceCharacter : SheetButton
{
    readonly Label _descriptionText, _nameText;
    readonly Photo _iconImage;

    public InduceCharacter() : base(new(288, 76))
    {
        _descriptionText = Sheet.Write("", new SKRect(84, 4, 280, 36), new(21) { Wraps = false });
        _nameText = Sheet.Write("", new SKRect(84, 34, 232, 72), new(28, FontWeight.Black) { Wraps = false });
        _descriptionText.IsRich = _nameText.IsRich = true;
        Sheet.Icon("play", 244, 36, 34);
        _iconImage = Sheet.Add(new Photo { Bounds = new(7, -2, 73, 72) });
        IsActive = false;
    }

    /// <summary>The last world that the company has cleared; 0 for none.</summary>
    public int ClearMaxId { get; private set; }

    protected override void DrawSheet(Sketch sketch, SKRect box) => sketch.Piece(box, 10, 2, Sheet.In(Palette.Yellow), drop: 5 * Lift);

    /// <summary>Shows the employee for the next world. After the last world there is none, and the banner is hidden.</summary>
    public void InitInduceCharacter(HomeTables tables)
    {
        ClearMaxId = DataStore.World.GetWorldProgressList().Where(static row => row is { StageId: Define.LastStage, ClearCount: > 0 })
            .Select(static row => row.Id).DefaultIfEmpty().Max();
        var colleague = tables.CharacterProfileMaster.Values
            .FirstOrDefault(profile => profile.IsInduce && (profile.ScoutId, profile.ScoutArea) == (ClearMaxId + 1, Define.LastStage));
        IsActive = colleague is not null;
        if (colleague is not null)
            SetText(colleague.Id, colleague.ScoutId, colleague.ScoutArea);
    }

    /// <summary>The first line says what to do, the second for whom.</summary>
    void SetText(int characterId, int clearWorld, int clearStage)
    {
        string name = Localization.GetText(LocalizeSheet.CharaName, characterId) ?? "";
        string[] lines = string.Format(ScriptLocalization.Common.InduceCharacter_0, clearWorld, clearStage, name).Split('\n', 2);
        (_descriptionText.Text, _nameText.Text) = (lines[0], lines[^1]);
        _iconImage.ShowEmployee(characterId);
    }
}
