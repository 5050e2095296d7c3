/*
 * Checks hashing, keyed authentication codes, text compression and bit operations against fixed
 * expected values. Each test creates its own service, so no state passes between them.
 */
using Korvane.Core.Toolkit.Bitwise;
using Korvane.Core.Toolkit.Compression;
using Korvane.Core.Toolkit.Hash;
using Korvane.Core.Toolkit.HMac;

namespace Core;

public class ToolkitTests
{
    [Theory]
    [InlineData(HashType.SHA_256, "", "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855")]
    [InlineData(HashType.SHA_256, "Grüße", "f83e039796c6453a10f5519e39fd113901572316a1a8ea07cb525d2801dfd074")]
    [InlineData(HashType.MD5, "abc", "900150983cd24fb0d6963f7d28e17f72")]
    public void Hashes_of_utf8_are_in_lower_case(HashType type, string text, string hash) => Assert.Equal(hash, new HashService().Hash(type, text));

    // The second test case of RFC 4231.
    [Fact]
    public void An_authentication_code_depends_on_its_key() => Assert.Equal("5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843",
        new HMacService().HMac("Jefe", "what do ya want for nothing?"));

    [Fact]
    public void A_compressed_text_can_be_restored()
    {
        // The text has 15 × 200 = 3000 characters, so the packed string must stay under 300.
        var (service, text) = (new CompressService(), string.Concat(Enumerable.Repeat("Grüße vom Weg. ", 200)));
        string packed = service.Compress(text);
        Assert.True(packed.Length < text.Length / 10);
        Assert.Equal(text, service.Decompress(packed));
    }

    [Fact]
    public void Bits_are_taken_and_copied_in_their_places()
    {
        var bits = new BitwiseService();
        // The start is included, the end is not, and the bits are not shifted down: bits 1 and 2
        // give 0b0110.
        Assert.Equal(0b0110, bits.GetPart(0b1111, 1, 3));
        // Bits 0 and 1 land in places 4 and 5.
        Assert.Equal(0b110000, bits.CopyBit(0b11, 0, 0, 2, 4));
        // Bit 40 exists only in a 64-bit number, so the argument must be a long.
        Assert.Equal(1L << 40, bits.TurnOn(0L, 40));
        Assert.Equal(0b10, bits.TurnOff(0b11, 32));   // bit numbers start again after the highest: 32 is bit 0
    }
}
