using System.Security.Cryptography;
using System.Text;

namespace LocalServer.State;

/// <summary>Makes passwords, keys and codes, and the digests by which they are known again.</summary>
static class Secrets
{
    public const string LettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    /// <summary>What people can read off a screen and type.</summary>
    public const string Readable = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public static string Make(int length, string letters = LettersAndDigits) => RandomNumberGenerator.GetString(letters, length);

    /// <summary>Of a long random token or password, which needs no salt and no rounds.</summary>
    public static string Digest(string token) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    /// <summary>Earlier servers stretched those of passwords, too, and wrote the salt before them.</summary>
    public static bool IsPassword(string password, string digest) => digest.Split(':') is [var salt, var stretched]
        ? AreEqual(Stretch(password, Convert.FromHexString(salt), EarlierRounds), stretched) : AreEqual(Digest(password), digest);

    /// <summary>
    /// How slow the digest of a code is. Codes are short, and nothing else hinders whoever has got hold of the file and tries them all. But while the
    /// server checks one, everybody waits: at the earlier number a crowd could keep a company that moves waiting for seconds.
    /// </summary>
    public const int Rounds = 1000, EarlierRounds = 10_000;

    /// <summary>Of a code that people type, which is found by it again. Whoever copies one by hand may leave the shift key alone.</summary>
    public static string DigestCode(string code, string user, int rounds) => Stretch(code.ToUpperInvariant(), Encoding.UTF8.GetBytes(user), rounds);

    static string Stretch(string secret, byte[] salt, int rounds) =>
        Convert.ToHexString(Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(secret), salt, rounds, HashAlgorithmName.SHA256, 32));

    public static bool AreEqual(string a, string b) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(a), Encoding.UTF8.GetBytes(b));
}
