/*
 * Checks that a load by LocalLoadManager stays open until FakeAssets.Answer is called, and then
 * ends with the file's content or, for an unknown name, with null.
 */
namespace Game.Tests.Framework;

public sealed class LocalLoadTests : IDisposable
{
    static readonly NullGraphics Graphics = new();
    readonly FakeAssets _assets = new() { Files = { ["greeting"] = "Hello" } };
    readonly Engine _engine;

    public LocalLoadTests() =>
        _engine = new(Graphics, new TextPainter(new Atlas(Graphics, 64, TextureUse.Plain), Fonts.FromSystem())) { Assets = _assets };

    public void Dispose() => _engine.Dispose();

    [Fact]
    public async Task A_load_ends_with_the_asset_or_with_nothing_and_is_cancelled_with_its_scene()
    {
        var loads = new LocalLoadManager();
        var (greeting, nowhere) = (loads.LoadAsync<string>("greeting"), loads.LoadAsync<string>("nowhere"));
        Assert.False(greeting.IsCompleted || nowhere.IsCompleted);
        _assets.Answer();
        Assert.Equal(("Hello", null), (await greeting, await nowhere));

        // CancelWaiting comes while this request is still open, so the answer that follows must
        // not complete it with "Hello".
        var late = loads.LoadAsync<string>("greeting");
        loads.CancelWaiting();
        _assets.Answer();
        Assert.True(late.IsCanceled);
    }
}
