using System.Numerics;
using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.Unit;
using Stage;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku;

/// <summary>What happens to the team and can be seen: it plays once around the team's feet and is kept for the next time.</summary>
public sealed class PoolManager(SugorokuMap map, CharacterManager team)
{
    /// <summary>A kind of effect: its figure, and when what is heard.</summary>
    sealed record Effect(string Name, SeDefine Sound, float Delay = 0);

    static readonly Dictionary<TemplateKind, Effect> Effects = new()
    {
        [TemplateKind.Buff] = new("buff", SeDefine.PowerUp), [TemplateKind.Debuff] = new("debuff", SeDefine.PowerDown),
        [TemplateKind.Heal] = new("heal", SeDefine.Heal),
        [TemplateKind.Damage] = new("damage", SeDefine.DamageEffect), [TemplateKind.Smoke] = new("smoke", SeDefine.Smoke),
        [TemplateKind.WarpStart] = new("warp", SeDefine.WarpStart), [TemplateKind.WarpEnd] = new("warp", SeDefine.WarpEnd),
        [TemplateKind.TensionUp] = new("drive-up", SeDefine.TensionUp, 0.13f), [TemplateKind.TensionDown] = new("drive-down", SeDefine.TensionDown),
        [TemplateKind.GodOfDeathSlashing] = new("slash", SeDefine.OccurSignificantNegativeEvents),
    };

    /// <summary>Where the figures of the effects are baked.</summary>
    public static IEnumerable<string> Addresses => Effects.Values.Select(AddressOf).Distinct();

    static string AddressOf(Effect effect) => $"board/effect/{effect.Name}";

    readonly Dictionary<string, Pool<SkeletonBase>> _pools = [];

    public void Add(string address, SkeletonData look) => _pools[address] = new(() =>
    {
        var effect = map.Add(new SkeletonBase { Scale = new(CharacterManager.PersonHeight), SortOrder = SugorokuMap.EffectOrder });
        effect.SetResource(look);
        return effect;
    }, static effect => effect.IsActive = true, static effect => effect.IsActive = false);

    /// <summary>Plays it where the team is.</summary>
    public void Play(TemplateKind kind, Action? onComplete = null)
    {
        var effect = Effects[kind];
        Director.I.Sound.PlaySe(effect.Sound, effect.Delay);
        if (!_pools.TryGetValue(AddressOf(effect), out var pool))
        {
            onComplete?.Invoke();
            return;
        }
        var shown = pool.Get();
        shown.Position = team.Position - new Vector2(0, 0.16f);
        shown.SetAnimeOneTime("Start", () =>
        {
            pool.Release(shown);
            onComplete?.Invoke();
        });
    }
}

/// <summary>What can happen to the team.</summary>
public enum TemplateKind { Buff, Debuff, Heal, Damage, Smoke, WarpStart, WarpEnd, TensionUp, TensionDown, GodOfDeathSlashing }
