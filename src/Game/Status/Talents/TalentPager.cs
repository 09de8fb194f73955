/*
 * Shows the sets of talents as pages of tickets, while the talents and locks themselves stay in
 * Talents. After a lock is switched or a draw is made, the set concerned is filled again from
 * there, so the tickets only mirror that state. The page in view is stored in the save, and is
 * opened again from it by ShowSets.
 */
namespace Q8206.OfficeTop;

/// <summary>The five sets of talents, a page each. The set in view is the one in use.</summary>
public sealed class TalentPager : Pager
{
    /// <summary>
    /// SlotStep is the ticket's height of 104 and a gap of 12.
    /// </summary>
    const float High = 590, SlotTop = 8, SlotStep = 116;

    readonly Talents _talents;
    /// <summary>
    /// Indexed by set, then by slot, in the same order as the slots in Talents, since the two are
    /// paired by position.
    /// </summary>
    readonly PotentialItem[][] _items;
    readonly Chads _chads;

    public TalentPager(Talents talents) : base(Define.PotentialMaxSetGroup, High, Palette.Orange)
    {
        _talents = talents;
        _chads = Add(new Chads());
        _items = [.. Enumerable.Range(0, Define.PotentialMaxSetGroup).Select(AddSet)];
    }

    /// <summary>Called when a talent was locked or unlocked.</summary>
    public Action? LockCallback { get; init; }

    PotentialItem[] AddSet(int set)
    {
        var page = AddPage(new Node { Name = $"Set{set}" });
        return
        [
            .. Enumerable.Range(0, Define.PotentialMaxGroupCount).Select(slot =>
            {
                var item = page.Add(new PotentialItem { X = 20 });
                // The lock is changed first, as its result picks the sound and Fill then reads the
                // new state. The callback comes last, so that the owner works out price and
                // buttons from the changed lock.
                item.LockButton.SetClick(() =>
                {
                    Director.I.Sound.PlaySe(_talents.ChangeLock(set, slot) ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
                    Fill(set);
                    LockCallback?.Invoke();
                });
                return item;
            }),
        ];
    }

    /// <summary>On a tall window the tickets lie farther apart.</summary>
    public void Spread(float height)
    {
        // The spare height is shared among the gaps, one more than there are slots. With five
        // slots and 120 to spare, each gap grows by 20: the first ticket lies at 28 and the next
        // at 28 + 136 = 164. A window that is too short gives 0, and so the closest spacing.
        float more = Math.Max(0, height - Head - High), apart = more / (Define.PotentialMaxGroupCount + 1);
        Stretch(Head + High + more);
        foreach (var set in _items)
            foreach (var (slot, item) in set.Index())
                item.Y = SlotTop + apart + slot * (SlotStep + apart);
    }

    /// <summary>Shows all sets anew, with the one in use in view.</summary>
    public void ShowSets()
    {
        // Sets out of view are filled too, because turning a page does not fill it here.
        for (int set = 0; set < _items.Length; set++)
            Fill(set);
        Open(DataStore.Potential.GetIndex());
    }

    /// <summary>Shows the result of a draw in the set in view, with a sound for each rare talent, one after the other.</summary>
    public void ShowDrawn()
    {
        const float Apart = .12f;
        Fill(Index);
        int rare = 0;
        // Locked slots are passed over, as the draw did not touch them. For a blank slot the
        // rarity is null, and the comparison is then false.
        foreach (var (slot, item) in _talents[Index].Zip(_items[Index]))
            if (!slot.Lock && _talents.TalentOf(slot)?.Rarity >= Talents.RareFrom)
            {
                item.Swell(.06f, .3f);
                _chads.Burst(item, 12);
                // The count rises after use, so the sounds start at 0, 0.12, 0.24 and so on.
                Director.I.Sound.PlaySe(SeDefine.CombineEquipment, rare++ * Apart);
            }
    }

    void Fill(int set)
    {
        foreach (var (slot, item) in _talents[set].Zip(_items[set]))
            item.Show(_talents.TalentOf(slot), slot.Lock);
    }

    protected override string TitleOf(int index) => string.Format(ScriptLocalization.Office.Status_PotentialSetName, index + 1);
    /// <summary>
    /// ShowSets reads this index back to choose the page it opens.
    /// </summary>
    protected override void Keep(int index) => DataStore.Potential.SetIndex(index);
}

/// <summary>A talent on its ticket, 500 × 104, with a lock that protects it from draws.</summary>
public sealed class PotentialItem : Node
{
    /// <summary>
    /// The rarity whose tickets get stars and a paper tint of their own.
    /// </summary>
    const int Gold = 5;
    static readonly (float X, float Y)[] Stars = [(234, 14), (302, 24), (224, 62), (276, 58)];

    readonly Drawn _paper;
    readonly RaritySign _rarity;
    readonly Image _icon;
    readonly Label _nameText, _valueText, _blankText;
    readonly Node _talent, _stars;
    /// <summary>
    /// The rarity of the talent on the ticket, or 0 for a blank one. DrawTicket reads it, so it has
    /// to be set before the paper is redrawn.
    /// </summary>
    int _shown;

    public PotentialItem()
    {
        Size = new(500, 104);
        _paper = Add(new Drawn(DrawTicket));
        _paper.Fill();
        _blankText = this.Write(ScriptLocalization.Office.Status_PotentialLockSlotText, new SKRect(40, 20, 460, 82),
            Lettering.Word with { Size = 27, Colour = Palette.Shade(Palette.Stone, .2f) });
        // Holds everything that belongs to a talent, so that one switch hides it all on a blank
        // ticket.
        _talent = Add(new Node { Name = "Talent" });
        _stars = _talent.Add(new Node { Name = "Stars", Opacity = .35f }); // printed on the ticket, beneath the name
        foreach (var (i, (x, y)) in Stars.Index())
            _stars.Icon("star", x, y, 24 + i % 2 * 8);
        _rarity = _talent.Add(new RaritySign(50, 52, 66));
        _icon = _talent.Icon("hp", 96, 24, 56);
        _nameText = _talent.Write("", new SKRect(164, 20, 330, 82), new(29, FontWeight.Black) { Wraps = false });
        _valueText = _talent.Write("", new SKRect(320, 12, 470, 92), Lettering.Number with { Size = 40, Align = Align.Right });
        // Lies to the right of the ticket, beyond the node's own width of 500.
        LockButton = Add(new LockButton { Bounds = new(512, 6, 600, 100) });
    }

    public LockButton LockButton { get; }

    /// <param name="talent">Null for a blank slot.</param>
    public void Show(MasterPotentialData? talent, bool isLocked)
    {
        LockButton.IsLocked = isLocked;
        _blankText.IsActive = talent is null;
        _talent.IsActive = talent is not null;
        _shown = talent?.Rarity ?? 0;
        // Comes before the early return, since a ticket that turns blank needs its plain paper as
        // well. Its old texts may stay, as their parent is hidden.
        _paper.Redraw();
        if (talent is null)
            return;
        _stars.IsActive = _shown == Gold;
        _rarity.Rarity = _shown;
        _icon.Show(Define.GetSpecialStatusIcon(talent.Type));
        _nameText.Text = NameOf(talent);
        _valueText.Text = ValueOf(talent);
    }

    /// <summary>
    /// Shared with the question that StatusPotential asks before a rare talent is replaced, so both
    /// use the same wording.
    /// </summary>
    public static string NameOf(MasterPotentialData talent) => Define.Word(talent.Type);
    public static string ValueOf(MasterPotentialData talent) => string.Format(ScriptLocalization.Common.Status_PlusPercent, talent.Value);

    void DrawTicket(Sketch sketch, SKRect box)
    {
        var paper = _shown == 0 ? Palette.Paper : Palette.Tint(Rarity.Colour(_shown), _shown == Gold ? .25f : .55f);
        Panel.Ticket(sketch, box, paper, 5);
    }
}

/// <summary>A padlock that is open or shut, 88 × 94.</summary>
public sealed class LockButton() : SheetButton(new(88, 94))
{
    public bool IsLocked
    {
        get;
        set
        {
            // Both the colour and the shape depend on this value, so the sheet is redrawn with it.
            field = value;
            Sheet.Redraw();
        }
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 16, 1, IsLocked ? Palette.Yellow : Palette.Card, shade: 6, drop: 4 * Lift);
        // When shut, both legs of the shackle reach y = 44, just inside the body that begins at
        // 42. When open, the right leg ends at 38, above the body and to the side of it.
        sketch.Stroke(IsLocked ? "M32 44V34a12 12 0 0 1 24 0v10" : "M46 44V32a12 12 0 0 1 24 0v6", Palette.Char, 7);
        // The body is 40 wide, so 24 centres it on the 88 of the button. The open shackle sticks
        // out to x = 70, and moving the body to 18 keeps the whole padlock centred at 44.
        float x = IsLocked ? 24 : 18;
        sketch.Piece(SKRect.Create(x, 42, 40, 30), 6, 1, Palette.Steel, 3.6f, 3);
        sketch.Fill($"O{x + 20} 55 5", Palette.Ink);
    }
}
