using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Oravine.Engine.Graphics;

/// <summary>Reads an SVG drawing that comes from outside. It may hold shapes only: nothing that names a file or an address.</summary>
public static partial class VectorFile
{
    // A drawing's units are those of the canvas, but icons are drawn small and shown in many sizes.
    private const float LeastLongerSide = 512;
    private const float MostLongerSide = 4096;

    // The pixels from which on a painting is kept on the disk: whole landscapes take more than a second.
    private const int LeastKept = 2_000_000;

    // Real drawings have some ten; a few hundred can end the program.
    private const int MostLevels = 64;

    // What is referred to twice is drawn twice, and so is all within it: thirty lines could hold the program for ever.
    private const int MostDrawn = 50_000;

    private static readonly HashSet<string> Shapes =
    [
        "svg", "defs", "g", "use", "symbol", "path", "rect", "circle", "ellipse", "line", "polyline", "polygon",
        "linearGradient", "radialGradient", "stop", "clipPath", "mask", "pattern", "title", "desc",
    ];

    // The library would fetch an address that it finds in a mask, a filter or a marker.
    static VectorFile() => SvgDocument.ResolveExternalElements = ExternalType.None;

    /// <summary>A sprite whose size in the world is that of the drawing; fails on anything that is no such drawing. Any thread.</summary>
    public static Sprite Read(byte[] content, string name)
    {
        var size = Check(content, name);
        SKPicture? picture = null;
        if (size == Vector2.Zero)
            size = new(Load().CullRect.Width, Load().CullRect.Height);

        var longer = MathF.Max(size.X, size.Y);
        var scale = Math.Clamp(longer, LeastLongerSide, MostLongerSide) / longer;
        // What is wider than the display is a landscape, which is shown enlarged.
        if (size.X < Display.Width)
            scale *= Display.LargestScale;
        var (width, height) = (Math.Max(1, (int)MathF.Round(size.X * scale)), Math.Max(1, (int)MathF.Round(size.Y * scale)));
        var pixels = width * height < LeastKept ? Paint() : PixelCache.LoadDrawing(content, width, height, Paint);
        return new(Texture.TakeOver(width, height, pixels, name, mipmaps: true)) { PixelsPerUnit = scale };

        byte[] Paint() => Pixels.Draw(width, height, canvas =>
        {
            var drawn = Load();
            canvas.Scale(width / drawn.CullRect.Width, height / drawn.CullRect.Height);
            canvas.DrawPicture(drawn);
        });

        SKPicture Load()
        {
            if (picture != null)
                return picture;
            var svg = new SKSvg();
            return svg.Load(new MemoryStream(content)) is { CullRect: { Width: > 0, Height: > 0 } } loaded
                ? picture = loaded
                : throw new InvalidDataException($"{name} is an empty drawing");
        }
    }

    /// <summary>The size that the drawing names for itself; none when it names none.</summary>
    private static Vector2 Check(byte[] content, string name)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(content), new() { DtdProcessing = DtdProcessing.Prohibit });
            var document = XDocument.Load(reader);
            if (document.DescendantNodes().OfType<XProcessingInstruction>().Any() || !document.Descendants().All(IsPlainShape))
                throw new InvalidDataException($"{name} holds more than shapes");
            var byId = document.Descendants().Attributes().Where(attribute => attribute.Name.LocalName == "id").ToLookup(id => id.Value.Trim(), id => id.Parent!);
            if (!IsFlat(document.Root!, 1, byId, []) || CountDrawn(document.Root!, byId, []) > MostDrawn)
                throw new InvalidDataException($"{name} is nested too deeply");
            return SizeOf(document.Root!);
        }
        catch (XmlException e)
        {
            throw new InvalidDataException($"{name} is no drawing: {e.Message}");
        }
    }

    private static Vector2 SizeOf(XElement root)
    {
        var box = root.Attribute("width") != null || root.Attribute("height") != null ? [] : ((string?)root.Attribute("viewBox") ?? "").Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        return box.Length == 4 && float.TryParse(box[2], CultureInfo.InvariantCulture, out var width)
            && float.TryParse(box[3], CultureInfo.InvariantCulture, out var height) && width > 0 && height > 0 ? new(width, height) : Vector2.Zero;
    }

    private static bool IsPlainShape(XElement element) => Shapes.Contains(element.Name.LocalName) && element.Attributes().All(attribute =>
        attribute.IsNamespaceDeclaration || (attribute.Name.LocalName == "href" ? InnerName().IsMatch(attribute.Value) : !OutwardReference().IsMatch(attribute.Value)));

    private static bool IsFlat(XElement element, int level, ILookup<string, XElement> byId, Dictionary<XElement, int> checkedLevels)
    {
        if (checkedLevels.GetValueOrDefault(element) >= level)
            return true;
        checkedLevels[element] = level;
        return level <= MostLevels && Inner(element, byId).All(inner => IsFlat(inner, level + 1, byId, checkedLevels));
    }

    private static long CountDrawn(XElement element, ILookup<string, XElement> byId, Dictionary<XElement, long> counted)
    {
        if (!counted.TryGetValue(element, out var count))
            counted[element] = count = Math.Min(1 + Inner(element, byId).Sum(inner => CountDrawn(inner, byId, counted)), MostDrawn + 1);
        return count;
    }

    // What an element refers to is drawn within it, too. A mask may be named with "url()" or without, so each name counts.
    private static IEnumerable<XElement> Inner(XElement element, ILookup<string, XElement> byId) => element.Elements().Concat(
        element.Attributes().SelectMany(static attribute => InnerReference().Matches(attribute.Value)).SelectMany(match => byId[match.Groups[1].Value]));

    [GeneratedRegex(@"#([\w.-]+)")]
    private static partial Regex InnerReference();

    // With a blank or an escape, what is referred to would not be found here, but when it is drawn.
    [GeneratedRegex(@"^#[\w.-]+\z")]
    private static partial Regex InnerName();

    // A backslash could spell "url" in another way, and a name with an escape another name.
    [GeneratedRegex(@"url\s*\((?!#[\w.-]+\))|\\|#(?![\w.-]+([\s);,]|\z))", RegexOptions.IgnoreCase)]
    private static partial Regex OutwardReference();
}
