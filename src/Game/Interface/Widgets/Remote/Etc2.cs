using System.Buffers.Binary;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Unpacks ETC2 with an alpha channel: blocks of 4 x 4 pixels, 8 bytes of alpha and 8 of colour for each.</summary>
public static class Etc2
{
    public const int BlockSize = 16;

    private static readonly int[][] ColorSteps =
        [[2, 8], [5, 17], [9, 29], [13, 42], [18, 60], [24, 80], [33, 106], [47, 183]];

    private static readonly int[] PaintDistances = [3, 6, 11, 16, 23, 32, 41, 64];

    private static readonly int[][] AlphaSteps =
    [
        [-3, -6, -9, -15, 2, 5, 8, 14], [-3, -7, -10, -13, 2, 6, 9, 12], [-2, -5, -8, -13, 1, 4, 7, 12], [-2, -4, -6, -13, 1, 3, 5, 12],
        [-3, -6, -8, -12, 2, 5, 7, 11], [-3, -7, -9, -11, 2, 6, 8, 10], [-4, -7, -8, -11, 3, 6, 7, 10], [-3, -5, -8, -11, 2, 4, 7, 10],
        [-2, -6, -8, -10, 1, 5, 7, 9], [-2, -5, -8, -10, 1, 4, 7, 9], [-2, -4, -8, -10, 1, 3, 7, 9], [-2, -5, -7, -10, 1, 4, 6, 9],
        [-3, -4, -7, -10, 2, 3, 6, 9], [-1, -2, -3, -10, 0, 1, 2, 9], [-4, -6, -8, -9, 3, 5, 7, 8], [-3, -5, -7, -9, 2, 4, 6, 8],
    ];

    private readonly record struct Paint(int R, int G, int B)
    {
        public Paint Add(int step) => new(R + step, G + step, B + step);
    }

    public static byte[] Unpack(ReadOnlySpan<byte> blocks, int width, int height)
    {
        var pixels = new byte[width * height * 4];
        Span<Paint> colors = stackalloc Paint[16];
        for (int top = 0, at = 0; top < height; top += 4)
        {
            for (var left = 0; left < width; left += 4, at += BlockSize)
            {
                var alpha = BinaryPrimitives.ReadUInt64BigEndian(blocks[at..]);
                UnpackColors(BinaryPrimitives.ReadUInt64BigEndian(blocks[(at + 8)..]), colors);
                for (var i = 0; i < 16; i++)
                {
                    // Pixels are counted down the columns.
                    int x = left + i / 4, y = top + i % 4;
                    if (x >= width || y >= height)
                        continue;
                    var pixel = pixels.AsSpan((y * width + x) * 4, 4);
                    (pixel[0], pixel[1], pixel[2]) = (Clamp(colors[i].R), Clamp(colors[i].G), Clamp(colors[i].B));
                    var step = AlphaSteps[Bits(alpha, 48, 4)][Bits(alpha, 45 - 3 * i, 3)];
                    pixel[3] = Clamp(Bits(alpha, 56, 8) + step * Bits(alpha, 52, 4));
                }
            }
        }

        return pixels;
    }

    // A sum of colours that leaves its range is impossible, and so tells that the block is of another kind.
    private static void UnpackColors(ulong block, Span<Paint> colors)
    {
        var first = new Paint(Bits(block, 59, 5), Bits(block, 51, 5), Bits(block, 43, 5));
        var second = new Paint(first.R + Signed(block, 56), first.G + Signed(block, 48), first.B + Signed(block, 40));
        if (Bits(block, 33, 1) == 0)
            UnpackHalves(block, new(Bits(block, 60, 4) * 17, Bits(block, 52, 4) * 17, Bits(block, 44, 4) * 17),
                new(Bits(block, 56, 4) * 17, Bits(block, 48, 4) * 17, Bits(block, 40, 4) * 17), colors);
        else if (second.R is < 0 or > 31)
            UnpackPaints(block, PaintsOfT(block), colors);
        else if (second.G is < 0 or > 31)
            UnpackPaints(block, PaintsOfH(block), colors);
        else if (second.B is < 0 or > 31)
            UnpackPlane(block, colors);
        else
            UnpackHalves(block, From5(first), From5(second), colors);
    }

    private static void UnpackHalves(ulong block, Paint first, Paint second, Span<Paint> colors)
    {
        var isFlipped = Bits(block, 32, 1) == 1;
        for (var i = 0; i < 16; i++)
        {
            var isSecond = (isFlipped ? i % 4 : i / 4) >= 2;
            var step = ColorSteps[Bits(block, isSecond ? 34 : 37, 3)][Bits(block, i, 1)];
            colors[i] = (isSecond ? second : first).Add(Bits(block, 16 + i, 1) == 1 ? -step : step);
        }
    }

    private static void UnpackPaints(ulong block, Paint[] paints, Span<Paint> colors)
    {
        for (var i = 0; i < 16; i++)
            colors[i] = paints[Bits(block, 16 + i, 1) * 2 + Bits(block, i, 1)];
    }

    private static Paint[] PaintsOfT(ulong block)
    {
        var first = From4((Bits(block, 59, 2) << 2) | Bits(block, 56, 2), Bits(block, 52, 4), Bits(block, 48, 4));
        var second = From4(Bits(block, 44, 4), Bits(block, 40, 4), Bits(block, 36, 4));
        var distance = PaintDistances[(Bits(block, 34, 2) << 1) | Bits(block, 32, 1)];
        return [first, second.Add(distance), second, second.Add(-distance)];
    }

    private static Paint[] PaintsOfH(ulong block)
    {
        var first = From4(Bits(block, 59, 4), (Bits(block, 56, 3) << 1) | Bits(block, 52, 1), (Bits(block, 51, 1) << 3) | Bits(block, 47, 3));
        var second = From4(Bits(block, 43, 4), Bits(block, 39, 4), Bits(block, 35, 4));
        // The order of the two colours holds one more bit.
        var order = (first.R, first.G, first.B).CompareTo((second.R, second.G, second.B)) >= 0 ? 1 : 0;
        var distance = PaintDistances[(Bits(block, 34, 1) << 2) | (Bits(block, 32, 1) << 1) | order];
        return [first.Add(distance), first.Add(-distance), second.Add(distance), second.Add(-distance)];
    }

    private static void UnpackPlane(ulong block, Span<Paint> colors)
    {
        var origin = FromPlane(Bits(block, 57, 6), (Bits(block, 56, 1) << 6) | Bits(block, 49, 6),
            (Bits(block, 48, 1) << 5) | (Bits(block, 43, 2) << 3) | Bits(block, 39, 3));
        var right = FromPlane((Bits(block, 34, 5) << 1) | Bits(block, 32, 1), Bits(block, 25, 7), Bits(block, 19, 6));
        var down = FromPlane(Bits(block, 13, 6), Bits(block, 6, 7), Bits(block, 0, 6));
        for (var i = 0; i < 16; i++)
        {
            int x = i / 4, y = i % 4;
            colors[i] = new(At(origin.R, right.R, down.R), At(origin.G, right.G, down.G), At(origin.B, right.B, down.B));

            int At(int o, int h, int v) => (x * (h - o) + y * (v - o) + 4 * o + 2) >> 2;
        }
    }

    private static Paint From4(int r, int g, int b) => new(r * 17, g * 17, b * 17);

    private static Paint From5(Paint paint) => new(
        (paint.R << 3) | (paint.R >> 2), (paint.G << 3) | (paint.G >> 2), (paint.B << 3) | (paint.B >> 2));

    private static Paint FromPlane(int r, int g, int b) => new((r << 2) | (r >> 4), (g << 1) | (g >> 6), (b << 2) | (b >> 4));

    private static int Bits(ulong block, int from, int count) => (int)(block >> from) & ((1 << count) - 1);

    private static int Signed(ulong block, int from) => (Bits(block, from, 3) ^ 4) - 4;

    private static byte Clamp(int value) => (byte)Math.Clamp(value, 0, 255);
}
