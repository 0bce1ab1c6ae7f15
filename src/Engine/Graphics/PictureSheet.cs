using Oravine.Engine.Storage;
using Oravine.Engine.Time;

namespace Oravine.Engine.Graphics;

/// <summary>
/// Many drawings of the art folder in one texture, so that a whole world of them is drawn at once. They are painted on
/// another thread and kept in the cache folder.
/// </summary>
public sealed class PictureSheet : IDisposable
{
    private const int LargestSide = 4096;
    private const int Gap = 2;

    private readonly Texture _texture;
    private readonly Dictionary<string, Sprite> _sprites;

    private PictureSheet(Texture texture, Dictionary<string, Sprite> sprites) => (_texture, _sprites) = (texture, sprites);

    /// <summary>Paints also while there is no device, for whoever will bring one later.</summary>
    public static bool PaintsUnseen { get; set; }

    /// <summary>Main thread.</summary>
    /// <param name="name">Names the file in the cache.</param>
    /// <param name="pixelsPerUnit">How many pixels a unit of the drawings gets, as long as all of them find room.</param>
    /// <param name="unitsPerWorldUnit">How many units of the drawings make one of the world.</param>
    public static Task<PictureSheet> Load(string name, IReadOnlyList<string> drawings, float pixelsPerUnit, float unitsPerWorldUnit)
    {
        var folder = Path.Combine(Folders.Current.Cache, "Scenery");

        // A device that only records shows no pixels.
        var isSeen = PaintsUnseen || Drawing.Device is not (null or RecordingDevice);
        return Wait.OnWorker(() => Make(folder, name, drawings, pixelsPerUnit, unitsPerWorldUnit, isSeen));
    }

    /// <summary>The drawing with its own origin as its pivot.</summary>
    public Sprite? Find(string drawing) => _sprites.GetValueOrDefault(drawing);

    public void Dispose() => _texture.Dispose();

    private static PictureSheet Make(string folder, string name, IReadOnlyList<string> drawings, float scale, float unitsPerWorldUnit, bool isSeen)
    {
        // High ones first, so that the rows are full.
        var frames = drawings.Select(drawing => (Drawing: drawing, Frame: Pictures.ReadFrame(drawing))).OrderByDescending(entry => entry.Frame.Height).ToArray();
        var places = new (int X, int Y, int Width, int Height)[frames.Length];
        int side;
        while ((side = Place(Array.ConvertAll(frames, entry => entry.Frame.Size), scale, places)) > LargestSide)
            scale *= 0.9f;

        var texture = !isSeen ? new Texture(side, side, name)
            : Texture.TakeOver(side, side, PixelCache.Load(folder, name, PixelCache.Stamp($"{scale} {side}", drawings), side, side, Paint), name, mipmaps: true);
        var sprites = new Dictionary<string, Sprite>();
        for (var i = 0; i < frames.Length; i++)
        {
            var ((drawing, frame), place) = (frames[i], places[i]);
            sprites[drawing] = new(texture)
            {
                Area = new(place.X, side - place.Y - place.Height, place.Width, place.Height),
                PixelsPerUnit = place.Height / frame.Height * unitsPerWorldUnit,
                Pivot = PivotOf(frame),
                Name = drawing,
            };
        }

        return new(texture, sprites);

        byte[] Paint() => Pixels.Draw(side, side, canvas =>
        {
            for (var i = 0; i < frames.Length; i++)
            {
                var ((drawing, frame), place) = (frames[i], places[i]);
                canvas.Save();
                canvas.Translate(place.X, place.Y);
                canvas.Scale(place.Width / frame.Width, place.Height / frame.Height);
                Pictures.DrawOn(canvas, drawing);
                canvas.Restore();
            }
        });
    }

    /// <summary>The middle, for a drawing whose origin is its corner.</summary>
    private static Vector2 PivotOf(Rect frame) =>
        frame is { X: 0, Y: 0 } ? new(0.5f) : new(-frame.X / frame.Width, (frame.Y + frame.Height) / frame.Height);

    /// <summary>Lays them in rows, and returns the side of the square that holds them.</summary>
    private static int Place(Vector2[] sizes, float scale, (int X, int Y, int Width, int Height)[] places)
    {
        var area = sizes.Sum(size => (size.X * scale + Gap) * (size.Y * scale + Gap));
        var side = (int)MathF.Ceiling(MathF.Max(MathF.Sqrt(area) * 1.05f, sizes.Max(size => size.X) * scale + 2 * Gap) / 64) * 64;
        int x = Gap, y = Gap, row = 0;
        for (var i = 0; i < sizes.Length; i++)
        {
            var (width, height) = (Math.Max(1, (int)MathF.Round(sizes[i].X * scale)), Math.Max(1, (int)MathF.Round(sizes[i].Y * scale)));
            if (x + width + Gap > side)
                (x, y, row) = (Gap, y + row + Gap, 0);
            places[i] = (x, y, width, height);
            (x, row) = (x + width + Gap, Math.Max(row, height));
        }

        return Math.Max(side, (y + row + Gap + 63) / 64 * 64);
    }
}
