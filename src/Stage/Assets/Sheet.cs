using SkiaSharp;

namespace Stage;

/// <summary>A texture on its way from a pack to the graphics card. It is there as long as somebody holds it, and comes anew when asked for.</summary>
sealed class Sheet(IGraphics graphics, Func<byte[]> read)
{
    readonly WeakReference<ITexture?> _texture = new(null);
    Task<SKBitmap?>? _decoding;

    /// <summary>What lies on it.</summary>
    public List<PictureFile> Pictures { get; } = [];

    public ITexture? Texture => _texture.TryGetTarget(out var texture) ? texture : null;

    /// <summary>Begins to read it unless it is there. Answers whether nothing is left to wait for, well or badly.</summary>
    public bool Want()
    {
        if (Texture != null)
            return true;
        _decoding ??= Task.Run(Decode);
        return _decoding.IsCompleted;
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
            Fault.Note($"A picture page cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>The texture, once nothing is left to wait for; null if it cannot be read.</summary>
    /// <param name="bytes">Grows by what had to be handed to the graphics card for it.</param>
    public ITexture? Take(ref int bytes)
    {
        if (Texture is { } there)
            return there;
        if (_decoding?.Result is not { } bitmap)
            return null;
        _decoding = null;
        using (bitmap)
        {
            var texture = graphics.CreateTexture(bitmap.Width, bitmap.Height, TextureUse.Shrinkable);
            graphics.Upload(texture, 0, 0, bitmap.Width, bitmap.Height, bitmap.GetPixelSpan());
            _texture.SetTarget(texture);
            foreach (var picture in Pictures)
                picture.Take(texture);
            bytes += bitmap.ByteCount;
            return texture;
        }
    }
}

/// <summary>A picture of a pack, and whoever shows it: all show the same one, which holds the texture.</summary>
sealed class PictureFile(PackedPicture place, Sheet sheet)
{
    readonly WeakReference<Picture?> _picture = new(null);

    public Sheet Sheet => sheet;

    public Picture Get()
    {
        if (_picture.TryGetTarget(out var picture))
            return picture;
        picture = new(SpriteOn(sheet.Texture), place.Size, place.Overhang, place.Borders, place.Repeats);
        _picture.SetTarget(picture);
        return picture;
    }

    public void Take(ITexture texture)
    {
        if (_picture.TryGetTarget(out var picture))
            picture.Sprite = SpriteOn(texture);
    }

    Sprite SpriteOn(ITexture? texture) => texture is null ? default : new(texture, place.X, place.Y, place.Width, place.Height);
}
