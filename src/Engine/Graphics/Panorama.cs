using Oravine.Engine.Scenes;

namespace Oravine.Engine.Graphics;

/// <summary>
/// Layers of scenery as one texture of the window's size. They take about a second to paint, so that is done on
/// another thread and kept in the cache folder; meanwhile the last picture, or plain sky and hills, stands in.
/// </summary>
/// <param name="name">Names the file in the cache.</param>
/// <param name="layers">Drawings of <see cref="Width"/> by the display's height, the farthest first.</param>
public sealed class Panorama(string name, params string[] layers)
{
    /// <summary>The width of the layers. A narrower window shows their middle, a wider one their mirror image beside them.</summary>
    public const float Width = 4332;

    private const float Horizon = 660;
    private const float FadeSeconds = 0.3f;

    // Of a picture that is much narrower than the window, the mirror images would show everything several times, the sun too.
    private const float MostGrowth = 1.3f;
    private const int LargestTexture = 4096;

    private const float PlainHillStep = 140;

    private static readonly (Color Top, Color Bottom) PlainSky = (Color.Hex("#45A5F8"), Color.Hex("#DDF1FA"));

    /// <summary>The farthest first: how far below the horizon they stand, how they roll, and their colours.</summary>
    private static readonly (float Below, float Swing, float Length, float Shift, Color Top, Color Bottom)[] PlainHills =
    [
        (-20, 26, 300, 0.6f, Color.Hex("#BFE8CF"), Color.Hex("#8FD79A")), (90, 34, 420, 2.4f, Color.Hex("#B4E6A0"), Color.Hex("#6CC678")),
        (430, 60, 560, 4.4f, Color.Hex("#9BDD8C"), Color.Hex("#3DAE60")),
    ];

    private Task<Texture>? _painting;
    private PanoramaCut _paintingCut, _cut;
    private Texture? _texture;
    private double _shownSince = double.NegativeInfinity;
    private long _preparedIn = -1;

    /// <summary>How far below their place the layers stand.</summary>
    public float Lowered { get; init; }

    /// <summary>Whether the layers cover the display up to its top.</summary>
    public bool HasSky { get; init; } = true;

    /// <summary>The layers that lie in the light of the evening; the others are drawn for it, or are lights themselves.</summary>
    public Range InEvening { get; init; }

    /// <summary>Whether the picture for the window's present size is there.</summary>
    public bool IsReady => _texture != null && _cut == Wanted;

    /// <summary>For a single picture, which has no later frame to show it in.</summary>
    internal static bool IsAwaited { get; set; }

    private bool IsOutgrown => _cut.Width < Width && Display.Size.X > _cut.Width * MostGrowth;

    /// <summary>Whether plain sky and hills stand in.</summary>
    private bool IsBare => _texture == null || IsOutgrown;

    private PanoramaCut Wanted
    {
        get
        {
            var width = MathF.Min(Display.Size.X, Width);
            var scale = MathF.Min(Display.Scale, LargestTexture / MathF.Max(width, Display.Height));
            return new(width, Lowered, (int)MathF.Round(width * scale), (int)MathF.Round(Display.Height * scale), InEvening);
        }
    }

    /// <summary>Has the picture painted for the window as it is now, unless that is done or under way.</summary>
    public void Prepare() => Prepare(isShown: false);

    private void Prepare(bool isShown)
    {
        // A device that only records shows no pixels.
        if (Drawing.Device is null or RecordingDevice)
            return;
        // Several screens may show it in one frame, and the texture that the first has drawn must last until all are drawn.
        if (_preparedIn == Stage.Clock.Frame && !IsAwaited)
            return;
        _preparedIn = Stage.Clock.Frame;
        if (_painting is { IsCompleted: true })
            TakePainting();
        if (_painting != null || _cut == Wanted)
            return;
        _paintingCut = Wanted;
        // What was painted in a former run is worth a short wait: the game needn't open on bare hills.
        if (isShown && IsBare && PanoramaPainting.Find(name, layers, _paintingCut) is { } stored)
        {
            _texture?.Dispose();
            (_texture, _cut) = (stored, _paintingCut);
            return;
        }

        _painting = PanoramaPainting.Start(name, layers, _paintingCut);
    }

    /// <summary>Fills a rectangle that stands for the whole display, given by its lower left corner and its two sides.</summary>
    public void Draw(Painter painter, Vector3 corner, Vector3 across, Vector3 up)
    {
        Prepare(isShown: true);
        while (IsAwaited && _painting != null)
        {
            Task.WaitAny(_painting);
            Prepare();
        }

        var size = Display.Size;
        var surface = new Surface(painter, corner + across / 2, across / size.X, up / size.Y);
        var age = Stage.Clock.RealTime - _shownSince;
        var alpha = _texture == null ? 0 : IsAwaited || age < 0 ? 1 : (float)Math.Min(age / FadeSeconds, 1);
        if (alpha < 1 || IsOutgrown)
            DrawPlain(surface, size);
        if (_texture == null || IsOutgrown)
            return;

        // Beside the picture lies its mirror image, and so on: in a window that is wider than the layers, and in one that has
        // grown until the next picture is there.
        var (width, color) = (_cut.Width, Color.White.WithAlpha(alpha));
        var beside = (int)MathF.Ceiling(MathF.Max(size.X - width, 0) / 2 / width);
        for (var i = -beside; i <= beside; i++)
        {
            var (left, right) = i % 2 == 0 ? (0, 1) : (1, 0);
            surface.Quad(_texture, new(i * width - width / 2, 0, width, Display.Height), new(left, 0), new(right, 1), color, color);
        }

        // A very narrow window shows more above: the sky goes on as its mirror image.
        if (size.Y > Display.Height && HasSky)
            surface.Quad(_texture, Rect.Between(-width / 2, Display.Height, width / 2, size.Y), new(0, 0.1f), new(1, 0), color, color);
    }

    private void DrawPlain(in Surface surface, Vector2 size)
    {
        var (horizon, side) = (Display.Height - Horizon - Lowered, size.X / 2);
        if (HasSky)
            surface.Quad(null, Rect.Between(-side, horizon - PlainHillStep, side, size.Y), default, default, PlainSky.Top, PlainSky.Bottom);
        foreach (var hill in PlainHills)
        {
            for (float x = -side, next; x < side; x = next)
            {
                next = MathF.Min(x + PlainHillStep, side);
                surface.Slope(new(x, HeightAt(x)), new(next, HeightAt(next)), hill.Top, hill.Bottom);
            }

            float HeightAt(float x) => horizon - hill.Below + MathF.Sin(x / hill.Length + hill.Shift) * hill.Swing;
        }
    }

    // A painting that failed is not tried again for this size.
    private void TakePainting()
    {
        var painting = _painting!;
        var isFirst = IsBare;
        (_painting, _cut) = (null, _paintingCut);
        if (painting.Exception is { } failure)
        {
            Log.Exception(failure.GetBaseException(), "Graphics");
            return;
        }

        if (isFirst)
            _shownSince = Stage.Clock.RealTime;
        _texture?.Dispose();
        _texture = painting.Result;
    }

    /// <summary>The display in any space, measured in its own units from the middle of its lower edge.</summary>
    private readonly record struct Surface(Painter Painter, Vector3 Origin, Vector3 Right, Vector3 Up)
    {
        public void Quad(Texture? texture, Rect area, Vector2 topLeft, Vector2 bottomRight, Color top, Color bottom) => Painter.Quad(texture,
            new Vertex2D(At(area.Left, area.Bottom), new(topLeft.X, bottomRight.Y), bottom), new Vertex2D(At(area.Left, area.Top), topLeft, top),
            new Vertex2D(At(area.Right, area.Top), new(bottomRight.X, topLeft.Y), top), new Vertex2D(At(area.Right, area.Bottom), bottomRight, bottom));

        /// <summary>All that lies below a line.</summary>
        public void Slope(Vector2 left, Vector2 right, Color top, Color bottom) => Painter.Quad(null,
            new Vertex2D(At(left.X, 0), default, bottom), new Vertex2D(At(left.X, left.Y), default, top),
            new Vertex2D(At(right.X, right.Y), default, top), new Vertex2D(At(right.X, 0), default, bottom));

        private Vector3 At(float x, float y) => Origin + Right * x + Up * y;
    }
}
