using System.Text;
using Q8206;
using Q8206.Drawers;
using Q8206.World.Battle;
using Q8206.World.Data;
using Stage.Skeletons;

/// <summary>The game's own tables, maps and foes, read at once, for whoever plays without a scene.</summary>
public static class BakedBoards
{
    static readonly Texts Files = new();
    static readonly ResourceManager Resource = new(Files);

    public static DrawerTables Home { get; } = ReadTables();
    public static RunTables Tables => Home;

    /// <summary>Foes and effects, with which fights reckon. How our people look is nobody's business here.</summary>
    public static BattleFigures Figures { get; } = new(Tables, name =>
        Files.Figure($"Enemy/Battle/{name}") ?? Files.Figure($"Battle/SkillSkeleton/{name}-en") ?? Files.Figure($"Battle/Summons/{name}"),
        static _ => null, static name => Files.Find($"Assets/AssetBundle/Battle/SkillSprite/{name}.png"));

    static DrawerTables ReadTables()
    {
        DataStore.Resource = Resource;
        DrawerTables.Register();
        Resource.StartLoadAll();
        return new();
    }

    /// <summary>The employee who has a skill. Next week it may be another.</summary>
    public static int WhoHas(this RunTables tables, SkillTemplate skill) =>
        tables.CharacterMaster.Values.First(step => tables.SkillMaster[step.SkillID].Template == skill).Id;

    /// <summary>The roads of a stage; none when there is no such map.</summary>
    public static List<CreatedMapInfo> Routes(int worldId, int stageId)
    {
        Resource.RegisterListMapRoute(worldId, stageId);
        Resource.StartLoadAll();
        return Resource.GetMapRoute(worldId, stageId) ?? [];
    }

    /// <summary>What people say on the board, in all languages.</summary>
    public static IEnumerable<string> SquareTexts =>
        from language in ScriptLocalization.Languages
        from line in Files.Text(ScriptLocalization.AddressOf(language)).Split('\n')
        where line.StartsWith("Sugoroku/Square_")
        select line.Split('\t')[1].Replace("\\n", "\n");

    /// <summary>All texts and figures among the baked assets, and how large pictures are.</summary>
    sealed class Texts : IAssets
    {
        readonly Dictionary<string, (Pack Pack, PackedFile File)> _files = [];
        readonly Dictionary<string, Picture> _pictures = [];

        public Texts()
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "Brindlemoor.slnx")))
                folder = Path.GetDirectoryName(folder)!;
            foreach (var pack in Directory.GetFiles(Path.Combine(folder, "assets"), "*.pack").Select(path => Pack.Open(path)!))
            {
                foreach (var (address, file) in pack.Files)
                    _files[address] = (pack, file);
                foreach (var (address, picture) in pack.Pictures)
                    _pictures[address] = new(default, picture.Size);
            }
        }

        public bool IsLoading => false;
        public Picture? Find(string address) => _pictures.GetValueOrDefault(address);

        public string Text(string address) => Encoding.UTF8.GetString(_files[address].Pack.Read(_files[address].File));

        /// <param name="path">Its folder, which has its name.</param>
        public SkeletonData? Figure(string path) =>
            _files.TryGetValue($"Assets/AssetBundle/{path}/{Path.GetFileName(path)}_SkeletonData.asset", out var found)
                ? SkeletonFile.Read(new MemoryStream(found.Pack.Read(found.File))) : null;

        public Task<T?> Load<T>(string address) where T : class =>
            Task.FromResult(typeof(T) == typeof(string) && _files.ContainsKey(address) ? (T)(object)Text(address) : null);
    }
}
