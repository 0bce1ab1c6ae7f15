namespace Oravine.Tools.Boards.Making;

/// <summary>A picture in blocks with its maker's wishes for the puzzle, as a text file holds them.</summary>
internal sealed class Picture
{
    private readonly string[] _rows;

    private Picture(string name, List<string> colors, string letters, string[] rows, Wishes wishes)
        => (Name, Colors, Letters, _rows, Wishes) = (name, colors, letters, rows, wishes);

    public string Name { get; }

    /// <summary>The colour ids, each with its letter at the same place in <see cref="Letters"/>.</summary>
    public List<string> Colors { get; }

    public string Letters { get; }

    public Wishes Wishes { get; }

    public int Width => _rows[0].Length;

    public int Height => _rows.Length;

    /// <summary>The colour at a column and row counted from the bottom left.</summary>
    public int this[int x, int y] => Letters.IndexOf(_rows[Height - 1 - y][x]);

    /// <summary>The colour of the corners, which is that of the background.</summary>
    public int Background => this[0, Height - 1];

    public static Picture Read(string file)
    {
        var parts = File.ReadAllText(file).ReplaceLineEndings("\n").TrimEnd().Split("\n\n");
        if (parts.Length < 2)
            throw new InvalidDataException($"{file}: a picture has its name and colours, an empty line, and its blocks");

        var head = parts[0].Split('\n');
        var colors = head[1..].Select(line => line.Split(' ')).ToList();
        var letters = string.Concat(colors.Select(color => color[0]));
        var rows = parts[1].Split('\n');
        for (var i = 0; i < rows.Length; i++)
            if (rows[i].Length != rows[0].Length || rows[i].Any(letter => !letters.Contains(letter)))
                throw new InvalidDataException($"{file}: row {i + 1} of the picture is too long or short, or has an unknown letter");
        return new Picture(head[0], colors.ConvertAll(color => color[^1]), letters, rows, Wishes.Read(parts.Length > 2 ? parts[2] : "", file));
    }

    public bool IsOneColor(GridPoint corner, int width, int height)
    {
        for (var x = corner.X; x < corner.X + width; x++)
            for (var y = corner.Y; y < corner.Y + height; y++)
                if (this[x, y] != this[corner.X, corner.Y])
                    return false;
        return true;
    }
}
