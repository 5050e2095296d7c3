using System.Security.Cryptography;
using System.Text;

namespace Korvane.Core.Toolkit.Hash;

/// <summary>Signs requests to the game's servers.</summary>
public sealed class HashService
{
    /// <summary>The SHA-256 of the text's UTF-8 bytes, in lower-case hexadecimal digits.</summary>
    public string Hash(string input) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));
}
