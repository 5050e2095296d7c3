/*
 * Computes a keyed hash over the UTF-8 bytes of a text and returns it as lowercase hex, using
 * SHA-256 when the caller names no type.
 */
using System.Security.Cryptography;
using System.Text;

namespace Korvane.Core.Toolkit.HMac;

public enum HMacType
{
    HMAC_MD5 = 0,
    HMAC_SHA_256 = 1,
    HMAC_SHA_512 = 2,
}

/// <summary>Computes a code that proves that a text's sender knows the key.</summary>
public sealed class HMacService
{
    public string HMac(string key, string input) => HMac(HMacType.HMAC_SHA_256, key, input);

    public string HMac(HMacType type, string key, string input)
    {
        var (secret, bytes) = (Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(input));
        // The length depends on the type: 32 characters for MD5, 64 for SHA-256 and 128 for
        // SHA-512. An undefined type throws.
        return Convert.ToHexStringLower(type switch
        {
            HMacType.HMAC_MD5 => HMACMD5.HashData(secret, bytes),
            HMacType.HMAC_SHA_256 => HMACSHA256.HashData(secret, bytes),
            HMacType.HMAC_SHA_512 => HMACSHA512.HashData(secret, bytes),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
        });
    }
}
