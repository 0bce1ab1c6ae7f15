using System.Text.Json;

namespace Oravine.Backend.Levels;

/// <summary>Paints a board as it looks from afar: small blocks in a square with round corners.</summary>
internal static class BoardPreview
{
    public const int Side = 250;

    private const float CornerRadius = 26;

    private static readonly string[] QueueTypes = ["shooter", "key", "queue_lock", "removable_wall_key", "pair_shooter", "nesting_jelly"];
    private static readonly Vector3 Ground = ColorOf("#EAE3FD");
    private static readonly Vector3 Shade = ColorOf("#3A2A5C");
    private static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <returns>Red, green, blue and alpha of each pixel, the top row first.</returns>
    public static byte[] Paint(string board, string puzzleSettings)
    {
        var cells = ReadCells(board, ReadColors(puzzleSettings));
        var (columns, rows) = (cells.GetLength(0), cells.GetLength(1));
        // The board covers the square; of one that isn't square, the ends are cut.
        var cellSide = (float)Side / Math.Min(columns, rows);
        var (middle, boardMiddle) = (new Vector2(Side / 2f), new Vector2(columns, rows) / 2);
        var pixels = new byte[Side * Side * 4];
        for (var i = 0; i < Side * Side; i++)
        {
            var point = new Vector2(i % Side + 0.5f, i / Side + 0.5f) - middle;
            var place = point / cellSide + boardMiddle;
            var (column, row) = ((int)place.X, (int)place.Y);
            var color = cells[column, row] is { } block ? BlockAt(place - new Vector2(column, row), block, cellSide) : Ground;
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2]) = ((byte)color.X, (byte)color.Y, (byte)color.Z);
            pixels[4 * i + 3] = (byte)(255 * Coverage(point, middle, CornerRadius));
        }

        return pixels;
    }

    // A block's face stands a little high in its cell, on a darker lip.
    private static Vector3 BlockAt(Vector2 inCell, Vector3 color, float cellSide)
    {
        var face = Coverage((inCell - new Vector2(0.5f, 0.46f)) * cellSide, new Vector2(0.46f, 0.43f) * cellSide, 0.18f * cellSide);
        return Vector3.Lerp(color, Shade, 0.22f * (1 - face));
    }

    /// <summary>How much of the pixel at a point lies inside a rounded rectangle around the origin.</summary>
    private static float Coverage(Vector2 point, Vector2 halfSize, float radius)
    {
        var beyond = Vector2.Abs(point) - halfSize + new Vector2(radius);
        return Math.Clamp(0.5f + radius - Vector2.Max(beyond, Vector2.Zero).Length(), 0, 1);
    }

    /// <summary>The colours by column and row, the top row first; none where no block stands.</summary>
    private static Vector3?[,] ReadCells(string board, Dictionary<string, Vector3> colors)
    {
        using var document = JsonDocument.Parse(board, Lenient);
        var palette = document.RootElement.GetProperty("AvailableColors").EnumerateArray().Select(name => colors[name.GetString()!]).ToList();
        var blocks = new List<(int X, int Y, Vector3 Color)>();
        foreach (var element in document.RootElement.GetProperty("elements").EnumerateArray())
        {
            if (!QueueTypes.Contains(element.GetProperty("element_type").GetString())
                && element.TryGetProperty("position", out var position) && ColorIndexOf(element) is { } index)
                blocks.Add((position.GetProperty("x").GetInt32(), position.GetProperty("y").GetInt32(), palette[index]));
        }

        if (blocks.Count == 0)
            return new Vector3?[1, 1];
        var (left, top) = (blocks.Min(block => block.X), blocks.Max(block => block.Y));
        var cells = new Vector3?[blocks.Max(block => block.X) - left + 1, top - blocks.Min(block => block.Y) + 1];
        foreach (var (x, y, color) in blocks)
            cells[x - left, top - y] = color;
        return cells;
    }

    // A block that changes its colour shows the first one.
    private static int? ColorIndexOf(JsonElement element)
    {
        if (!element.TryGetProperty("configurations", out var configurations))
            return null;
        foreach (var configuration in configurations.EnumerateArray())
        {
            var colored = configuration.TryGetProperty("phases", out var phases) && phases.GetArrayLength() > 0 ? phases[0] : configuration;
            if (colored.TryGetProperty("color_index", out var index))
                return index.GetInt32();
        }

        return null;
    }

    private static Dictionary<string, Vector3> ReadColors(string puzzleSettings)
    {
        using var document = JsonDocument.Parse(puzzleSettings, Lenient);
        return document.RootElement.GetProperty("colorConfiguration").GetProperty("colors").EnumerateArray()
            .SelectMany(shooter => shooter.GetProperty("colorsGroup").EnumerateArray())
            .ToDictionary(cell => cell.GetProperty("pixelColorId").GetString()!, cell => ColorOf(cell.GetProperty("referenceColor").GetString()!));
    }

    private static Vector3 ColorOf(string hex)
    {
        var parts = Convert.FromHexString(hex.AsSpan(1));
        return new(parts[0], parts[1], parts[2]);
    }
}
