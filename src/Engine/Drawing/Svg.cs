using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The source of one or more pictures: an SVG document.</summary>
internal sealed partial class Svg
{
    readonly XElement root;

    Svg(string file, XElement root)
    {
        (File, this.root) = (file, root);
        Size = Numbers(root, "viewBox", 4) is [0, 0, > 0 and var width, > 0 and var height] ? new Vector2(width, height)
            : throw Mistake(root, "needs viewBox=\"0 0 WIDTH HEIGHT\"");
        Slice = root.Attribute("data-slice") == null ? default
            : Numbers(root, "data-slice", 4) is var inset ? new Insets(inset[0], inset[1], inset[2], inset[3]) : default;
    }

    public string File { get; }
    public Vector2 Size { get; }
    public Insets Slice { get; }

    /// <summary>Mistakes become an ArtException that says where they are.</summary>
    public static Svg Parse(string file, string text)
    {
        try
        {
            return new Svg(file, XElement.Parse(text, LoadOptions.SetLineInfo));
        }
        catch (XmlException error)
        {
            throw new ArtException($"{file}, row {error.LineNumber}, column {error.LinePosition}: {error.Message}");
        }
    }

    float[] Numbers(XElement element, string attribute, int count)
    {
        string text = (string?)element.Attribute(attribute) ?? "";
        float[] numbers = [.. Number().Matches(text).Select(number => float.Parse(number.Value, CultureInfo.InvariantCulture))];
        return numbers.Length == count ? numbers : throw Mistake(element, $"needs {attribute} with {count} numbers, not \"{text}\"");
    }

    ArtException Mistake(XElement element, string what)
    {
        IXmlLineInfo place = element;
        return new ArtException($"{File}, row {place.LineNumber}, column {place.LinePosition}: <{element.Name.LocalName}> {what}");
    }

    [GeneratedRegex(@"-?\d*\.?\d+")]
    private static partial Regex Number();
}

/// <summary>A drawing or a list of drawings cannot be used; the message says which, where and why.</summary>
public sealed class ArtException(string message) : Exception(message);
