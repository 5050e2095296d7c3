/*
 * Checks that HashService gives the SHA-256 of a text's UTF-8 bytes in lower-case hexadecimal,
 * with umlauts to reveal a different encoding.
 */
using Korvane.Core.Toolkit.Hash;

namespace Core;

public class HashTests
{
    [Theory]
    [InlineData("", "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855")]
    [InlineData("Grüße", "f83e039796c6453a10f5519e39fd113901572316a1a8ea07cb525d2801dfd074")]
    public void Sha256_of_utf8_in_lower_case(string text, string hash) => Assert.Equal(hash, new HashService().Hash(text));
}
