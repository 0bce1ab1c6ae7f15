using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Tools.Boards.Making;

/// <summary>Lays a picture out as cells, and finds good places for the special things that its maker wishes for.</summary>
internal sealed class BoardPainter(Picture picture, BoardDraft draft, Random random)
{
    private readonly bool[,] _taken = new bool[picture.Width, picture.Height];
    private readonly bool[,] _hidden = new bool[picture.Width, picture.Height];

    /// <summary>What covers the board, and how it opens.</summary>
    public List<Cover> Covers { get; } = [];

    /// <summary>For each colour, the bullets that its cells take.</summary>
    public int[] Hits { get; } = new int[picture.Colors.Count];

    public void Paint()
    {
        foreach (var wish in picture.Wishes.Specials)
        {
            GridPoint? last = null;
            for (var i = 0; i < wish.Count && IsOnBoard(wish.Name); i++)
                last = Place(wish, last);
        }

        for (var y = picture.Height - 1; y >= 0; y--)
            for (var x = 0; x < picture.Width; x++)
                if (!_taken[x, y] || _hidden[x, y])
                    AddCell(x, y);
    }

    private void AddCell(int x, int y)
    {
        var color = Color(picture[x, y]);
        draft.Add(ElementTypes.RegularCell, (x, y), _hidden[x, y] ? [color, new { name = ConfigurationNames.Hidden }] : [color]);
        Hits[picture[x, y]]++;
    }

    public static object Color(int index) => new { name = ConfigurationNames.Color, color_index = index };

    public static bool IsOnBoard(string name)
        => name is "cube" or "gate" or "accordion" or "snake" or "wall" or "ufo" or "chain" or "hedge" or "cupcakes" or "mystery";

    // Things that show a colour want one, covers lie over the motif, and what has nothing to do with the picture stays beside it.
    private GridPoint Place(Wish wish, GridPoint? last)
    {
        var corner = wish.At ?? Mirrored(wish, last) ?? Choose(wish);
        var group = draft.NewGroup();
        var own = new { name = ConfigurationNames.BlockerGroup, group_id = group };
        var size = new { name = ConfigurationNames.Size, size = new { x = wish.Width, y = wish.Height } };
        var area = (corner.X, corner.Y);
        switch (wish.Name)
        {
            case "cube": AddCells(wish, corner, group, ElementTypes.MergedCell, View(ViewTypeIds.MergedPixel)); break;
            case "gate": AddCells(wish, corner, group, ElementTypes.GateCell); break;
            case "accordion": AddCells(wish, corner, group, ElementTypes.AccordionCell, View(ViewTypeIds.Accordion)); break;
            case "snake": AddCells(wish, corner, group, ElementTypes.ColorChangingCell, Phases(wish, picture[corner.X, corner.Y])); break;
            case "wall":
                draft.Add(ElementTypes.RemovableWall, area, size, own, Color(picture[corner.X, corner.Y]));
                Covers.Add(new Cover(group) { Key = ElementTypes.RemovableWallKey });
                break;
            case "chain":
                draft.Add(ElementTypes.Chain, area, size, own, Color(picture[corner.X, corner.Y]));
                Covers.Add(new Cover(group) { Key = ElementTypes.Key });
                break;
            case "hedge":
                draft.Add(ElementTypes.BlockedArea, area, size, own);
                var goal = picture.Width * picture.Height * random.Next(20, 45) / 100;
                draft.AddCondition(group, UnlockConditionType.DestroyCells, goal);
                Covers.Add(new Cover(group) { Cells = goal });
                break;
            case "cupcakes":
                var cupcakes = Cupcakes(wish);
                draft.Add(ElementTypes.CupcakeTray, area, size, own, new { name = ConfigurationNames.MultiColor, color_indexes = cupcakes });
                Covers.Add(new Cover(group) { Cupcakes = cupcakes });
                break;
            case "ufo":
                draft.Add(ElementTypes.Ufo, area, size, own, new { name = ConfigurationNames.Collectable, collection_method = "clear_line_to_edge" });
                draft.Add(ElementTypes.Cow, null, new { name = ConfigurationNames.HolderLock, unlock_method = "collectable", unlock_group_id = group });
                Covers.Add(new Cover(group) { IsFreedByClearLine = true });
                break;
        }

        for (var x = corner.X; x < corner.X + wish.Width; x++)
            for (var y = corner.Y; y < corner.Y + wish.Height; y++)
            {
                _hidden[x, y] = wish.Name == "mystery";
                _taken[x, y] = wish.Name != "snake" || IsOfSnake(wish, x - corner.X, y - corner.Y);
                if (wish.Name is "chain" or "hedge" or "cupcakes")
                    AddCell(x, y);
            }
        return corner;
    }

    private GridPoint? Mirrored(Wish wish, GridPoint? last)
        => last is { } one && new GridPoint(picture.Width - wish.Width - one.X, one.Y) is var other && Value(wish, other) != null ? other : null;

    private GridPoint Choose(Wish wish)
    {
        var places = new List<(GridPoint Place, double Value)>();
        for (var x = 0; x <= picture.Width - wish.Width; x++)
            for (var y = 0; y <= picture.Height - wish.Height; y++)
                if (Value(wish, new GridPoint(x, y)) is { } value)
                    places.Add((new GridPoint(x, y), value + Balance(wish, new GridPoint(x, y)) + random.NextDouble() * 0.25));
        return places.Count == 0
            ? throw new InvalidDataException($"{picture.Name}: there is no room for {wish.Name} {wish.Width}x{wish.Height}")
            : places.MaxBy(place => place.Value).Place;
    }

    // Null where it can't be; otherwise more is better.
    private double? Value(Wish wish, GridPoint corner)
    {
        var motif = 0;
        for (var x = corner.X; x < corner.X + wish.Width; x++)
            for (var y = corner.Y; y < corner.Y + wish.Height; y++)
                if (_taken[x, y])
                    return null;
                else if (picture[x, y] != picture.Background)
                    motif++;

        var size = (double)(wish.Width * wish.Height);
        var share = motif / size;
        return wish.Name switch
        {
            "wall" => motif == 0 ? 0 : null,
            // At the edge it would be free at once.
            "ufo" => motif == 0 && EdgeDistance(wish, corner) is >= 2 and var distance ? distance / 10.0 : null,
            "cube" or "gate" or "accordion" or "snake" => picture.IsOneColor(corner, wish.Width, wish.Height) ? share : null,
            // Eyes and other fine things stay to be seen.
            _ => share + CommonColor(corner, wish.Width, wish.Height) / size,
        };
    }

    private int CommonColor(GridPoint corner, int width, int height)
    {
        Span<int> counts = stackalloc int[picture.Colors.Count];
        var most = 0;
        for (var x = corner.X; x < corner.X + width; x++)
            for (var y = corner.Y; y < corner.Y + height; y++)
                most = Math.Max(most, ++counts[picture[x, y]]);
        return most;
    }

    private int EdgeDistance(Wish wish, GridPoint corner) => Math.Min(
        Math.Min(corner.X, picture.Width - wish.Width - corner.X),
        Math.Min(corner.Y, picture.Height - wish.Height - corner.Y));

    // One thing looks best in the middle, two with one on each side.
    private double Balance(Wish wish, GridPoint corner)
    {
        var mirrored = new GridPoint(picture.Width - wish.Width - corner.X, corner.Y);
        var distance = Math.Abs(mirrored.X - corner.X);
        return wish.Count == 1 ? 0.5 - distance / (double)picture.Width
            : distance >= wish.Width && Value(wish, mirrored) != null ? 0.5
            : 0;
    }

    private void AddCells(Wish wish, GridPoint corner, int group, string type, params object[] configurations)
    {
        var sequence = 0;
        if (type != ElementTypes.ColorChangingCell)
            Hits[picture[corner.X, corner.Y]] += wish.Width * wish.Height;
        foreach (var (x, y) in wish.Name == "snake" ? Snake(wish) : Along(wish))
            draft.Add(type, (corner.X + x, corner.Y + y),
            [
                new { name = ConfigurationNames.BlockerGroup, group_id = group, sequence_index = sequence++ },
                .. type == ElementTypes.ColorChangingCell ? [] : (object[])[Color(picture[corner.X, corner.Y])],
                .. configurations,
            ]);
    }

    // From one end to the other, all of the width before the next step.
    private static IEnumerable<(int X, int Y)> Along(Wish wish)
    {
        var isWide = wish.Width >= wish.Height;
        for (var step = 0; step < Math.Max(wish.Width, wish.Height); step++)
            for (var side = 0; side < Math.Min(wish.Width, wish.Height); side++)
                yield return isWide ? (step, side) : (side, step);
    }

    // Two blocks wide, along the lower edge and then up at the right.
    private static IEnumerable<(int X, int Y)> Snake(Wish wish)
    {
        for (var x = 0; x < wish.Width; x++)
            for (var y = 0; y < 2; y++)
                yield return (x, y);
        for (var y = 2; y < wish.Height; y++)
            for (var x = wish.Width - 2; x < wish.Width; x++)
                yield return (x, y);
    }

    private static bool IsOfSnake(Wish wish, int x, int y) => y < 2 || x >= wish.Width - 2;

    private object Phases(Wish wish, int color)
    {
        var cells = Snake(wish).Count();
        var other = random.Next(picture.Colors.Count - 1);
        if (other >= color)
            other++;
        Hits[color] += cells / 2;
        Hits[other] += cells - cells / 2;
        return new
        {
            name = ConfigurationNames.ColorPhases,
            phases = new[] { new { color_index = color, hits = cells / 2 }, new { color_index = other, hits = cells - cells / 2 } },
        };
    }

    // The colours with the most shooters, so that none has to wait for the last one.
    private int[] Cupcakes(Wish wish)
    {
        var cells = new int[picture.Colors.Count];
        for (var x = 0; x < picture.Width; x++)
            for (var y = 0; y < picture.Height; y++)
                cells[picture[x, y]]++;
        var colors = new int[Math.Max(wish.Units, 1)];
        for (var i = 0; i < colors.Length; i++)
        {
            colors[i] = Array.IndexOf(cells, cells.Max());
            cells[colors[i]] -= 2 * picture.Wishes.Bullets;
        }
        return colors;
    }

    private static object View(string type) => new { name = ConfigurationNames.BlockerView, view_type = type };
}
