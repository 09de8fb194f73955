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
        _decoding ??= Task.Run(() => Decode(!graphics.IsRarelySeen));
        return _decoding.IsCompleted;
    }

    /// <param name="all">Else only its size is right.</param>
    SKBitmap? Decode(bool all)
    {
        try
        {
            using var codec = SKCodec.Create(new MemoryStream(read())) ?? throw new InvalidDataException("it is no picture");
            var info = codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul);
            var bitmap = new SKBitmap(info);
            if (all)
                codec.GetPixels(info, bitmap.GetPixels());
            return bitmap;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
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
            if (graphics.IsRarelySeen)
                graphics.UploadWhenDrawn(texture, UploadLate);
            else
                Upload(texture, bitmap);
            _texture.SetTarget(texture);
            foreach (var picture in Pictures)
                picture.Take(texture);
            bytes += bitmap.ByteCount;
            return texture;
        }
    }

    void UploadLate(ITexture texture)
    {
        using var bitmap = Decode(all: true);
        if (bitmap != null)
            Upload(texture, bitmap);
    }

    void Upload(ITexture texture, SKBitmap bitmap) => graphics.Upload(texture, 0, 0, bitmap.Width, bitmap.Height, bitmap.GetPixelSpan());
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
