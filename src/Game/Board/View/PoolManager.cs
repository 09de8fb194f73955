using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.Unit;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku;

/// <summary>Plays the effects of what happens to the team. Each plays once around the leader, and its figure is kept for the next time.</summary>
public sealed class PoolManager(SugorokuMap map, CharacterManager team)
{
    /// <summary>What lies on the ground or behind the leader is a figure of its own, and says so at the end of its name.</summary>
    const string Under = "-under", Behind = "-behind";

    /// <param name="Figures">All of them play together.</param>
    /// <param name="Motion">What the leader does meanwhile.</param>
    sealed record Effect(string[] Figures, SeDefine Sound = SeDefine.None, float Delay = 0, string Motion = "");

    static readonly Dictionary<BoardEffectKind, Effect> Effects = new()
    {
        [BoardEffectKind.Buff] = new(["buff"], SeDefine.PowerUp, Motion: "Cheer_Front"),
        [BoardEffectKind.Debuff] = new(["debuff"], SeDefine.PowerDown, Motion: "Hurt_Front"),
        [BoardEffectKind.Heal] = new(["heal"], SeDefine.Heal, Motion: "Cheer_Front"),
        [BoardEffectKind.Damage] = new(["damage"], SeDefine.DamageEffect, Motion: "Hurt_Front"),
        [BoardEffectKind.Smoke] = new(["smoke"], SeDefine.Smoke),
        [BoardEffectKind.Warp] = new(["warp-start-under", "warp-start"], SeDefine.WarpStart),
        [BoardEffectKind.WarpEnd] = new(["warp-end-under", "warp-end"], SeDefine.WarpEnd),
        [BoardEffectKind.TensionUp] = new(["drive-up-behind"], SeDefine.TensionUp, 0.13f, "Cheer_Front"),
        [BoardEffectKind.TensionDown] = new(["drive-down"], SeDefine.TensionDown, Motion: "Hurt_Front"),
        [BoardEffectKind.ProtectionAmulet] = new(["charm"], SeDefine.ProtectionAmuletWarding),
        [BoardEffectKind.ShopTelephone] = new(["phone"], SeDefine.UsingDeliveryTelephone),
        [BoardEffectKind.AttractionWhistle] = new(["whistle"], SeDefine.AttractionWhistle, Motion: "Cheer_Front"),
        [BoardEffectKind.GodOfDeathSlashing] = new(["slash"], Motion: CharacterManager.Fall),
        [BoardEffectKind.Devil] = new(["puddle-under", "twinkle"], SeDefine.FallOfThunder, 0.3f),
        [BoardEffectKind.Fairy] = new(["twinkle"]),
        [BoardEffectKind.DevilMagic] = new(["bill"], SeDefine.DevilMagic),
        [BoardEffectKind.FairyMagic] = new(["luck"], SeDefine.FairyMagic),
        [BoardEffectKind.Leaving] = new(["puffs"]),
    };

    /// <summary>What plays around the leader; the rest of the board's effects are figures and cards of their own.</summary>
    public static IReadOnlyCollection<BoardEffectKind> Kinds => Effects.Keys;

    /// <summary>Where the figures of the effects are baked.</summary>
    public static IEnumerable<string> Addresses => Effects.Values.SelectMany(effect => effect.Figures).Distinct().Select(AddressOf);

    static string AddressOf(string figure) => $"board/effect/{figure}";

    readonly Dictionary<string, Pool<SkeletonBase>> _pools = [];

    /// <summary>Plays it where the team is.</summary>
    /// <param name="beside">How far beside the leader, in units of pictures.</param>
    public async Task Play(BoardEffectKind kind, Vector2 beside = default)
    {
        var effect = Effects[kind];
        if (effect.Sound is not SeDefine.None)
            Director.I.Sound.PlaySe(effect.Sound, effect.Delay);
        if (effect.Motion != "")
            team.Act(effect.Motion);
        await Task.WhenAll(Array.ConvertAll(effect.Figures, figure => Show(AddressOf(figure), beside)));
        if (effect.Motion != "")
            team.SetDirection(Direction4.Down);
    }

    /// <summary>Few of the effects are seen between two fights, so each is loaded only when it first plays.</summary>
    async Task Show(string address, Vector2 beside)
    {
        if (!_pools.ContainsKey(address) && await Director.I.LocalLoad.LoadAsync<SkeletonData>(address) is { } look)
            _pools.TryAdd(address, CreatePool(address, look));
        if (!_pools.TryGetValue(address, out var pool))
            return;
        var shown = pool.Get();
        shown.Position = team.Position + beside / map.Unit;
        await shown.SetAnimeOneTime("Start");
        pool.Release(shown);
    }

    Pool<SkeletonBase> CreatePool(string address, SkeletonData look) => new(() =>
    {
        var effect = map.Add(new SkeletonBase
        {
            Scale = new(CharacterManager.PersonHeight),
            SortOrder = address.EndsWith(Under) ? SugorokuMap.SpotOrder : address.EndsWith(Behind) ? 0 : SugorokuMap.EffectOrder,
            Z = team.Z + 0.01f, // which only counts among what stands: just behind the leader
        });
        effect.SetResource(look);
        return effect;
    }, static effect => effect.IsActive = true, static effect => effect.IsActive = false);
}
