using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>A mistake in a drawing or a list of drawings. The message says where.</summary>
public sealed class ArtException(string message) : Exception(message);

/// <summary>An immutable SVG document, or one group of it.</summary>
sealed partial record Svg
{
    public static readonly Svg Nothing = Parse("nothing", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"/>""");

    /// <summary>Drawn in place of a missing or broken drawing.</summary>
    public static readonly Svg Placeholder = Parse("placeholder", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><rect x="4" y="4" width="88" height="88" rx="16" fill="#FF3DD2"/>
        <path d="M28 28L68 68M68 28L28 68" stroke="#FFF" stroke-width="12" stroke-linecap="round"/></svg>
        """);

    readonly string _file;
    readonly XElement _root;
    XElement? _only;   // the only group of the top level that is shown; null for all
    Dictionary<string, string>? _colours;
    float _margin;

    Svg(string file, XElement root)
    {
        (_file, _root) = (file, root);
        Size = Numbers(_root, "viewBox", 4) is [0, 0, > 0 and var width, > 0 and var height] ? new Vector2(width, height)
            : throw Mistake(_root, "needs viewBox=\"0 0 WIDTH HEIGHT\"");
        IsRepeatable = !_root.Descendants().Any(IsOnce);
        if (_root.Attribute("data-slice") == null) return;
        float[] inset = Numbers(_root, "data-slice", 4);
        Slice = new Insets(inset[0], inset[1], inset[2], inset[3]);
    }

    public Vector2 Size { get; private set; }
    public Insets Slice { get; }
    /// <summary>Whether the whole drawing may be repeated beside itself.</summary>
    public bool IsRepeatable { get; }
    public XElement Root => _root;

    /// <summary>The groups of the top level: parts of a figure or layers of a land.</summary>
    public IEnumerable<XElement> Groups =>
        _root.Elements().Where(element => element.Name.LocalName == "g" && element.Attribute("id") != null);

    /// <summary>Whether an element is drawn only once, however wide the window is, such as the moon.</summary>
    public static bool IsOnce(XElement element) => (string?)element.Attribute("data-once") == "true";

    public static Svg Load(string file) => Parse(file, File.ReadAllText(file));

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

    public float[] Numbers(XElement element, string attribute, int count)
    {
        string text = (string?)element.Attribute(attribute) ?? "";
        float[] numbers = [.. Number().Matches(text).Select(number => float.Parse(number.Value, CultureInfo.InvariantCulture))];
        return numbers.Length == count ? numbers : throw Mistake(element, $"needs {attribute} with {count} numbers, not \"{text}\"");
    }

    public Svg Only(string group) => this with
    {
        _only = Groups.FirstOrDefault(element => (string?)element.Attribute("id") == group)
            ?? throw new ArtException($"{_file}: there is no <g id=\"{group}\"> at its top level")
    };

    /// <summary>Replaces colours in one step, so that two can change places.</summary>
    public Svg Recoloured(Dictionary<string, string>? exchange)
    {
        if (exchange == null) return this;
        if (exchange.SelectMany(pair => new[] { pair.Key, pair.Value }).FirstOrDefault(colour => !Colour().IsMatch(colour)) is { } wrong)
            throw new ArtException($"{_file}: its colours cannot be changed, since \"{wrong}\" is no colour; write #RRGGBB");
        return this with { _colours = new Dictionary<string, string>(exchange, StringComparer.OrdinalIgnoreCase) };
    }

    /// <summary>Returns an icon with finer outlines, for large sizes.</summary>
    public Svg Fine() => Changed(root =>
    {
        foreach (var style in root.Elements().Where(element => element.Name.LocalName == "style"))
            style.Value = style.Value.Replace("stroke-width:10", "stroke-width:6");
    });

    /// <summary>Returns the drawing without elements that are drawn only once.</summary>
    public Svg Beside() => Changed(root => root.Descendants().Where(IsOnce).Remove());

    Svg Changed(Action<XElement> change)
    {
        var root = new XElement(_root);
        change(root);
        return new Svg(_file, root) { _colours = _colours };
    }

    /// <summary>Widens the drawing's box on all sides, to show shapes that stick out of it.</summary>
    public Svg Widened(float margin) => this with { _margin = margin, Size = Size + new Vector2(2 * margin) };

    /// <summary>Any thread may call this.</summary>
    public void Draw(SKCanvas canvas, SKPaint? paint)
    {
        int before = paint == null ? canvas.Save() : canvas.SaveLayer(paint);
        canvas.Translate(_margin, _margin);
        var drawing = new SvgDrawing(this, _colours);
        var hidden = _only == null ? [] : Groups.Where(group => group != _only);
        foreach (var element in _root.Elements().Except(hidden)) drawing.Draw(canvas, element);
        canvas.RestoreToCount(before);
    }

    internal ArtException Mistake(XElement element, string what)
    {
        IXmlLineInfo place = element;
        return new ArtException($"{_file}, row {place.LineNumber}, column {place.LinePosition}: <{element.Name.LocalName}> {what}");
    }

    [GeneratedRegex(@"-?(\d+\.?\d*|\.\d+)")]
    private static partial Regex Number();

    [GeneratedRegex("#[0-9A-Fa-f]{6}")]
    private static partial Regex Colour();
}
