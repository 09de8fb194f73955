using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.Util;
using Q8206.World.UI;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// What lies over the board: counters, the team's stamps, the dice, the way back to the team. It shows the trip and does not own it: who
/// changes the trip tells it the same amount afterwards.
/// </summary>
public sealed class MainUIManager : Node
{
    const float GoldTime = 1, TreasureTime = 0.5f;

    /// <summary>Coins burst from above the team's feet and land on the coin of the counter.</summary>
    const float CoinHeight = 42;
    static readonly Vector2 CoinPlace = new(22, 23);

    readonly DataManager _data;
    readonly TripBar _upperArea;
    readonly Node _charaInfoMiniMain;
    readonly RewardCoins _coins;
    readonly Func<Vector2> _team;
    Routine? _ringing;

    /// <param name="place">Where the team is seen now, on the canvas.</param>
    public MainUIManager(DataManager data, SugorokuMap map, CameraManager camera, Func<Vector2> place)
    {
        Name = "Hud";
        Fill();
        (_data, _team) = (data, place);
        TextAnimation = Add(new TextAnimation(place));
        Guides = new(map, camera, data);
        Buffs = Add(new BuffBar(data));
        _charaInfoMiniMain = Add(new TeamStamps(data));
        BtnCameraReset = Add(new LabelButton(ScreenWord.Board.ToTheTeam)
        {
            Name = "CameraReset", Size = new(240, 80), Anchor = new(0.5f, 1), Position = new(0, -402), IsActive = false,
        });
        BtnCameraReset.BackImage.Icon = "team";
        Tools = Add(new TurnTools(data));
        Hand = Add(new DiceHand(place));
        Hand.Marked += _ => Buffs.CloseDetails();
        _upperArea = Add(new TripBar());
        ShowTrip();
        // New players see the gauge when a lesson fills it for the first time.
        _upperArea.Tension.IsActive = data.State.Tutorial >= TutorialState.Phase3;
        _upperArea.Menu.SetClick(OpenMenu);
        _upperArea.Bag.IsEnable = !data.IsTutorial();
        Menu = new(data, () => Leave());
        _coins = Add(new RewardCoins());
    }

    public DiceHand Hand { get; }
    public TurnTools Tools { get; }
    public BuffBar Buffs { get; }

    /// <summary>The pencil that shows the team's drive.</summary>
    public Node Drive => _upperArea.Tension;

    /// <summary>Opens the menu.</summary>
    public Node MenuButton => _upperArea.Menu;

    /// <summary>Whoever builds the scene puts it in front of everything else.</summary>
    public WorldMenuDialog Menu { get; }

    /// <summary>Ends the trip when the player has had enough of it, and has confirmed that.</summary>
    public Func<Task> Leave { private get; set; } = static () => Task.CompletedTask;

    /// <summary>Leads to what the team has found.</summary>
    public BagButton BtnTreasureInventory => _upperArea.Bag;

    public SquareNumGuides Guides { get; }

    /// <summary>What rises over the team's head.</summary>
    public TextAnimation TextAnimation { get; }

    /// <summary>Brings the view back to the team after the player has looked around.</summary>
    public CommonButton BtnCameraReset { get; }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, () =>
    {
        if (Define.GetAndroidBackkeyEnabledFromSugorokuPhaseStatus(_data.Phase))
            OpenMenu();
    });

    protected override void OnLateUpdate() => Guides.Settle();

    /// <summary>Shows at once what the trip has now.</summary>
    public void ShowTrip()
    {
        _upperArea.Gold.Set(_data.Gold);
        _upperArea.Treasure.Set(_data.TreasureSave.Values.Sum(treasure => treasure.Quantity));
        _upperArea.Tension.Set(_data.CharaList.Values.First().WorldSave.Experience);
    }

    /// <summary>Once a fight has begun, the way home leads through it.</summary>
    void OpenMenu()
    {
        if (_data.Phase is PhaseStatus.Battle)
            return;
        Menu.SwitchReturnButtonEnabled(!_data.IsTutorial() && _data.Phase is not PhaseStatus.End);
        Menu.OpenDialog();
    }

    /// <summary>Marks the squares that a die reaches, as far as its number is known.</summary>
    public void ShowWhereItLeads(DiceKind? die)
    {
        if (die is { } kind && DiceManager.IsFixedDice(kind))
            Guides.OpenSquareNumGuide_Specified(DiceManager.GetDiceNum(kind));
        else
            Guides.CloseSquareNumGuide_All();
    }

    /// <summary>Shows the team's stamps, or waits until there is a team.</summary>
    public void SwitchDisplay_CharaInfoMini(bool value) => _charaInfoMiniMain.IsActive = value;

    /// <summary>Counts the gold up or down, with coins that ring.</summary>
    public void AddGold(long add)
    {
        _ringing?.Stop();
        _ringing = this.RingCoins(GoldTime);
        _upperArea.Gold.Add(add, GoldTime);
    }

    /// <summary>Coins fly to the counter, which then counts them.</summary>
    public async Task RewardGoldAnimation(long value)
    {
        await _coins.Fly(_team() - new Vector2(0, CoinHeight), _upperArea.GoldIcon.WorldPosition + CoinPlace);
        AddGold(value);
    }

    public void AddTreasure(int add) => _upperArea.Treasure.Add(add, TreasureTime);

    public void SetTension(int add)
    {
        _upperArea.Tension.IsActive = true;
        _upperArea.Tension.Add(add);
    }
}
