using System.Text;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Drawers;
using Q8206.Util;
using Q8206.World.Battle;
using Q8206.World.Data;
using Stage;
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
        Files.Figure($"Enemy/Battle/{name}") ?? Files.Figure($"Battle/SkillSkeleton/{name}-en") ?? Files.Figure($"Battle/Summons/{name}"));

    static DrawerTables ReadTables()
    {
        DataStore.Resource = Resource;
        DrawerTables.Register();
        Resource.StartLoadAll();
        return new();
    }

    /// <summary>The roads of a stage; none when there is no such map.</summary>
    public static List<CreatedMapInfo> Routes(int worldId, int stageId)
    {
        Resource.RegisterListMapRoute(worldId, stageId);
        Resource.StartLoadAll();
        return Resource.GetMapRoute(worldId, stageId) ?? [];
    }

    /// <summary>All texts and figures among the baked assets.</summary>
    sealed class Texts : IAssets
    {
        readonly Dictionary<string, (Pack Pack, PackedFile File)> _files = [];

        public Texts()
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "Brindlemoor.slnx")))
                folder = Path.GetDirectoryName(folder)!;
            foreach (var pack in Directory.GetFiles(Path.Combine(folder, "assets"), "*.pack").Select(path => Pack.Open(path)!))
                foreach (var (address, file) in pack.Files)
                    _files[address] = (pack, file);
        }

        public bool IsLoading => false;
        public Picture? Find(string address) => null;
        public void Release(string address) { }

        /// <param name="path">Its folder, which has its name.</param>
        public SkeletonData? Figure(string path) =>
            _files.TryGetValue($"Assets/AssetBundle/{path}/{Path.GetFileName(path)}_SkeletonData.asset", out var found)
                ? SkeletonFile.Read(new MemoryStream(found.Pack.Read(found.File))) : null;

        public void Load<T>(string address, Action<T?> done) where T : class =>
            done(typeof(T) == typeof(string) && _files.TryGetValue(address, out var found)
                ? (T)(object)Encoding.UTF8.GetString(found.Pack.Read(found.File)) : null);
    }
}
