/*
 * Maps enum members and ids to the names under which tables, music, sound effects, office motions,
 * enemy figures and talkers' icons are stored. The methods are pure lookups that share no state,
 * so they may be called in any order. Some build on others: the folder name comes from the table
 * name, the tune of a world from the tune's plain name, and the list of an effect's variants from
 * its file name and its number of takes. The static usings let the switches write the members of
 * both sound enums without their type.
 */
namespace Q8206.Definition;

using static BgmDefine;
using static SeDefine;

/// <summary>
/// Fixed values that are in no table: limits, formulas, rules, and the names under which things are stored. They are the same for everybody, and need
/// no running game. For a member without a name the text is empty.
/// </summary>
public static partial class Define
{
    /// <summary>Name of a table and of its file.</summary>
    public static string File(MasterKind kind) => kind is MasterKind.None ? "" : Enum.GetName(kind) ?? "";

    /// <summary>
    /// An empty table name stays empty here, since adding the slash regardless would turn "no
    /// table" into the path "/". Inside this class the bare names File and Directory mean these
    /// methods, so code here that wants the System.IO classes has to qualify them.
    /// </summary>
    public static string Directory(MasterKind kind) => File(kind) is not "" and var name ? name + "/" : "";

    /// <summary>
    /// The numbers follow no formula, so each tune needs its own arm. The result has neither folder
    /// nor extension. FileNameInWorld appends the world in two digits: Field01 gives "BGM0003-02"
    /// in world 2, but plain "BGM0003" in world 3. A tune given an arrangement there must also be
    /// listed here, or its name would be only the suffix, such as "-02".
    /// </summary>
    public static string FileName(BgmDefine music) => music switch
    {
        TitleRetro => "BGM0001",
        OfficeHome => "BGM0002",
        Field01 => "BGM0003",
        Field02 => "BGM0004",
        Field03 => "BGM0005",
        Boss01 => "BGM0006",
        Boss02 => "BGM0007",
        Boss03 => "BGM0008",
        Event01 => "BGM0009",
        Event02 => "BGM0010",
        TitleRaw => "BGM0011",
        Comic => "BGM1001",
        Comic2 => "BGM1002",
        Comic3 => "BGM1003",
        Settlement => "BGM2002",
        _ => "",
    };

    /// <summary>The file of a tune in a world from 1 to 10. Some worlds have arrangements of their own.</summary>
    public static string FileNameInWorld(BgmDefine music, int world) => (music, world) switch
    {
        (Field01, 2 or 4 or 6) or (Field02, 7) or (Field03, 8 or 9 or 10) or (Boss03, 10) => $"{FileName(music)}-{world:00}",
        _ => FileName(music),
    };

    /// <summary>All files of an effect, which may have several variants.</summary>
    public static string[] FileNames(SeDefine effect) => FileName(effect) is { Length: > 0 } file
        ? [file, .. Enumerable.Range(2, TakesOf(effect) - 1).Select(take => $"{file}.{take}")] : [];

    /// <summary>How many variants there are. Effects that are heard very often have several, so that they do not always sound the same.</summary>
    static int TakesOf(SeDefine effect) => effect switch
    {
        CollidingWithEnemy or Critical or EnemyDead or FireballHitting or FallingMeteors or ExplodingMeteors or MissileExplosion => 3,
        VictoryBattle or CharacterMovesThroughSquares or GetGold or NewDiceRefill or BouncingDice or IndicateGachaNormalIcon => 3,
        TextAnimation => 4, // most lines end before the first would repeat, and would all sound alike
        BossAlert => 5, // each calls higher than the one before
        _ => 1,
    };

    /// <summary>
    /// A hyphen belongs to the name of a separate effect, while FileNames marks variants of one
    /// effect with a dot. FireballHitting, with three takes, therefore yields "SE0050-2",
    /// "SE0050-2.2" and "SE0050-2.3", and FireballAppearing only "SE0050". An effect without an arm
    /// gets the empty text, which FileNames turns into an empty array instead of a list of bare
    /// suffixes.
    /// </summary>
    public static string FileName(SeDefine effect) => effect switch
    {
        ButtonOK => "SE0008",
        ButtonCancel => "SE0010",
        ButtonDisable => "SE1001",
        OpenDialog => "SE0002",
        CloseDialog => "SE0003",
        ScrollMove => "SE0006",
        ButtonOKSmall => "SE0007",
        ButtonOKBig => "SE0009",
        GetRewardItem => "SE0011",
        JoinEmployee => "SE0012",
        JoinWorker => "SE0013",
        CareerUp => "SE0014",
        CombineEquipment => "SE0015",
        ChangeLocker => "SE0016",
        OpenLocker => "SE0017",
        SuckedIntoLocker => "SE0018",
        SelectIcon => "SE0019",
        RemoveIcon => "SE0020",
        RunCharacter => "SE0021",
        ChangePage => "SE0022",
        OpenOffice => "SE0023",
        LevelUpOffice => "SE0024",
        IndicateGachaNormalIcon => "SE0025",
        IndicateGachaRareIcon => "SE0026",
        BeforeIndicateGachaIcon => "SE0026-2",
        HealInn => "SE0027",
        ContactWithEnemy => "SE0028",
        LowerSlotLever => "SE0029",
        Footsteps => "SE0029-2",
        SlotReelsSnipping => "SE0030",
        SlotStop => "SE0031",
        SlotRewardAreDetermined => "SE0032",
        EnteringBossBattle => "SE0033",
        RollingDice => "SE0034",
        BouncingDice => "SE0035",
        CharacterMovesThroughSquares => "SE0036",
        CharacterStopsOnSquare => "SE0037",
        CollidingWithEnemy => "SE0038",
        Critical => "SE0039",
        Heal => "SE0040",
        ItemIconDisplay => "SE0040-2",
        ItemIconFlashing => "SE0040-3",
        PowerUp => "SE0041",
        PowerDown => "SE0042",
        UsingSkill => "SE0043",
        FlyingBusinessCards => "SE0044",
        FallingMeteors => "SE0045",
        ExplodingMeteors => "SE0046",
        RunningGiantCreature => "SE0047",
        LockerSummoning => "SE0047-2",
        PowerfulTackle => "SE0048",
        TackleActivationStarting => "SE0048-2",
        LaunchBeam => "SE0049",
        ChargeBeam => "SE0049-2",
        FireballAppearing => "SE0050",
        FireballHitting => "SE0050-2",
        SuperVoice => "SE0051",
        MissileExplosion => "SE0052",
        MissileBeingFired => "SE0052-2",
        FallOfThunder => "SE0053",
        HugeThrustingVigorouslyOutOfTheEarth => "SE0054",
        VictoryBattle => "SE0055",
        DefeatBattle => "SE0056",
        GetGold => "SE0058",
        TextAnimation => "SE0059",
        RewardIsUpOnResultScreen => "SE0060",
        NewDiceRefill => "SE0061",
        Smoke => "SE0062",
        AttractionWhistle => "SE0064",
        ProtectionAmuletWarding => "SE0065",
        ContactWithStrongEnemy => "SE0066",
        OccurPositiveEvents => "SE0067",
        OccurNegativeEvents => "SE0068",
        OpenTreasureChest => "SE0069",
        JumpTreasureChest => "SE0069-2",
        AcquiredRareItem => "SE0070",
        Damaged => "SE0071",
        DamageEffect => "SE0071-2",
        OccurSignificantNegativeEvents => "SE0072",
        GodOfDeathAttacks => "SE0072-2",
        SignsWhenGodOfDeathCreepsUp => "SE0072-3",
        WarpStart => "SE0073",
        WarpEnd => "SE0073-3",
        MagicCircleActivation => "SE0074",
        FairyMagic => "SE0075",
        DevilMagic => "SE0076",
        VictoryBossBattle => "SE0077",
        DisplayingItemsInResults => "SE0078",
        UsingDeliveryTelephone => "SE0079",
        TensionUp => "SE0080",
        TensionDown => "SE0081",
        OpenDialogRetro => "SE0004",
        CloseDialogRetro => "SE0005",
        BossAlert => "SE1002",
        EnemyDead => "SE1004",
        DropTreasure => "SE1005",
        PopupSpeechBubble => "SE1006",
        SwapComicPage => "SE1007",
        ComicFancy => "SE1008",
        SurprisedEffect01 => "SE1009",
        SurprisedEffect02 => "SE1010",
        ComicLockerWind => "SE1011",
        ComicGrass => "SE1012",
        ComicBushes => "SE1013",
        ComicFallingStar => "SE1014",
        ComicOpenLocker => "SE1015",
        ComicAnxietyJingle => "SE1016",
        ComicSlimeJumping => "SE1017",
        MaxTensionGaugeEffect => "SE1018",
        ItemGet => "SE1019",
        SoupSong => "SE1020",
        _ => "",
    };

    /// <summary>Format of an animation's name, for the pattern of the floor and the number of the spot.</summary>
    public static string AnimeName(OfficeAnimation animation)
    {
        // This must stay a plain string: with a dollar sign in front, the braces would be
        // evaluated at once and give "0001". As it is, they survive for a later string.Format,
        // which needs both arguments. Pattern 1 and spot 3 turn the format for Working into
        // "Desk0103".
        const string place = "{0:00}{1:00}";
        // The prefix can't be taken from the member's own name, because Working is stored as
        // "Desk".
        return animation switch
        {
            OfficeAnimation.Walk => OfficeAnimationWalk + place,
            OfficeAnimation.Working => OfficeAnimationDesk + place,
            OfficeAnimation.Sleep => OfficeAnimationSleep + place,
            OfficeAnimation.Rest => OfficeAnimationRest + place,
            OfficeAnimation.Vending => OfficeAnimationVending + place,
            OfficeAnimation.Special => OfficeAnimationSpecial + place,
            _ => "",
        };
    }

    /// <summary>
    /// Pads with zeros to at least four digits and never cuts: 21 gives "BattleEnemy0021", 12345
    /// gives "BattleEnemy12345". Whether such a figure exists is not checked.
    /// </summary>
    public static string GetEnemySkeletonName(uint id) => $"BattleEnemy{id:D4}";

    /// <summary>
    /// The cast is needed because an enum does not accept the format D4 and would throw a
    /// FormatException. The icon hangs on the member's number, not its name: a talker with value 7
    /// gets "IconScenarioTalker0007", so members can be renamed freely, but renumbering them
    /// changes which picture they ask for.
    /// </summary>
    public static string GetTalkerIconFileName(ScenarioTalker talker) => $"IconScenarioTalker{(int)talker:D4}";
}
