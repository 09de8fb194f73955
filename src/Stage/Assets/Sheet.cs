namespace Stage;

/// <summary>A texture on its way from a pack to the graphics card. It is there as long as somebody holds it, and comes anew when asked for.</summary>
sealed class Sheet(IGraphics graphics, Func<byte[]> read)
{
    readonly WeakReference<ITexture?> _texture = new(null);
    Task<ITexture?>? _loading;

    /// <summary>What lies on it.</summary>
    public List<PictureFile> Pictures { get; } = [];

    public ITexture? Texture => _texture.TryGetTarget(out var texture) ? texture : null;

    /// <summary>Begins to read it unless it is there. Answers whether nothing is left to wait for, well or badly.</summary>
    public bool Want()
    {
        if (Texture != null)
            return true;
        _loading ??= Task.Run(Load);
        return _loading.IsCompleted;
    }

    async Task<ITexture?> Load()
    {
        try
        {
            using var codec = Open(out var info);
            return await graphics.Load(info.Width, info.Height, Decode);
        }
        catch (Exception e)
        {
            // Whatever is wrong with it, or with the memory that it needs: whoever waits hears that there is none.
            Fault.Note($"A picture page cannot be read: {e.Message}");
            return null;
        }
    }

    SKCodec Open(out SKImageInfo info)
    {
        var codec = SKCodec.Create(new MemoryStream(read())) ?? throw new InvalidDataException("it is no picture");
        info = codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul);
        return codec;
    }

    /// <summary>It and its smaller copies.</summary>
    SKBitmap[] Decode()
    {
        using var codec = Open(out var info);
        var bitmap = new SKBitmap(info);
        codec.GetPixels(info, bitmap.GetPixels());
        return SmallerCopies.Make(bitmap);
    }

    /// <summary>The texture, once nothing is left to wait for; null if it cannot be read.</summary>
    public ITexture? Take()
    {
        if (Texture is { } there)
            return there;
        if (_loading?.Result is not { } texture)
            return null;
        _loading = null;
        _texture.SetTarget(texture);
        foreach (var picture in Pictures)
            picture.Take(texture);
        return texture;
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
