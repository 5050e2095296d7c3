/*
 * Walks the elements of a parsed drawing and paints them on a Skia canvas. The constructor first
 * indexes ids and class rules over the whole tree, so a reference may point to something that
 * stands later; drawing afterwards only reads these tables. Svg.Draw then passes in one top-level
 * element at a time, and Draw calls itself for groups and copies. Inherited properties travel down
 * as a Look, while transforms, clips and layers live on the canvas's own stack and are undone when
 * an element is done.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws what the game needs of SVG: shapes, groups, copies, clips, gradients and classes. Other elements are reported as mistakes.
/// </summary>
sealed partial class SvgDrawing
{
    static readonly XName s_id = "id";

    readonly Svg _svg;
    readonly Dictionary<string, string>? _colours;
    /// <summary>
    /// Holds elements by id, for href, clip-path and gradient references. If an id occurs twice,
    /// the first element in document order keeps it.
    /// </summary>
    readonly Dictionary<string, XElement> _named = [];
    /// <summary>
    /// Maps a class name to the raw text between the braces of its rule, which In searches at each
    /// lookup. A later rule for the same class replaces the earlier text whole.
    /// </summary>
    readonly Dictionary<string, string> _classes = [];

    /// <param name="colours">Colours that are replaced, with their replacements.</param>
    public SvgDrawing(Svg svg, Dictionary<string, string>? colours)
    {
        (_svg, _colours) = (svg, colours);
        foreach (var element in svg.Root.Descendants())
        {
            if ((string?)element.Attribute(s_id) is { } id) _named.TryAdd(id, element);
            if (element.Name.LocalName != "style") continue;
            foreach (Match rule in Rule().Matches(element.Value)) _classes[rule.Groups[1].Value] = rule.Groups[2].Value;
        }
    }

    /// <summary>The properties that elements inherit.</summary>
    readonly record struct Look(string Fill, string Stroke, float Width, string Cap, string Join, string Dashes, float DashStart,
        float FillOpacity, float StrokeOpacity, string Order)
    {
        /// <summary>
        /// "none" is a marker that Fill and Line compare with, not a colour. The black fill passes
        /// through Colour like any other, so an exchange of #000000 also reaches shapes that name
        /// no fill.
        /// </summary>
        public static readonly Look Usual = new("#000000", "none", 1, "butt", "miter", "none", 0, 1, 1, "normal");
    }

    public void Draw(SKCanvas canvas, XElement element) => Draw(canvas, element, Look.Usual);

    void Draw(SKCanvas canvas, XElement element, in Look outer)
    {
        string kind = element.Name.LocalName;
        // These paint nothing where they stand; clips and gradients take effect only through a
        // reference. Without this return they would end in Round and be reported as unknown
        // shapes.
        if (kind is "defs" or "clipPath" or "linearGradient" or "radialGradient" or "style" or "title") return;
        var look = LookOf(element, outer);
        // Opacity is kept out of Look because it fades the element as a whole. If children
        // inherited it too, it would be applied once per level.
        float opacity = Number(element, "opacity", 1);
        int before = canvas.Save();
        // This has to come before the clip, so that the clip path is read in the element's own,
        // already transformed coordinates.
        canvas.Concat(Place(element));
        if (Find(element, "clip-path") is { } clip)
        {
            using var shape = Clip(Named(element, clip));
            canvas.ClipPath(shape, antialias: true);
        }
        if (kind is "g" or "use")
        {
            // The children are painted into a layer that is faded as one, so overlapping children
            // do not show through each other.
            if (opacity < 1) SaveLayer(canvas, opacity);
            if (kind == "use") Draw(canvas, Original(element), look);
            else foreach (var child in element.Elements()) Draw(canvas, child, look);
        }
        else
        {
            using var shape = Shape(element);
            // The fill and the outline of a shape overlap, so they are faded together.
            if (opacity < 1 && look.Fill != "none" && look.Stroke != "none")
            {
                SaveLayer(canvas, opacity);
                // The layer now carries the fading. Keeping 0.5 here would apply it twice and
                // leave 0.25. A shape with only a fill or only an outline needs no layer, as its
                // paint takes the opacity directly.
                opacity = 1;
            }
            // Drawn first, the outline has its inner half covered by the fill. Only the exact
            // value "stroke" chooses this order.
            if (look.Order == "stroke") Line(canvas, element, shape, look, opacity);
            Fill(canvas, element, shape, look, opacity);
            if (look.Order != "stroke") Line(canvas, element, shape, look, opacity);
        }
        // Going back to the remembered count also closes a layer opened above, which is the moment
        // when it is blended into the canvas.
        canvas.RestoreToCount(before);
    }

    static void SaveLayer(SKCanvas canvas, float opacity)
    {
        // Only the alpha of this paint matters to the layer; white is arbitrary. The layer stays
        // open until the caller restores the canvas.
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(Byte(opacity)) };
        canvas.SaveLayer(paint);
    }

    void Fill(SKCanvas canvas, XElement element, SKPath shape, in Look look, float opacity)
    {
        if (look.Fill == "none") return;
        using var paint = new SKPaint { IsAntialias = true };
        Colour(paint, element, look.Fill, shape, opacity * look.FillOpacity);
        canvas.DrawPath(shape, paint);
    }

    void Line(SKCanvas canvas, XElement element, SKPath shape, in Look look, float opacity)
    {
        // Skia draws a stroke of width 0 as a hairline, so such outlines must be left out here.
        if (look.Stroke == "none" || look.Width <= 0) return;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = look.Width,
            StrokeMiter = 4,
            StrokeCap = look.Cap switch { "round" => SKStrokeCap.Round, "square" => SKStrokeCap.Square, _ => SKStrokeCap.Butt },
            StrokeJoin = look.Join switch { "round" => SKStrokeJoin.Round, "bevel" => SKStrokeJoin.Bevel, _ => SKStrokeJoin.Miter }
        };
        // Skia takes the numbers in pairs of dash and gap, so the list needs an even count.
        if (look.Dashes != "none") paint.PathEffect = SKPathEffect.CreateDash(Numbers(look.Dashes), look.DashStart);
        Colour(paint, element, look.Stroke, shape, opacity * look.StrokeOpacity);
        canvas.DrawPath(shape, paint);
    }

    // --- Shapes ---

    SKPath Shape(XElement element)
    {
        var path = element.Name.LocalName == "path"
            ? SKPath.ParseSvgPathData((string?)element.Attribute("d") ?? "") ?? throw Mistake(element, "has a \"d\" that cannot be read")
            : Round(element);
        // Shape serves both painted shapes and those of a clipPath, hence the two names; fill-rule
        // wins if both are present.
        if ((Find(element, "fill-rule") ?? Find(element, "clip-rule")) == "evenodd") path.FillType = SKPathFillType.EvenOdd;
        return path;
    }

    SKPath Round(XElement element)
    {
        float Length(string name, float missing = 0) => Number(element, name, missing);
        using var path = new SKPathBuilder();
        switch (element.Name.LocalName)
        {
            case "circle":
                path.AddCircle(Length("cx"), Length("cy"), Length("r"));
                break;
            case "ellipse":
                float x = Length("rx"), y = Length("ry");
                path.AddOval(SKRect.Create(Length("cx") - x, Length("cy") - y, 2 * x, 2 * y));
                break;
            case "rect":
                var rect = SKRect.Create(Length("x"), Length("y"), Length("width"), Length("height"));
                // Each radius stands in for the other: ry="6" alone gives 6 and 6, and with
                // neither the corners are square. The next line limits them to half a side, so 30
                // in a rect 40 wide becomes 20 across.
                float across = Length("rx", Length("ry")), down = Length("ry", across);
                path.AddRoundRect(rect, Math.Min(across, rect.Width / 2), Math.Min(down, rect.Height / 2));
                break;
            default:
                throw Mistake(element, "is not known here: use path, circle, ellipse or rect");
        }
        return path.Detach();
    }

    // Returns the shapes of a clipPath as one path.
    SKPath Clip(XElement clip)
    {
        var all = new SKPath();
        foreach (var element in clip.Elements())
        {
            using var shape = Outline(element);
            // The union is written back into the same path. It keeps overlapping shapes solid, and
            // the caller has to dispose of the result.
            all.Op(shape, SKPathOp.Union, all);
        }
        return all;
    }

    SKPath Outline(XElement element)
    {
        // For a copy, the inner call has already applied the original's transform; that of the
        // copy follows and so acts outside it.
        var shape = element.Name.LocalName == "use" ? Outline(Original(element)) : Shape(element);
        shape.Transform(Place(element));
        return shape;
    }

    XElement Original(XElement use) => Named(use, (string?)use.Attribute("href") ?? throw Mistake(use, "needs href"));

    /// <summary>
    /// Accepts both "#a" and "url(#a)", which are cut down to the id "a".
    /// </summary>
    XElement Named(XElement element, string reference) => _named.GetValueOrDefault(reference.Replace("url(", "").Trim('#', ')'))
        ?? throw Mistake(element, $"refers to {reference}, which does not exist");

    SKMatrix Place(XElement element)
    {
        var place = SKMatrix.Identity;
        foreach (Match step in Step().Matches((string?)element.Attribute("transform") ?? ""))
        {
            float[] by = Numbers(step.Groups[2].Value);
            // Each step goes inside those before it, so the last one written acts first:
            // "translate(10 0) scale(2)" moves x = 3 to 6 and then to 16. SVG lists a matrix by
            // columns and SKMatrix by rows, hence the changed order of its letters.
            place = place.PreConcat((step.Groups[1].Value, by) switch
            {
                ("translate", [var x, .. var y]) => SKMatrix.CreateTranslation(x, y is [var down] ? down : 0),
                ("scale", [var x, .. var y]) => SKMatrix.CreateScale(x, y is [var other] ? other : x),
                ("rotate", [var degrees]) => SKMatrix.CreateRotationDegrees(degrees),
                ("rotate", [var degrees, var x, var y]) => SKMatrix.CreateRotationDegrees(degrees, x, y),
                ("matrix", [var a, var b, var c, var d, var e, var f]) => new SKMatrix(a, c, e, b, d, f, 0, 0, 1),
                _ => throw Mistake(element, $"has a transform that is not known here: {step.Value}")
            });
        }
        // The x and y of a copy act inside its transform: with scale(2), x="5" shifts it by 10.
        if (element.Name.LocalName == "use") place = place.PreConcat(SKMatrix.CreateTranslation(Number(element, "x", 0), Number(element, "y", 0)));
        return place;
    }

    // --- Colours ---

    void Colour(SKPaint paint, XElement element, string colour, SKPath shape, float opacity)
    {
        if (!colour.StartsWith("url("))
        {
            paint.Color = Colour(element, colour, opacity);
            return;
        }
        var gradient = Named(element, colour);
        var stops = gradient.Elements().ToArray();
        SKColor[] colours = [.. stops.Select(stop => Colour(stop, Find(stop, "stop-color") ?? "#000000", Number(stop, "stop-opacity", 1)))];
        float[] offsets = [.. stops.Select(stop => Number(stop, "offset", 0))];
        // A gradient's coordinates are shares of the shape's box, unless the gradient says otherwise.
        var units = SKMatrix.Identity;
        if ((string?)gradient.Attribute("gradientUnits") != "userSpaceOnUse")
        {
            var box = shape.TightBounds;
            // Maps 0..1 to the box: with Left 20 and Width 40, 0.5 lands on 40. The box is that of
            // the bare shape, even when its outline is coloured.
            units = new SKMatrix(box.Width, 0, box.Left, 0, box.Height, box.Top, 0, 0, 1);
        }
        float Length(string name, float missing) => Number(gradient, name, missing);
        // With a shader, only the alpha of the paint's colour counts, and it multiplies that of
        // the stops.
        paint.Color = SKColors.White.WithAlpha(Byte(opacity));
        paint.Shader = gradient.Name.LocalName == "linearGradient"
            ? SKShader.CreateLinearGradient(new(Length("x1", 0), Length("y1", 0)), new(Length("x2", 1), Length("y2", 0)), colours, offsets, SKShaderTileMode.Clamp, units)
            : SKShader.CreateRadialGradient(new(Length("cx", 0.5f), Length("cy", 0.5f)), Length("r", 0.5f), colours, offsets, SKShaderTileMode.Clamp, units);
    }

    SKColor Colour(XElement element, string text, float opacity)
    {
        // The exchange is looked up just once, so if A becomes B and B becomes A, neither turns
        // back. It compares the text as written, so "#FFF" does not match an entry for "#FFFFFF".
        if (_colours?.GetValueOrDefault(text) is { } other) text = other;
        return text.StartsWith('#') && SKColor.TryParse(text, out var colour) ? colour.WithAlpha(Byte(opacity))
            : throw Mistake(element, $"has the colour \"{text}\"; write #RRGGBB");
    }

    /// <summary>
    /// Clamping keeps the cast within a byte; 0.5 gives 127.5, which rounds to 128.
    /// </summary>
    static byte Byte(float opacity) => (byte)MathF.Round(Math.Clamp(opacity, 0, 1) * 255);

    // --- Properties ---

    Look LookOf(XElement element, in Look outer) => new(
        Find(element, "fill") ?? outer.Fill, Find(element, "stroke") ?? outer.Stroke, Number(element, "stroke-width", outer.Width),
        Find(element, "stroke-linecap") ?? outer.Cap, Find(element, "stroke-linejoin") ?? outer.Join,
        Find(element, "stroke-dasharray") ?? outer.Dashes, Number(element, "stroke-dashoffset", outer.DashStart),
        Number(element, "fill-opacity", outer.FillOpacity), Number(element, "stroke-opacity", outer.StrokeOpacity),
        Find(element, "paint-order") ?? outer.Order);

    // An element's own style overrides that of its class, which overrides the element's attributes.
    string? Find(XElement element, string name) =>
        In((string?)element.Attribute("style"), name)
        ?? ((string?)element.Attribute("class") is { } known ? In(_classes.GetValueOrDefault(known), name) : null)
        ?? (string?)element.Attribute(name);

    // Returns the value of a name in "name: value; name: value".
    static string? In(string? style, string name)
    {
        if (style == null) return null;
        foreach (var range in style.AsSpan().Split(';'))
        {
            var rule = style.AsSpan(range);
            int colon = rule.IndexOf(':');
            // The whole name must match, so "stroke" does not find "stroke-width: 3". The first
            // match in the text wins.
            if (colon > 0 && rule[..colon].Trim().SequenceEqual(name)) return rule[(colon + 1)..].Trim().ToString();
        }
        return null;
    }

    float Number(XElement element, string name, float missing)
    {
        // Goes through Find, so lengths such as r or cx may also come from a style or class. A
        // value with a unit, such as "3px" or "50%", is reported as a mistake.
        if (Find(element, name) is not { } text) return missing;
        return float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw Mistake(element, $"has {name}=\"{text}\", which is no number");
    }

    static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(each => float.Parse(each, CultureInfo.InvariantCulture))];

    ArtException Mistake(XElement element, string what) => _svg.Mistake(element, what);

    /// <summary>
    /// Group 1 is the class name without its dot, group 2 the declarations: ".a{fill:none}" gives
    /// "a" and "fill:none".
    /// </summary>
    [GeneratedRegex(@"\.([\w-]+)\s*\{([^}]*)\}")]
    private static partial Regex Rule();

    [GeneratedRegex(@"(\w+)\s*\(([^)]*)\)")]
    private static partial Regex Step();
}
