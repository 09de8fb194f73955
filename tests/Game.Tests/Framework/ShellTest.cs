/*
 * Prepares a running game for tests of menus and dialogs, with assets held in memory instead of
 * files. The constructor loads the texts and writes three small tables into Assets; a derived test
 * adds icons, puts a node on screen with Show, which answers its requests, and then uses Click and
 * Read. The texts go into static state, which Dispose replaces again.
 */
using Game.Tests;
using Q8206;

/// <summary>For tests of the menus and dialogs around the scenes: a running game with the few tables and texts that these show.</summary>
public abstract class ShellTest : GameTest
{
    /// <summary>
    /// One text a line: the key, a tab, then the text. The tabs must survive editing.
    /// </summary>
    const string Texts = """
        Common/Header_Money	{0:N0}
        Common/Header_BlackMoney	{0:N0}
        Common/Header_StaminaText	{0}:{1:00}
        Common/Header_StaminaInfinity	endless
        Common/Header_StaminaInfinity_1	{0}:{1:00}:{2:00}
        Common/List_Count	{0}/{1}
        Common/List_MultiplicationMoneyValue	×{0:N0}
        Common/Menu_Percent	%
        Office/History_Year	Year {0}
        Office/History_Month	M{0}
        Office/History_ClearWorld	cleared {0}
        Office/History_JoinCompany	{0} joined
        Office/History_Promotion	{0} is {1}
        CharaName/CharaName_1	Ann
        CharaName/CharaName_2	Bob
        WorldName/WorldName_1	Plains
        Define/CompanyStatus_2	handy
        Common/InduceCharacter_0	{0}-{1}\n{2}
        ItemName/ItemName_1	Funds
        ItemName/ItemName_2	Drink
        """;

    readonly string _language;

    protected FakeAssets Assets { get; }

    protected ShellTest() : this(new FakeAssets()) { }

    /// <summary>
    /// The second constructor exists so that the same assets can go to the base and be kept here.
    /// </summary>
    ShellTest(FakeAssets assets) : base(assets)
    {
        Assets = assets;
        _language = ScriptLocalization.Language;
        ScriptLocalization.Load(_language, Texts);
        Table("CompanyExp", """{"b":1,"c":0},{"b":2,"c":100},{"b":3,"c":300}""");
        Table("CharacterProfile", """{"a":1,"g":"ann"},{"a":2,"g":"bob","c":4,"d":3,"r":1}""");
        Table("Item", """{"a":1,"b":7,"j":"funds"},{"a":2,"b":16,"j":"drink"}""");
    }

    /// <summary>
    /// With two dollar signs single braces are plain text, and only the doubled ones insert the
    /// rows.
    /// </summary>
    void Table(string name, string rows) => Assets.Files[$"Assets/AssetBundle/Master/{name}/{name}.json"] = $$"""{"target":[{{rows}}]}""";

    /// <summary>
    /// Has to be called before the node that asks for the address is shown.
    /// </summary>
    protected Picture Icon(string address, float width, float height) =>
        (Picture)(Assets.Files["Assets/AssetBundle/" + address] = new Picture(default, new(width, height)));

    /// <summary>Adds a node to the screen, and answers all its requests for assets.</summary>
    protected T Show<T>(T node) where T : Node
    {
        Engine.Canvas.Add(node);
        Load();
        return node;
    }

    protected void Load()
    {
        // Repeated, because an answer may lead to new requests.
        while (Assets.IsLoading)
            Assets.Answer();
    }

    protected void Click(Node button)
    {
        Tap(button.WorldPosition);
        Step(40);
    }

    /// <summary>All texts that can be read in a node, from back to front.</summary>
    protected static IEnumerable<string> Read(Node node) =>
        !node.IsActive ? [] : node is Label { Text: not "" } label ? [label.Text] : node.Children.SelectMany(Read);

    public override void Dispose()
    {
        ScriptLocalization.Load(_language, "");
        base.Dispose();
    }
}
