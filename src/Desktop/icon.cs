#:project ../Engine/Engine.csproj
#:property PublishAot=false
// Draws the program's icon for Windows (.ico), a Mac (.icns) or a Linux desktop (.png): dotnet run icon.cs -- CONTENT FILE

using System.Buffers.Binary;
using Engine;
using SkiaSharp;

Art.Open(args[0], Console.Error.WriteLine);
using var file = new BinaryWriter(File.Create(args[1]));
if (args[1].EndsWith(".ico"))
{
    byte[][] pictures = [.. new[] { 16, 24, 32, 48, 64, 256 }.Select(Draw)];
    file.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
    int place = 6 + 16 * pictures.Length;
    foreach (byte[] picture in pictures)
    {
        // The lowest bytes of the PNG's width and height. For 256 they are 0, as the format requires.
        file.Write([picture[19], picture[23], 0, 0, 1, 0, 32, 0]);
        file.Write(picture.Length);
        file.Write(place);
        place += picture.Length;
    }
    foreach (byte[] picture in pictures) file.Write(picture);
}
else if (args[1].EndsWith(".png"))
{
    file.Write(Draw(256));
}
else
{
    (string Kind, byte[] Picture)[] pictures =
        [("ic11", Draw(32)), ("ic12", Draw(64)), ("ic07", Draw(128)), ("ic08", Draw(256)), ("ic09", Draw(512)), ("ic10", Draw(1024))];
    Begin("icns", pictures.Sum(each => each.Picture.Length + 8));
    foreach (var (kind, picture) in pictures)
    {
        Begin(kind, picture.Length);
        file.Write(picture);
    }
}

void Begin(string kind, int length)
{
    file.Write(kind.ToCharArray());
    file.Write(BinaryPrimitives.ReverseEndianness(length + 8));
}

static byte[] Draw(int size)
{
    using var icon = Art.Bitmap("icons/app", size);
    using var data = icon.Encode(SKEncodedImageFormat.Png, 100);
    return data.ToArray();
}
