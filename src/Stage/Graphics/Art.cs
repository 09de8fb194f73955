using System.Runtime.InteropServices;

namespace Stage;

/// <summary>Pixels to picture files.</summary>
public static class Art
{
    /// <param name="name">Of the file: one that ends in .webp is much smaller and not quite exact, all others are PNG.</param>
    public static byte[] Encode(ReadOnlySpan<byte> rgba, int width, int height, string name = "")
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        rgba.CopyTo(MemoryMarshal.CreateSpan(ref MemoryMarshal.GetReference(bitmap.GetPixelSpan()), rgba.Length));
        using var data = bitmap.Encode(name.EndsWith(".webp") ? SKEncodedImageFormat.Webp : SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }
}
