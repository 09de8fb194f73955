using System.Security.Cryptography;
using System.Text;

namespace Stage.Saves;

/// <summary>Enciphers a save and notices every changed byte. The name is bound in, so that one file cannot stand in for another.</summary>
sealed class SaveCipher(string password) : IDisposable
{
    /// <summary>Comes first in every sealed file, so that a later form can still tell and read this one.</summary>
    const byte Form = 1;

    const int NonceSize = 12, TagSize = 16;

    /// <summary>Of a sealed file: how many bytes come before its contents. No two files begin alike.</summary>
    public const int Head = 1 + NonceSize + TagSize;

    readonly AesGcm _aes = new(HKDF.DeriveKey(HashAlgorithmName.SHA256, Encoding.UTF8.GetBytes(password), 32), TagSize);

    public static int SealedSize(int plainSize) => Head + plainSize;

    public void Seal(ReadOnlySpan<byte> plain, string name, Span<byte> target)
    {
        target[0] = Form;
        var nonce = target.Slice(1, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        _aes.Encrypt(nonce, plain, target.Slice(Head, plain.Length), target.Slice(1 + NonceSize, TagSize), Encoding.UTF8.GetBytes(name));
    }

    /// <summary>The plain bytes, or null when they are damaged or were sealed under another password or name.</summary>
    public byte[]? Open(ReadOnlySpan<byte> @sealed, string name)
    {
        if (@sealed.Length < Head || @sealed[0] != Form)
            return null;
        var plain = new byte[@sealed.Length - Head];
        try
        {
            _aes.Decrypt(@sealed.Slice(1, NonceSize), @sealed[Head..], @sealed.Slice(1 + NonceSize, TagSize), plain, Encoding.UTF8.GetBytes(name));
            return plain;
        }
        catch (AuthenticationTagMismatchException)
        {
            return null;
        }
    }

    public void Dispose() => _aes.Dispose();
}
