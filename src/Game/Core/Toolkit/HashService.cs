/*
 * Hashes the UTF-8 bytes of a text, without a key, into lowercase hex, using SHA-256 unless the
 * caller names another type.
 */
using System.Security.Cryptography;
using System.Text;

namespace Korvane.Core.Toolkit.Hash;

public enum HashType
{
    MD5 = 0,
    SHA_256 = 1,
    SHA_512 = 2,
}

/// <summary>Computes the hashes that sign requests to the game's servers.</summary>
public sealed class HashService
{
    public string Hash(string input) => Hash(HashType.SHA_256, input);

    public string Hash(HashType type, string input)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(input);
        // SHA-256 gives 32 bytes and thus 64 characters. A type outside the enum throws instead of
        // falling back to a default.
        return Convert.ToHexStringLower(type switch
        {
            HashType.MD5 => MD5.HashData(bytes),
            HashType.SHA_256 => SHA256.HashData(bytes),
            HashType.SHA_512 => SHA512.HashData(bytes),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
        });
    }
}
