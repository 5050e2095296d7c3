/*
 * Turns text into UTF-8 bytes, gzips them and writes the result as Base64, and runs the same steps
 * backwards to restore the text. Both directions check the type first, so a value other than GZIP
 * throws before any work is done.
 */
using System.IO.Compression;
using System.Text;

namespace Korvane.Core.Toolkit.Compression;

public enum CompressType
{
    GZIP = 0,
}

/// <summary>Compresses long texts into Base64 text, and restores them.</summary>
public sealed class CompressService
{
    public string Compress(string input, CompressType type = CompressType.GZIP)
    {
        Require(type);
        using var packed = new MemoryStream();
        // The zip stream must be closed before packed is read, because only closing it writes the
        // last block and the gzip trailer. ToArray still works on the closed memory stream.
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal)) zip.Write(Encoding.UTF8.GetBytes(input));
        return Convert.ToBase64String(packed.ToArray());
    }

    public string Decompress(string input, CompressType type = CompressType.GZIP)
    {
        Require(type);
        using var zip = new GZipStream(new MemoryStream(Convert.FromBase64String(input)), CompressionMode.Decompress);
        using var reader = new StreamReader(zip, Encoding.UTF8, detectEncodingFromByteOrderMarks: false);
        return reader.ReadToEnd();
    }

    static void Require(CompressType type)
    {
        if (type != CompressType.GZIP) throw new ArgumentOutOfRangeException(nameof(type), type, null);
    }
}
