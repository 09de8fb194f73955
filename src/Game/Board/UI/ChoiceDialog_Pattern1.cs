using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

using Words = ScriptLocalization.Sugoroku;

/// <summary>
/// The goods of a shop. A tap takes one, a second tap puts it back; what it does stands below. What is too dear cannot be taken up, but whoever
/// saves for it can read what it does.
/// </summary>
public sealed class ChoiceDialog_Pattern1 : SugorokuDialogBase
{
    /// <summary>
    /// So high that its buttons lie above the answers to the question whether to leave: a second tap in the same place answers nothing, and buys
    /// nothing.
    /// </summary>
    const float Middle = 138;

    const float Tall = 542;

    readonly Node _panel, _goods;
    readonly Label _itemNameText, _descriptionText;
    readonly CommonButton _buttonBuy, _buttonCancel;
    IReadOnlyList<Good> _list = [];
    int _read;

    /// <summary>The place of the good that is taken; −1 for none.</summary>
    int _selected = -1;

    public ChoiceDialog_Pattern1()
    {
        _panel = Add(new Node { Name = "Panel", Size = new(600, Tall), Pivot = new(0.5f), Anchor = new(0.5f), Y = Middle, BlocksTouches = true });
        _panel.Add(new Panel()).Fill();
        _goods = _panel.Add(new Node { Name = "Goods" });
        _itemNameText = _panel.Write("", new SKRect(32, 308, 568, 348), Lettering.Heading with { Size = 30, Wraps = false });
        _descriptionText = _panel.Write("", new SKRect(32, 348, 568, 424), Lettering.Body with { Align = Align.Centre });
        _buttonCancel = _panel.Add(new LabelButton(ScreenWord.Board.BuyNothing) { Name = "Cancel", Bounds = new(28, 431, 284, 519) });
        _buttonBuy = _panel.Add(new StampButton(Words.ButtonCommon_Buy) { Name = "Buy", IsCostly = true, Bounds = new(316, 431, 572, 519) });
        _panel.Add(new TitleTape(300, 4, Words.Square_Shop_Body_Notice_1, size: 34, minWidth: 260, room: 400));
    }

    protected override void Pose(float shown, float place) => Settle(_panel, shown, place, 0.86f, -2);

    /// <summary>Ends when it has closed, with the place of what the player buys; null for nothing.</summary>
    /// <param name="isReduced">The prices are lower than usual, and shine.</param>
    public async Task<int?> Ask(IReadOnlyList<Good> goods, bool isReduced)
    {
        Lay(goods, isReduced);
        var answer = this.Await<int?>(choose =>
        {
            _buttonBuy.SetClick(() => choose(_selected));
            _buttonCancel.SetClick(() => choose(null));
        });
        OpenDialog();
        int? chosen = await answer;
        await Close();
        return chosen;
    }

    void Lay(IReadOnlyList<Good> goods, bool isReduced)
    {
        _list = goods;
        _goods.DestroyChildren();
        for (int i = 0; i < goods.Count; i++)
        {
            int place = i;
            _goods.Add(new GoodButton(goods[i], isReduced) { Name = $"Good{i + 1}", Bounds = SKRect.Create(26 + i * 186, 52, 176, 246) })
                .SetClick(() => Look(_read == place ? -1 : place));
        }
        Look(-1);
    }

    void Look(int place)
    {
        _read = place;
        _selected = place >= 0 && _list[place].IsSelectable ? place : -1;
        foreach (var (i, good) in _goods.Children.OfType<GoodButton>().Index())
            good.IsSelected = i == _selected;
        _itemNameText.Text = place < 0 ? "" : $"{Got.NameOf(_list[place].Item)}  {ItemUseDialog.EffectOf(_list[place].Item)}";
        _descriptionText.Text = place < 0 ? ScreenWord.Board.PickUpGoods : Localization.GetText(LocalizeSheet.ItemDetail, _list[place].Item.Id) ?? "";
        _buttonBuy.IsEnable = _selected >= 0;
    }

    /// <summary>A card with its price.</summary>
    sealed class GoodButton : PressButton
    {
        readonly PaperNode _card;
        readonly Node _check;

        public GoodButton(Good good, bool isReduced)
        {
            _card = Add(new PaperNode(Draw) { IsGrey = !good.IsSelectable, Pivot = new(0.5f) });
            _card.Size = new(176, 246);
            _card.Position = _card.Size / 2;
            var icon = _card.Add(new Image { Picture = Director.I.Resource.GetItem(good.Item.Icon), Bounds = new(40, 8, 136, 104) });
            _card.Match(icon);
            _card.Write(Got.NameOf(good.Item), new SKRect(8, 108, 168, 180), Lettering.Word with { Size = 26, LineHeight = 1.15f, Wraps = true });
            _card.Match(_card.Icon("gold", 16, 190, 36));
            _card.Write($"{good.Price:N0}", new SKRect(54, 188, 154, 228), Lettering.Number with
            {
                Size = 28,
                Align = Align.Right,
                Colour = !good.IsSelectable ? Palette.Stone : isReduced ? Palette.Yellow : Palette.Card,
            });
            _check = _card.Icon("check", 136, -14, 54);
        }

        public bool IsSelected
        {
            get;
            set
            {
                field = value;
                _check.IsActive = value;
                _card.Redraw();
            }
        }

        protected override void OnSink(float depth) => _card.Scale = new(1 - 0.04f * depth);

        void Draw(Sketch sketch, SKRect box)
        {
            var paper = _card.IsGrey ? Palette.PaperShade : IsSelected ? Palette.Tint(Palette.Leaf, .45f) : Palette.Paper;
            sketch.Piece(box, 16, 1, paper, IsSelected ? 6 : 4, 5, IsSelected ? 2 : 6);
            sketch.Piece(new SKRect(10, box.Bottom - 62, box.Right - 10, box.Bottom - 14), 10, 2, Palette.Char, 3, 0);
        }
    }
}
