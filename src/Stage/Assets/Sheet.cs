using SkiaSharp;

namespace Stage;

/// <summary>A texture on its way from a pack to the graphics card, and the pictures that lie on it.</summary>
sealed class Sheet(IGraphics graphics, Func<byte[]> read)
{
    Task<SKBitmap?>? _decoding;

    public ITexture? Texture { get; private set; }
    public List<(Picture Picture, PackedPicture Place)> Pictures { get; } = [];

    /// <summary>Addresses on it that somebody wants. Nobody: the memory may go.</summary>
    public HashSet<string> Wanted { get; } = [];

    /// <summary>Reading and decoding are over, well or badly.</summary>
    public bool IsDecoded => Texture != null || _decoding is { IsCompleted: true };

    public void Want(string address)
    {
        Wanted.Add(address);
        if (Texture == null)
            _decoding ??= Task.Run(Decode);
    }

    SKBitmap? Decode()
    {
        try
        {
            using var codec = SKCodec.Create(new MemoryStream(read()));
            var info = codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul);
            var bitmap = new SKBitmap(info);
            // Runs without a picture need only its size.
            if (graphics is not NullGraphics)
                codec.GetPixels(info, bitmap.GetPixels());
            return bitmap;
        }
        catch (Exception e) when (e is IOException or NullReferenceException)
        {
            Console.Error.WriteLine($"A picture page cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>Hands the decoded pixels to the graphics card and returns how many bytes those were.</summary>
    public int Upload()
    {
        if (Texture != null || _decoding?.Result is not { } bitmap)
            return 0;
        _decoding = null;
        using (bitmap)
        {
            Texture = graphics.CreateTexture(bitmap.Width, bitmap.Height, TextureUse.Shrinkable);
            graphics.Upload(Texture, 0, 0, bitmap.Width, bitmap.Height, bitmap.GetPixelSpan());
            foreach (var (picture, p) in Pictures)
                picture.Sprite = new(Texture, p.X, p.Y, p.Width, p.Height);
            return bitmap.ByteCount;
        }
    }

    public void Release(string address)
    {
        if (!Wanted.Remove(address) || Wanted.Count > 0 || Texture == null)
            return;
        foreach (var (picture, _) in Pictures)
            picture.Sprite = default;
        Texture.Dispose();
        Texture = null;
    }
}
