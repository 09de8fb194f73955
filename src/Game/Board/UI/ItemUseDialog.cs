/*
 * Asks the player about one item and hands the answer back as a bool. Ask has Show fill the panel,
 * opens the dialog and waits for Closed; the answer is true only if the use button was pressed, so
 * cancelling gives false. The panel node lives as long as the dialog, while its contents are built
 * anew for each question.
 */
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

using Words = ScriptLocalization.Sugoroku;

/// <summary>What something in the bag is for, and whether the team shall use it now.</summary>
public sealed class ItemUseDialog : SugorokuDialogBase
{
    const float Wide = 552, Tall = 520;

    readonly Node _panel;

    public ItemUseDialog()
    {
        (IsSound, IsCover, IsBackkey) = (true, true, true);
        _panel = Add(new Node { Name = "Panel", Size = new(Wide, Tall), Pivot = new(0.5f), Anchor = new(0.5f), Y = -8, BlocksTouches = true });
        SetBackkeyAction(CloseByKey);
    }

    protected override void Pose(float shown, float place) => Settle(_panel, shown, place, 0.86f, -2);

    /// <summary>Ends when it has closed.</summary>
    public async Task<bool> Ask(MasterItemData item, int quantity, bool isUseable)
    {
        bool isUsed = false;
        Show(item, quantity, isUseable, () => isUsed = true);
        OpenDialog();
        await Closed;
        return isUsed;
    }

    void Show(MasterItemData item, int quantity, bool isUseable, Action onUse)
    {
        // What the last question left must go first, or the new item would be laid over the old
        // one.
        _panel.DestroyChildren();
        _panel.Add(new Panel()).Fill();
        _panel.Add(new Drawn(static (sketch, _) => sketch.Fill($"O{Wide / 2} 148 86", Palette.Tint(Palette.Yellow, .45f))));
        _panel.Add(new Image { Picture = Director.I.Resource.GetItem(item.Icon), Bounds = SKRect.Create(Wide / 2 - 62, 86, 124, 124) });
        if (quantity > 1)
            _panel.Write(string.Format(ScriptLocalization.Common.List_MultiplicationValue, quantity), new SKRect(310, 186, 430, 238),
                Lettering.Number with { Size = 38, Outline = Palette.Card, OutlineWidth = 6 });
        string effect = EffectOf(item);
        _panel.Write(effect, new SKRect(24, 240, Wide - 24, 284), Lettering.Number with { Size = 30, Colour = Palette.Red, Align = Align.Centre });
        // The text takes the room its neighbours leave: it begins at 242 instead of 282 without an
        // effect line, and ends at 336 instead of 384 when the refusal at 340 has to fit below.
        _panel.Write(Got.DetailOf(item),
            new SKRect(24, effect == "" ? 242 : 282, Wide - 24, isUseable ? 384 : 336),
            Lettering.Body with { Align = Align.Centre, VAlign = VAlign.Middle, LineHeight = 1.35f });
        if (!isUseable)
            _panel.Write(Words.Item_CannotUseFromInventory, new SKRect(24, 340, Wide - 24, 384),
                new(23) { Colour = Palette.Plum, Align = Align.Centre, Wraps = false });

        // Alone, the button is centred at its usual width of 236, from 158 to 394.
        var cancel = _panel.Add(new LabelButton(isUseable ? Words.ButtonCommon_Cancel : Words.ButtonCommon_Close)
        {
            Name = "Cancel", Bounds = isUseable ? new(26, 400, 262, 488) : new((Wide - 236) / 2, 400, (Wide + 236) / 2, 488),
        });
        cancel.SetClick(CloseDialog);
        if (isUseable)
            _panel.Add(new StampButton(Words.ButtonCommon_Use) { Name = "Use", Bounds = new(290, 400, 526, 488) }).SetClick(() =>
            {
                // The answer must be set before closing, since Ask reads it once Closed has ended.
                onUse();
                CloseDialog();
            });
        _panel.Add(new TitleTape(Wide / 2, 4, Got.NameOf(item), size: 34, minWidth: 240, room: 400));
    }

    /// <summary>How much it does, and for how long; empty where that says nothing.</summary>
    public static string EffectOf(MasterItemData item)
    {
        // The buffs are matched as a range, so this depends on the numeric order of ItemEvent.
        if (item.ItemEvent is not (ItemEvent.HPHeal or ItemEvent.BringingItem_HpHeal or >= ItemEvent.Buff_Smoke and <= ItemEvent.Buff_RatioHpHeal))
            return "";
        string value = BuffBar.Write(Define.GetBuffValue(item.EffectUnit, item.Value), item.EffectUnit);
        string turns = item.DurationTurn > 0 ? string.Format(ScreenWord.Board.Turns, item.DurationTurn) : "";
        // The gap is written only between two texts; with a duration of 0 the value stands alone.
        return value == "" || turns == "" ? value + turns : $"{value}  {turns}";
    }
}
