/*
 * Compares two answers for the types of the game assembly: whether a type carries the
 * NothingLeadsHere attribute, and whether Reach got to it. Reach starts at the program's entry
 * point and at some further roots, such as the scenes that NamedScenes picks out by searching the
 * source text. Where the two answers agree, the type is reported, because a marked type should be
 * out of reach and an unmarked one within it.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Q8206;
using Q8206.World.Sugoroku;
using Stage.Desktop;

public sealed class MarkTests
{
    /// <summary>Made while the game is built, for all texts and fields alike.</summary>
    static readonly Type[] Generated = [typeof(ScriptLocalization), typeof(ScriptTerms), typeof(ScreenWord)];

    [Fact]
    public void Whatever_nothing_in_the_game_leads_to_is_marked_so()
    {
        var program = Assembly.Load("Brindlemoor");
        // Closed methods are skipped when other code merely leads to them, so that naming
        // SceneList does not make all its scenes count as used.
        var reach = new Reach(program, typeof(Director).Assembly, typeof(Node).Assembly, typeof(DesktopHost).Assembly)
        {
            IsClosed = static method => method.DeclaringType!.DeclaringType == typeof(SceneList), // these make the scenes
        };
        reach.Follow(program.EntryPoint!);
        // An unreached type does not pass on its attributes, so the mark has to be a root of its
        // own.
        reach.Follow(typeof(NothingLeadsHereAttribute));
        foreach (var scene in NamedScenes())
            reach.Follow(scene);
        foreach (var simulated in (Type[])[typeof(UnseenTrip), typeof(Unseen)]) // ./simulate plays with these
            reach.Follow(simulated);

        // A nested type is judged only if its outer type is reached; otherwise the outer type
        // answers for it.
        var types = typeof(Director).Assembly.GetTypes().Where(type => !type.FullName!.Contains('<') && !LeavesNoTrace(type)
            && type.DeclaringType is var around && (around is null || reach.Has(around) && !Generated.Contains(around))).ToList();

        string[] wrong =
        [
            .. from type in types
               let isMarked = type.IsDefined(typeof(NothingLeadsHereAttribute))
               where isMarked == reach.Has(type)
               orderby type.FullName
               select isMarked ? $"{type} is used by now: take its mark [NothingLeadsHere] away." : $"{type} is used by nothing that the game leads to: use it, delete it, or mark it [NothingLeadsHere].",
        ];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));
    }

    /// <summary>Constants are copied to wherever they are used.</summary>
    static bool LeavesNoTrace(Type type) => type is { IsAbstract: true, IsSealed: true } && type.GetMethods(BindingFlags.DeclaredOnly
        | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic).Length == 0;

    /// <summary>What makes the scenes that other code names, and the developers' pages, which an argument of the program opens.</summary>
    static IEnumerable<MethodInfo> NamedScenes()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Brindlemoor.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        // SceneList.cs is left out so that the list's own entries do not count as uses. A name in
        // a comment or a string does count.
        string code = string.Concat(Directory.GetFiles(Path.Combine(folder, "src/Game"), "*.cs", SearchOption.AllDirectories)
            .Where(static file => Path.GetFileName(file) != "SceneList.cs").Select(File.ReadAllText));
        // Looked up by its private name, so renaming the field in SceneList breaks this.
        var scenes = (Dictionary<SceneName, Func<Node>>)typeof(SceneList).GetField("_scenes", BindingFlags.Instance | BindingFlags.NonPublic)!
            .GetValue(new SceneList())!;
        // The word boundaries keep a scene's name from matching a longer name that begins alike.
        return from scene in scenes
               where Regex.IsMatch(code, $@"\bSceneName\.{scene.Key}\b") || scene.Key is SceneName.DebugTop or SceneName.DebugOfficeTop
               select scene.Value.Method;
    }
}
