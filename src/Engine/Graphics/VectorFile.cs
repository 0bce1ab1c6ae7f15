using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Svg.Skia;

namespace Oravine.Engine.Graphics;

/// <summary>Reads an SVG drawing that comes from outside. It may hold shapes only: nothing that names a file or an address.</summary>
public static partial class VectorFile
{
    // A drawing's units are those of the canvas, but icons are drawn small and shown in many sizes.
    private const float LeastLongerSide = 512;
    private const float MostLongerSide = 4096;

    private static readonly HashSet<string> Shapes =
    [
        "svg", "defs", "g", "use", "symbol", "path", "rect", "circle", "ellipse", "line", "polyline", "polygon",
        "linearGradient", "radialGradient", "stop", "clipPath", "mask", "pattern", "title", "desc",
    ];

    /// <summary>A sprite whose size in the world is that of the drawing; fails on anything that is no such drawing. Any thread.</summary>
    public static Sprite Read(byte[] content, string name)
    {
        Check(content, name);
        using var svg = new SKSvg();
        if (svg.Load(new MemoryStream(content)) is not { CullRect: { Width: > 0, Height: > 0 } frame } picture)
            throw new InvalidDataException($"{name} is an empty drawing");

        var longer = MathF.Max(frame.Width, frame.Height);
        var scale = Math.Clamp(longer, LeastLongerSide, MostLongerSide) / longer;
        var (width, height) = (Math.Max(1, (int)MathF.Round(frame.Width * scale)), Math.Max(1, (int)MathF.Round(frame.Height * scale)));
        var pixels = Pixels.Draw(width, height, canvas =>
        {
            canvas.Scale(width / frame.Width, height / frame.Height);
            canvas.DrawPicture(picture);
        });
        return new(new Texture(width, height, pixels, name) { Mipmaps = true }) { PixelsPerUnit = scale };
    }

    private static void Check(byte[] content, string name)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(content), new() { DtdProcessing = DtdProcessing.Prohibit });
            var document = XDocument.Load(reader);
            if (document.DescendantNodes().OfType<XProcessingInstruction>().Any() || !document.Descendants().All(IsPlainShape))
                throw new InvalidDataException($"{name} holds more than shapes");
        }
        catch (XmlException e)
        {
            throw new InvalidDataException($"{name} is no drawing: {e.Message}");
        }
    }

    private static bool IsPlainShape(XElement element) => Shapes.Contains(element.Name.LocalName) && element.Attributes().All(attribute =>
        attribute.Name.LocalName == "href" ? attribute.Value.StartsWith('#') : !OutwardReference().IsMatch(attribute.Value));

    // A backslash could spell "url" in another way.
    [GeneratedRegex(@"url\s*\((?!#)|\\", RegexOptions.IgnoreCase)]
    private static partial Regex OutwardReference();
}
