using System.Text;
using Digest = System.Security.Cryptography.MD5;

namespace Talvori.Utility;

/// <summary>Digests that tell whether a text is the one that was meant. They protect from accidents, not from people.</summary>
public static class CryptographyUtility
{
    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string MD5(string text) => MD5(Encoding.UTF8.GetBytes(text));

    public static string MD5(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(Digest.HashData(bytes));
}
