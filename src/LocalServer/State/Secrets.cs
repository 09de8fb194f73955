using System.Security.Cryptography;
using System.Text;

namespace LocalServer.State;

/// <summary>Makes passwords, keys and codes, and the digests by which they are known again.</summary>
static class Secrets
{
    public const string LettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    /// <summary>What people can read off a screen and type.</summary>
    public const string Readable = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    /// <summary>For what a program has made, short as it may be: it is random, so that a few rounds are enough to make guessing hopeless.</summary>
    const int Rounds = 10_000;

    public static string Make(int length, string letters = LettersAndDigits) => RandomNumberGenerator.GetString(letters, length);

    public static string DigestPassword(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return $"{Convert.ToHexString(salt)}:{Convert.ToHexString(Stretch(password, salt))}";
    }

    public static bool IsPassword(string password, string digest)
    {
        var parts = digest.Split(':');
        return CryptographicOperations.FixedTimeEquals(Stretch(password, Convert.FromHexString(parts[0])), Convert.FromHexString(parts[1]));
    }

    /// <summary>Of a code that people type, which is found by it again. Short as it is, only slowness keeps it from being guessed.</summary>
    public static string DigestCode(string code, string user) =>
        Convert.ToHexString(Stretch(code.ToUpperInvariant(), Encoding.UTF8.GetBytes(user)));

    static byte[] Stretch(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, Rounds, HashAlgorithmName.SHA256, 32);

    /// <summary>Of a long random token or password, which needs no salt and no rounds.</summary>
    public static string Digest(string token) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    public static bool AreEqual(string a, string b) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(a), Encoding.UTF8.GetBytes(b));
}
