using System.Globalization;
using Oravine.Backend.Themes;
using SkiaSharp;

const string usage = """
    Turns a picture (PNG, JPEG, WebP) into a sprite that the game can stream.
      dotnet run --project tools/Sprites -- PICTURE OUT.sprite [PIXELS_PER_UNIT]   (default 100)
    """;

if (args.Length is < 2 or > 3 || !float.TryParse(args.ElementAtOrDefault(2) ?? "100", CultureInfo.InvariantCulture, out var pixelsPerUnit))
{
    Console.Error.WriteLine(usage);
    return 1;
}

using var codec = SKCodec.Create(args[0]);
using var picture = codec == null ? null : SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Unpremul));
if (picture == null)
{
    Console.Error.WriteLine($"{args[0]} is no picture");
    return 1;
}

File.WriteAllBytes(args[1], SpriteFile.Write(
    picture.Width, picture.Height, picture.Bytes, pixelsPerUnit, picture.Width / 2f, picture.Height / 2f));
return 0;
