/*
 * Sends the baked JSON of each MasterKind but the first through MasterJson.Read and back through
 * GameTables.Write, and expects the same text.
 */
using Bake.Tables;

namespace Bake.Tests.Tables;

public class GameTablesTests
{
    public static TheoryData<MasterKind> Kinds => [.. Enum.GetValues<MasterKind>()[1..]];

    /// <summary>Through the same records and converters that the game reads with.</summary>
    [Theory, MemberData(nameof(Kinds))]
    public void The_game_reads_what_was_baked(MasterKind kind)
    {
        // The record type is known only by its name, so Read is called through reflection.
        var record = typeof(MasterDataBase).Assembly.GetType($"{typeof(MasterDataBase).Namespace}.Master{kind}Data")!;
        var baked = Content.Assets.Text($"Assets/AssetBundle/Master/{kind}/{kind}.json");

        var rows = (IEnumerable<MasterDataBase>)typeof(MasterJson).GetMethod(nameof(MasterJson.Read))!.MakeGenericMethod(record)
            .Invoke(null, [baked])!;

        Assert.Equal(baked, GameTables.Write(record, rows));
    }
}
