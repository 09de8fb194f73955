using System.Globalization;

namespace Stage;

/// <summary>A colour with premultiplied alpha, in the byte order the GPU reads.</summary>
public readonly record struct Rgba
{
    // One number, not four bytes: written piecemeal and read whole, as vertices are, it would hold up the processor each time.
    readonly uint _bits;

    public Rgba(byte r, byte g, byte b, byte a) => _bits = r | (uint)g << 8 | (uint)b << 16 | (uint)a << 24;

    public byte R { get => (byte)_bits; init => _bits = _bits & 0xFFFFFF00 | value; }
    public byte G { get => (byte)(_bits >> 8); init => _bits = _bits & 0xFFFF00FF | (uint)value << 8; }
    public byte B { get => (byte)(_bits >> 16); init => _bits = _bits & 0xFF00FFFF | (uint)value << 16; }
    public byte A { get => (byte)(_bits >> 24); init => _bits = _bits & 0x00FFFFFF | (uint)value << 24; }

    public static readonly Rgba White = new(255, 255, 255, 255);
    public static readonly Rgba Clear = new(0, 0, 0, 0);

    /// <summary>From straight colour and opacity; <paramref name="additive"/> gives light that adds instead of covering.</summary>
    public static Rgba Of(float r, float g, float b, float a = 1, bool additive = false) =>
        new(ToByte(r * a), ToByte(g * a), ToByte(b * a), additive ? (byte)0 : ToByte(a));

    /// <summary>Reads #rrggbb or #rrggbbaa, with or without the sign.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Rgba colour)
    {
        text = text.TrimStart('#');
        bool ok = uint.TryParse(text, NumberStyles.HexNumber, null, out uint bits) && text.Length is 6 or 8;
        if (text.Length == 6)
            bits = bits << 8 | 0xFF;
        colour = Of((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return ok;
    }

    public static Rgba Mix(Rgba a, Rgba b, float t) => new(Mix(a.R, b.R, t), Mix(a.G, b.G, t), Mix(a.B, b.B, t), Mix(a.A, b.A, t));

    static byte Mix(byte a, byte b, float t) => (byte)Math.Clamp(a + (b - a) * t + 0.5f, 0, 255);

    public static implicit operator Rgba(SKColor c) => Of(c.Red / 255f, c.Green / 255f, c.Blue / 255f, c.Alpha / 255f);

    /// <summary>As light through coloured glass.</summary>
    public static Rgba operator *(Rgba a, Rgba b) => a == White ? b : b == White ? a :
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));

    /// <summary>Fainter or brighter as a whole, opacity included.</summary>
    public static Rgba operator *(Rgba c, float amount) => new(Times(c.R, amount), Times(c.G, amount), Times(c.B, amount), Times(c.A, amount));

    static byte Times(byte part, float amount) => (byte)Math.Clamp(part * amount + 0.5f, 0, 255);

    static byte ToByte(float v) => (byte)(Math.Clamp(v, 0f, 1f) * 255f + 0.5f);
}
