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
    public void A_load_ends_with_the_asset_with_nothing_or_with_the_listeners_error()
    {
        var loads = new LocalLoadManager();
        List<string> heard = [];
        Task[] ends =
        [
            loads.LoadAsync<string>("greeting", text => heard.Add(text!)),
            loads.LoadAsync<string>("nowhere", text => heard.Add($"{text is null}")),
            loads.LoadAsync<string>("nowhere"),
            loads.LoadAsync<string>("greeting", _ => throw new InvalidOperationException()),
        ];
        Assert.DoesNotContain(ends, end => end.IsCompleted);
        _assets.Answer();
        Assert.Equal(["Hello", "True"], heard);
        Assert.Equal([true, true, true, false], ends.Select(end => end.IsCompletedSuccessfully));
    }
}
