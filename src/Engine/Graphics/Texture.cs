using System.IO.Compression;

namespace Oravine.Engine.Graphics;

/// <summary>
/// A picture on the graphics device. Pixels are RGBA, premultiplied by alpha, top row first.
/// It may be made and written on any thread; the device takes the pixels over when it next draws with them.
/// </summary>
public sealed class Texture : DeviceResource
{
    private const int LeastPacked = 100_000;

    private readonly Lock _gate = new();
    private readonly Queue<Patch> _waiting = new();
    private byte[]? _kept;
    private byte[]? _alpha;

    public Texture(int width, int height, string name = "")
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Width = width;
        Height = height;
        Name = name;
    }

    public Texture(int width, int height, ReadOnlySpan<byte> pixels, string name = "") : this(width, height, name)
    {
        Write(0, 0, width, height, pixels);
        IdlePixels.Watch(this);
    }

    /// <summary>Takes over pixels that nobody else will write any more, without a copy of their own.</summary>
    /// <param name="repaint">Makes the same pixels again, for those who ask how opaque they are.</param>
    internal static Texture TakeOver(int width, int height, byte[] pixels, string name, bool mipmaps = false, Func<byte[]>? repaint = null)
    {
        var texture = new Texture(width, height, name) { Mipmaps = mipmaps, Repaint = repaint };
        texture._waiting.Enqueue(new(0, 0, width, height, pixels));
        IdlePixels.Watch(texture);
        return texture;
    }

    /// <summary>One white pixel: what plain coloured shapes are drawn with.</summary>
    public static Texture White { get; } = Last(1, 1, [255, 255, 255, 255], "white");

    /// <summary>A round white spot that fades towards its edge: for shadows, glows and particles.</summary>
    public static Texture Spot { get; } = MakeSpot();

    /// <summary>What all textures together take on the device, without their smaller copies.</summary>
    public static long BytesOnDevice { get; internal set; }

    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Smaller copies for drawing far below its own size. Costs a third more memory.</summary>
    public bool Mipmaps { get; init; }

    /// <summary>Whether the picture repeats beyond its edges.</summary>
    public bool Repeat { get; init; }

    /// <summary>Whether the pixels' alpha is kept as they are written, for <see cref="AlphaAt"/>.</summary>
    public bool IsReadable { get; init; }

    private Func<byte[]>? Repaint { get; init; }

    /// <summary>How opaque the picture is at a place (uv), from 0 to 1; null when nobody knows any more.</summary>
    public float? AlphaAt(Vector2 uv)
    {
        if ((_alpha ??= (_kept ?? Repaint?.Invoke()) is { } pixels ? AlphaOf(pixels) : null) is not { } alpha)
            return null;
        var place = uv * new Vector2(Width, Height) - new Vector2(0.5f);
        var (left, top) = (MathF.Floor(place.X), MathF.Floor(place.Y));
        return float.Lerp(
            float.Lerp(Read(left, top), Read(left + 1, top), place.X - left), float.Lerp(Read(left, top + 1), Read(left + 1, top + 1), place.X - left), place.Y - top);

        float Read(float x, float y) => alpha[(int)Math.Clamp(y, 0, Height - 1) * Width + (int)Math.Clamp(x, 0, Width - 1)] / 255f;
    }

    /// <summary>Replaces the pixels of a part; x and y count from the top left corner.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (x < 0 || y < 0 || x + width > Width || y + height > Height)
            throw new ArgumentException($"{width} x {height} at {x}, {y} is outside of {Width} x {Height}");
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels need {width * height * 4} bytes, not {pixels.Length}");
        if (IsReadable)
        {
            _alpha ??= new byte[Width * Height];
            var written = AlphaOf(pixels);
            for (var row = 0; row < height; row++)
                written.AsSpan(row * width, width).CopyTo(_alpha.AsSpan((y + row) * Width + x));
        }

        lock (_gate)
            _waiting.Enqueue(new(x, y, width, height, pixels.ToArray()));
    }

    private static byte[] AlphaOf(ReadOnlySpan<byte> pixels)
    {
        var alpha = new byte[pixels.Length / 4];
        for (var i = 0; i < alpha.Length; i++)
            alpha[i] = pixels[i * 4 + 3];
        return alpha;
    }

    /// <summary>All its pixels, if they were written at once: most textures begin so.</summary>
    internal byte[]? TakeWhole()
    {
        lock (_gate)
            return _waiting.TryPeek(out var first) && first.Width == Width && first.Height == Height ? _waiting.Dequeue().Unpack() : _kept;
    }

    /// <summary>Packs pixels that still wait for the device. Any thread.</summary>
    /// <returns>How many bytes that has freed.</returns>
    internal long PackWaiting()
    {
        Patch patch;
        lock (_gate)
        {
            if (IsDisposed || !_waiting.TryPeek(out patch) || patch.IsPacked || patch.Pixels.Length < LeastPacked)
                return 0;
        }

        using var packed = new MemoryStream();
        using (var packing = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            packing.Write(patch.Pixels);
        lock (_gate)
        {
            // It may have been drawn meanwhile, or written to.
            if (_waiting.Count != 1 || _waiting.Peek().Pixels != patch.Pixels)
                return 0;
            _waiting.Clear();
            _waiting.Enqueue(patch with { Pixels = packed.ToArray(), IsPacked = true });
            return patch.Pixels.Length - packed.Length;
        }
    }

    internal bool TakePatch(out Patch patch)
    {
        lock (_gate)
        {
            if (!_waiting.TryDequeue(out patch))
                return false;
        }

        patch = patch with { Pixels = patch.Unpack(), IsPacked = false };
        return true;
    }

    private static Texture MakeSpot()
    {
        const int size = 64;
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var away = new Vector2(i % size + 0.5f, i / size + 0.5f) / size * 2 - Vector2.One;
            var light = Math.Clamp(1 - away.Length(), 0, 1);
            pixels.AsSpan(i * 4, 4).Fill((byte)(255 * light * light * (3 - 2 * light)));
        }

        return Last(size, size, pixels, "spot");
    }

    /// <summary>A texture that outlives the device, and so has its pixels for the next one too.</summary>
    private static Texture Last(int width, int height, byte[] pixels, string name) => new(width, height, name) { _kept = pixels };

    internal readonly record struct Patch(int X, int Y, int Width, int Height, byte[] Pixels, bool IsPacked = false)
    {
        public byte[] Unpack()
        {
            if (!IsPacked)
                return Pixels;
            var unpacked = GC.AllocateUninitializedArray<byte>(Width * Height * 4);
            using var packing = new ZLibStream(new MemoryStream(Pixels), CompressionMode.Decompress);
            packing.ReadExactly(unpacked);
            return unpacked;
        }
    }
}
