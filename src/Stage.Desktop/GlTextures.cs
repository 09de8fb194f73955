using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Stage.Desktop;

/// <summary>A texture on the card, as long as somebody holds it.</summary>
sealed class GlTexture(GlTextures owner, int width, int height, TextureUse use) : ITexture
{
    public uint Id { get; set; }
    public int Width => width;
    public int Height => height;
    public uint Frame { get; set; }
    public TextureUse Use => use;

    /// <summary>What still has to be sent before it can be drawn, with its smaller copies.</summary>
    public Func<SKBitmap[]>? Picture { get; set; }

    ~GlTexture() => owner.Lose(Id, Frame);

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        owner.Delete(Id, Frame);
    }
}

/// <summary>Brings textures to the card, and away again when nobody holds them any more.</summary>
/// <param name="isRarelySeen">Pictures are sent when they are first drawn, if ever.</param>
/// <param name="aside">Sends them while the game goes on; without it they wait until they are drawn, too.</param>
sealed unsafe class GlTextures(GL gl, bool isRarelySeen, GlAside? aside)
{
    /// <summary>Those that only the thread that draws may delete.</summary>
    readonly ConcurrentQueue<(uint Id, uint Frame)> _lost = new();

    /// <inheritdoc cref="GlGraphics.Uploaded"/>
    public long Uploaded => Volatile.Read(ref _uploaded);
    long _uploaded;

    public void Delete(uint texture, uint frame)
    {
        if (frame != 0)
            gl.DeleteFramebuffer(frame);
        gl.DeleteTexture(texture);
    }

    /// <summary>Garbage is collected on a thread of its own.</summary>
    public void Lose(uint texture, uint frame)
    {
        if (texture == 0)
            return; // never sent, as where nobody looks: then nobody comes to delete any either
        if (frame != 0 || aside is null || !aside.Post(own => own?.DeleteTexture(texture)))
            _lost.Enqueue((texture, frame));
    }

    public void DeleteLost()
    {
        while (_lost.TryDequeue(out var lost))
            Delete(lost.Id, lost.Frame);
    }

    public GlTexture Create(int width, int height, TextureUse use)
    {
        DeleteLost();
        var texture = new GlTexture(this, width, height, use);
        Make(gl, texture);
        if (use == TextureUse.Target)
        {
            texture.Frame = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, texture.Frame);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture.Id, 0);
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        }
        return texture;
    }

    /// <param name="card">Either way to it.</param>
    static void Make(GL card, GlTexture texture)
    {
        var use = texture.Use;
        texture.Id = card.GenTexture();
        card.BindTexture(TextureTarget.Texture2D, texture.Id);
        bool isOpacity = use == TextureUse.Opacity;
        if (isOpacity)
            foreach (var part in (ReadOnlySpan<TextureParameterName>)[TextureParameterName.TextureSwizzleR, TextureParameterName.TextureSwizzleG,
                TextureParameterName.TextureSwizzleB, TextureParameterName.TextureSwizzleA])
                card.TexParameter(TextureTarget.Texture2D, part, (int)GLEnum.Red);
        card.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(use == TextureUse.Shrinkable ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.Linear));
        card.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        int edge = (int)(use == TextureUse.Shrinkable ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        card.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, edge);
        card.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, edge);
        card.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, use == TextureUse.Shrinkable ? 2 : 0);
        if (use == TextureUse.Shrinkable)
            card.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, -0.5f); // a little sharper
        // Last, when it is known how many smaller copies need room: else drivers guess, and move everything when these are made.
        card.TexImage2D(TextureTarget.Texture2D, 0, isOpacity ? InternalFormat.R8 : InternalFormat.Rgba8, (uint)texture.Width,
            (uint)texture.Height, 0, isOpacity ? PixelFormat.Red : PixelFormat.Rgba, PixelType.UnsignedByte, null);
    }

    public void Upload(GlTexture to, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Interlocked.Add(ref _uploaded, pixels.Length);
        gl.BindTexture(TextureTarget.Texture2D, to.Id);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        fixed (byte* p = pixels)
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height,
                to.Use == TextureUse.Opacity ? PixelFormat.Red : PixelFormat.Rgba, PixelType.UnsignedByte, p);
    }

    /// <inheritdoc cref="IGraphics.Load"/>
    public Task<ITexture> Load(int width, int height, Func<SKBitmap[]> picture)
    {
        var texture = new GlTexture(this, width, height, TextureUse.Shrinkable) { Picture = picture };
        if (isRarelySeen)
            return Task.FromResult<ITexture>(texture);
        var sizes = picture();
        texture.Picture = () => sizes;
        return aside is null ? Task.FromResult<ITexture>(texture) : aside.Do(own => Complete(own, texture)).ContinueWith<ITexture>(_ => texture);
    }

    /// <summary>Sends what has not been sent yet: it is drawn next.</summary>
    public void Complete(ITexture? texture) => Complete(gl, texture);

    void Complete(GL card, ITexture? texture)
    {
        if (texture is not GlTexture { Picture: { } picture } waiting)
            return;
        waiting.Picture = null;
        Make(card, waiting);
        card.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        foreach (var (i, size) in picture().Index())
        {
            if (i == 0)
                Interlocked.Add(ref _uploaded, size.ByteCount);
            card.TexImage2D(TextureTarget.Texture2D, i, InternalFormat.Rgba8, (uint)size.Width, (uint)size.Height, 0, PixelFormat.Rgba,
                PixelType.UnsignedByte, (void*)size.GetPixels());
            size.Dispose();
        }
    }
}
