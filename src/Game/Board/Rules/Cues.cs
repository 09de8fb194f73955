namespace Q8206.World.Sugoroku;

// What can be seen on every trip. Cues of a single event stand beside it.

/// <summary>A new trip begins: the stage is announced and the team arrives.</summary>
public sealed record Opening : Cue;

/// <summary>A trip goes on, after a battle or a restart: the board appears with the team where it stands.</summary>
/// <param name="IsHushed">The music that a fight has silenced stays so.</param>
public sealed record Returning(bool IsHushed = false) : Cue;

/// <summary>A die without a fixed number tumbles and lands with this one up. The squares so far ahead are marked.</summary>
public sealed record DieRolls(DiceKind Kind, int Number) : Cue;

/// <summary>The squares so far ahead are marked.</summary>
public sealed record WayIsMarked(int Squares) : Cue;

/// <summary>The die of an event tumbles and lands with this number up.</summary>
public sealed record EventDieRolls(int Number) : Cue;

/// <summary>The team jumps to the next square.</summary>
public sealed record TeamSteps(SquareInfo Square, Direction4 Direction) : Cue;

/// <summary>The team, and whoever walks with it, turns.</summary>
public sealed record TeamTurns(Direction4 Direction) : Cue;

/// <summary>The walk is over: the steps fall silent, the team turns to the player, the marks on the squares go.</summary>
public sealed record TeamStands : Cue;

/// <summary>The event of a square begins, with the sound and the music that it has.</summary>
public sealed record EventBegins(SquareKind Kind) : Cue;

/// <summary>The event is over: the stage's own music comes back.</summary>
public sealed record EventEnds : Cue;

/// <summary>Something is heard, and the trip goes on.</summary>
public sealed record Heard(SeDefine Sound) : Cue;

/// <summary>A dialog that the player closes.</summary>
/// <param name="IsAuto">It closes by itself.</param>
public sealed record Message(string Title, string Body, bool IsAuto = false) : Cue;

/// <summary>Something that one need not hear twice: the dialog waits for the player only the first time.</summary>
/// <param name="IsKnown">And not even then, since the player has just read it elsewhere.</param>
public sealed record Told(string Title, string Body, bool IsKnown = false) : Cue;

/// <summary>The team has gained or lost gold; it stands over its head, and the counter follows.</summary>
/// <param name="IsLoss">Also of nothing, when there was none to lose.</param>
public sealed record GoldChanges(long Value, bool IsLoss) : Cue;

/// <summary>Everybody has been healed or hurt, by points or by a share of what he can have.</summary>
/// <param name="HasEffect">Hearts, or a sigh; otherwise only the number.</param>
public sealed record HpChanges(float Value, EffectUnit Unit, bool HasEffect) : Cue;

/// <summary>The team has gained or lost drive.</summary>
/// <param name="HasEffect">Flames, or tears; otherwise only the pencil moves.</param>
public sealed record DriveChanges(int Value, bool HasEffect) : Cue;

/// <summary>The team has come by something: an item, a treasure, a buff, a companion.</summary>
/// <param name="Icon">Its picture, as the tables call it.</param>
/// <param name="IsNew">A relic that the company does not own yet.</param>
/// <param name="Worth">What it sells for at home, as a second relic of a kind also does; 0 for what is kept.</param>
/// <param name="Detail">What it is good for; empty for what only sells.</param>
public sealed record Got(ItemGetKind Kind, string Name, string Icon, int Rarity = 0, int Number = 1, bool IsNew = false, int Worth = 0,
    string Detail = "") : Cue
{
    /// <summary>Something to be used on the way.</summary>
    public static Got Item(MasterItemData item) => new(ItemGetKind.InventoryItem, NameOf(item), item.Icon, item.Rarity, Detail: DetailOf(item));

    public static string NameOf(MasterItemData item) => Localization.GetText(LocalizeSheet.ItemName, item.Id) ?? "";

    /// <summary>What it is good for.</summary>
    public static string DetailOf(MasterItemData item) => Localization.GetText(LocalizeSheet.ItemDetail, item.Id) ?? "";
}

// The places to which some squares lead. They stay open until they are left.

/// <summary>The picture of a place opens, and so many of the team walk in.</summary>
public sealed record PlaceOpens(SquareKind Kind, int Guests) : Cue;

/// <summary>What the host says there, page by page. Only what is new to the company waits for the player.</summary>
public sealed record HostSays(params IReadOnlyList<string> Pages) : Cue
{
    /// <summary>Said instead to whoever knows all of it, or to everybody when there is nothing else. It waits for nobody.</summary>
    public string Remark { get; init; } = "";
}

/// <summary>The team leaves the place, and the picture closes.</summary>
public sealed record PlaceCloses : Cue;

/// <summary>An item is used: it rises over the team and is gone.</summary>
/// <param name="Icon">Its picture, as the tables call it.</param>
public sealed record ItemIsUsed(string Icon) : Cue;

/// <summary>The smoke in which the team walked has cleared.</summary>
public sealed record SmokeClears : Cue;

/// <summary>An effect plays around the team.</summary>
/// <param name="Seconds">How long it is watched before the trip goes on.</param>
public sealed record Effect(BoardEffectKind Kind, float Seconds = 0) : Cue;

/// <summary>Enemies: the board closes.</summary>
public sealed record BattleBegins(EnemyGroup Group) : Cue;
