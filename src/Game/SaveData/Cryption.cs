using System.Security.Cryptography;
using System.Text;

namespace Q8206.Util;

/// <summary>Digests as text. They name files and find damage; none of them keeps a secret.</summary>
public static class Cryption
{
    public static string GetMD5Hash(string target) => GetMD5Hash(Encoding.UTF8.GetBytes(target));

    public static string GetMD5Hash(byte[] target) => Convert.ToHexStringLower(MD5.HashData(target));

    public static string GetSHA256Hash(string target) => GetSHA256Hash(Encoding.UTF8.GetBytes(target));

    public static string GetSHA256Hash(byte[] target) => Convert.ToHexString(SHA256.HashData(target));
}
