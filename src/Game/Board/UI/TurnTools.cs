namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// What the player can do before he takes a die: the things that the team carries, and the hand rolled anew. It lies on tabs of the cutting
/// mat, so that nothing looks like a square of the road that runs beside it; while the board is busy it has slipped behind the mat.
/// </summary>
public sealed class TurnTools : TripView, IOverBoard
{
    /// <summary>So much of the screen lies under the mat and its tabs.</summary>
    public const float Covered = 362;

    const float Up = -350, Down = 20, MoveTime = 0.25f;

    /// <summary>How long the hand slides in.</summary>
    const float DiceTime = 1.2f;

    const float Cell = 82.5f, Reshuffle = 110, Left = 104, Outside = 30;

    readonly DataManager _data;
    readonly Node _thingsTab, _reshuffleTab;
    readonly ScrollView _view;
    bool _isUp;

    public TurnTools(DataManager data) : base(data)
    {
        Name = "Tools";
        _data = data;
        (Anchors, Position, Size) = ((Vector2.UnitY, Vector2.One), new(0, Down), new(0, 90));
        _thingsTab = AddTab(0, -Outside);
        _reshuffleTab = AddTab(1, -Reshuffle - 20);
        _reshuffleTab.Width = Reshuffle + 20 + Outside;
        _view = Add(new ScrollView { IsHorizontal = true, IsVertical = false, Anchors = (Vector2.Zero, Vector2.UnitX) });
        (_view.Position, _view.Size) = (new(Left, -12), new(-Left - Reshuffle - 32, 102));
        BtnStatus = Add(new IconButton("team", ScriptLocalization.Sugoroku.Main_Status)
        {
            Name = "Status", Size = new(88, 86), Anchor = default, Position = new(53, 42),
        });
        BtnDiceShuffle = Add(new IconButton("dice", ScriptLocalization.Sugoroku.DiceShuffleFunc_ButtonName)
        {
            Name = "DiceShuffle", Size = new(Reshuffle, 86), Anchor = new(1, 0), Position = new(-Reshuffle / 2 - 14, 42),
        });
        BtnDiceShuffle.Badge.IsActive = true;
    }

    /// <param name="edge">0 at the left edge of the screen, 1 at the right one.</param>
    Node AddTab(int edge, float x) => Add(new Drawn(static (sketch, box) => sketch.Piece(box, 22, 1, Palette.Green, shade: 0))
    {
        Anchor = new(edge, 0), Position = new(x, -Up - Covered), Size = new(0, 150),
    });

    Vector2 IOverBoard.Low => new(0, Covered);
    bool IOverBoard.IsAway => !_isUp;

    /// <summary>Hears what was tapped in the bag.</summary>
    public Action<MasterItemData>? OnTap { get; set; }

    public CommonButton BtnStatus { get; }
    public CommonButton BtnDiceShuffle { get; }

    /// <summary>Shows it while the player has the choice.</summary>
    public void Raise(bool isUp)
    {
        _isUp = isUp;
        Tween.Kill(this);
        Tween.MoveY(this, isUp ? Up : Down, MoveTime).Ease(isUp ? Ease.OutBack : Ease.InQuad, 0.8f);
    }

    /// <summary>For dice that leave nothing to choose: when they lie there, the way to others shows itself.</summary>
    public void PointAtReshuffle() => After(DiceTime, () => BtnDiceShuffle.Swell(.18f, .5f));

    protected override void ShowChanges()
    {
        _reshuffleTab.IsActive = BtnDiceShuffle.IsActive = _data.RemainingDiceShuffles > 0;
        BtnDiceShuffle.Badge.Text = _data.RemainingDiceShuffles.ToString();
        ShowItems();
    }

    /// <summary>Where more things lie than can be seen, half of one is, so that everybody knows to push them along.</summary>
    float StepOf(int things)
    {
        float room = _view.Width;
        return things * Cell <= room + 4 ? Cell : room / (MathF.Floor(room / Cell - .5f) + .5f);
    }

    /// <summary>What stays in the bag keeps its place.</summary>
    void ShowItems()
    {
        var cells = _view.Content.Children.OfType<InventoryItem>().ToList();
        foreach (var gone in cells.Where(cell => !_data.ItemSave.ContainsKey(cell.Item.Id)).ToList())
        {
            cells.Remove(gone);
            gone.Destroy();
        }
        foreach (var (id, save) in _data.ItemSave)
        {
            var cell = cells.Find(cell => cell.Item.Id == id);
            if (cell is null && _data.Tables.ItemMaster.TryGetValue(id, out var item))
            {
                cells.Add(cell = _view.Content.Add(new InventoryItem(item)));
                cell.SetClick(() => OnTap?.Invoke(item));
            }
            cell?.SetData(save.Quantity);
        }
        OnArrange();
    }

    /// <summary>A wider window shows more of the bag.</summary>
    protected override void OnArrange()
    {
        var cells = _view.Content.Children;
        float step = StepOf(cells.Count);
        foreach (var (i, cell) in cells.Index())
            cell.Bounds = SKRect.Create(1 + i * step, 14, 76, 80);
        _view.Content.Size = new(cells.Count * step, 102);
        _thingsTab.Width = Outside + Left + 4 + MathF.Min(cells.Count * step, _view.Width);
    }
}

/// <summary>A thing in the bag, and how many there are of it.</summary>
public sealed class InventoryItem : PressButton
{
    readonly Drawn _card;
    readonly Label _itemNum;

    public InventoryItem(MasterItemData item)
    {
        Item = item;
        Name = $"Item{item.Id}";
        IsSe = false;
        _card = Add(new Drawn(static (sketch, box) => sketch.Piece(box, 16, 1, Palette.Paper, drop: 4)) { Size = new(76, 78), Pivot = new(0.5f) });
        _card.Position = _card.Size / 2;
        _card.Add(new Image { Picture = Director.I.Resource.GetItem(item.Icon), Bounds = new(8, 8, 68, 68) });
        _itemNum = _card.Write("", new SKRect(20, 44, 74, 80),
            Lettering.Number with { Size = 25, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 5 });
    }

    public MasterItemData Item { get; }

    protected override void OnSink(float depth) => _card.Scale = new(1 - 0.06f * depth);

    public void SetData(int quantity) =>
        _itemNum.Text = quantity > 1 ? string.Format(ScriptLocalization.Common.List_MultiplicationValue, quantity) : "";
}
