using Oravine.Engine.Storage;
using Oravine.Engine.Time;
using SkiaSharp;
using Svg.Skia;

namespace Oravine.Engine.Graphics;

/// <summary>
/// The drawings of the art folder by their names, such as "icons/heart". They are vector art: each is rasterised at
/// the size it is shown at. Main thread only.
/// </summary>
public static class Pictures
{
    private const int ProbeSize = 64;

    private readonly record struct Key(string Name, int Width, int Height);

    private sealed record Original(SKPicture Picture, Rect Frame);

    private static readonly Dictionary<string, Original> Originals = [];
    private static readonly Dictionary<string, Rect> SeenParts = [];
    // Keeps as many as the title needs: the scenes of the start show it one after another.
    private static readonly WeakCache<Key, Sprite> Sprites = new(kept: 16);

    /// <summary>
    /// Draws something on a worker thread. The first drawing takes a fifth of a second, which the window can spend on
    /// opening.
    /// </summary>
    public static void Prepare() => Task.Run(static () =>
    {
        var original = Read("icons/joker") ?? MakeStandIn();
        Rasterise(new("icons/joker", 48, 48), original).Texture.Dispose();
    }).Forget();

    /// <summary>
    /// Reads a folder's drawings on a worker thread, at most one in each frame. To read one takes milliseconds, and a
    /// pop-up that shows ten for the first time would be late.
    /// </summary>
    public static async Task ReadAhead(string folder, string names = "*")
    {
        foreach (var file in Directory.EnumerateFiles(ContentFolder.File($"art/{folder}"), $"{names}.svg"))
        {
            var name = $"{folder}/{Path.GetFileNameWithoutExtension(file)}";
            if (!Originals.ContainsKey(name) && await Wait.OnWorker(() => Read(name)) is { } original)
                Originals.TryAdd(name, original);
        }
    }

    /// <summary>
    /// The drawing's own frame. For parts of a background that is their place on the canvas of 1125 x 2436, counted
    /// from the upper left corner.
    /// </summary>
    public static Rect FrameOf(string name) => Find(name).Frame;

    /// <summary>The part of the frame that the drawing fills, from 0 to 1 with y upwards. Soft shadows don't count.</summary>
    public static Rect SeenPartOf(string name)
    {
        if (!SeenParts.TryGetValue(name, out var part))
            SeenParts[name] = part = FindSeenPart(Rasterise(Find(name), ProbeSize, ProbeSize));
        return part;
    }

    public static bool Has(string name) => Originals.ContainsKey(name) || File.Exists(ContentFolder.File($"art/{name}.svg"));

    /// <summary>The drawing with its longer side as many pixels long as asked.</summary>
    public static Sprite Get(string name, float pixelSize)
    {
        var size = Find(name).Frame.Size;
        return Get(name, size * (pixelSize / MathF.Max(size.X, size.Y)));
    }

    /// <summary>The drawing stretched to a size in pixels. Its size in the world stays that of its frame.</summary>
    public static Sprite Get(string name, Vector2 pixelSize)
    {
        // Nothing is shown larger than a display, and textures have their limits.
        var width = (int)Math.Clamp(MathF.Round(pixelSize.X), 1, 4096);
        var height = (int)Math.Clamp(MathF.Round(pixelSize.Y), 1, 4096);
        return Sprites.Get(new(name, width, height), Find(name), Rasterise);
    }

    /// <summary>The drawing's pixels: RGBA, the top row first. Keeps nothing, so any thread may ask.</summary>
    internal static byte[] GetPixels(string name, int width, int height) =>
        Rasterise(Read(name) ?? MakeStandIn(), width, height);

    /// <summary>Draws it in its own units from the canvas's origin. Keeps nothing, so any thread may ask.</summary>
    internal static void DrawOn(SKCanvas canvas, string name)
    {
        using var picture = (Read(name) ?? MakeStandIn()).Picture;
        canvas.DrawPicture(picture);
    }

    private static Sprite Rasterise(Key key, Original original) =>
        new(Texture.TakeOver(key.Width, key.Height, Rasterise(original, key.Width, key.Height), key.Name, repaint: () => Rasterise(original, key.Width, key.Height)))
        {
            PixelsPerUnit = key.Height / original.Frame.Height,
            Art = key.Name,
        };

    private static byte[] Rasterise(Original original, int width, int height) => Pixels.Draw(width, height, canvas =>
    {
        canvas.Scale(width / original.Frame.Width, height / original.Frame.Height);
        canvas.DrawPicture(original.Picture);
    });

    private static Rect FindSeenPart(byte[] pixels)
    {
        var (left, bottom, right, top) = (ProbeSize, ProbeSize, 0, 0);
        for (var i = 0; i < ProbeSize * ProbeSize; i++)
        {
            if (pixels[i * 4 + 3] < byte.MaxValue / 2)
                continue;
            var (x, y) = (i % ProbeSize, ProbeSize - 1 - i / ProbeSize);
            (left, bottom, right, top) = (Math.Min(left, x), Math.Min(bottom, y), Math.Max(right, x + 1), Math.Max(top, y + 1));
        }

        return right == 0 ? new(0, 0, 1, 1) : Rect.Between((float)left / ProbeSize, (float)bottom / ProbeSize, (float)right / ProbeSize, (float)top / ProbeSize);
    }

    private static Original Find(string name)
    {
        if (Originals.TryGetValue(name, out var known))
            return known;
        return Originals[name] = Read(name) ?? MakeStandIn();
    }

    private static Original? Read(string name)
    {
        try
        {
            var svg = new SKSvg();
            if (svg.Load(ContentFolder.File($"art/{name}.svg")) is { } picture && FrameIn(name, picture) is { Width: > 0, Height: > 0 } frame)
                return new(picture, frame);
            Log.Error($"The picture '{name}' can't be read", "Graphics");
        }
        catch (Exception e)
        {
            Log.Error($"The picture '{name}' can't be read: {e.Message}", "Graphics");
        }

        return null;
    }

    private static Rect FrameIn(string name, SKPicture picture) =>
        ReadFrame(name) is { Width: > 0 } frame ? frame : new(0, 0, picture.CullRect.Width, picture.CullRect.Height);

    /// <summary>As <see cref="FrameOf"/>, for any thread; empty when the drawing doesn't say.</summary>
    public static Rect ReadFrame(string name)
    {
        // The drawing begins at its own origin; only its text tells where that lies on the canvas.
        using var reader = System.Xml.XmlReader.Create(ContentFolder.File($"art/{name}.svg"));
        reader.MoveToContent();
        var box = reader.GetAttribute("viewBox")?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) ?? [];
        var numbers = box.Select(number => float.Parse(number, System.Globalization.CultureInfo.InvariantCulture)).ToArray();
        return numbers.Length == 4
            ? new(numbers[0], numbers[1], numbers[2], numbers[3])
            : default;
    }

    /// <summary>A pink square with a cross, so that a missing picture is seen.</summary>
    private static Original MakeStandIn()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new(0, 0, 48, 48));
        using var paint = new SKPaint { Color = new(0xFF, 0x8A, 0xC4), IsAntialias = true, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round };
        canvas.DrawRoundRect(2, 2, 44, 44, 10, 10, paint);
        paint.Color = SKColors.White;
        canvas.DrawLine(14, 14, 34, 34, paint);
        canvas.DrawLine(34, 14, 14, 34, paint);
        return new(recorder.EndRecording(), new(0, 0, 48, 48));
    }
}
