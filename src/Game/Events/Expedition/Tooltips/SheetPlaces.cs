namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Where the sheet of a tooltip can stand: above its item or below it, no farther aside than its arrow can reach.</summary>
/// <param name="Tip">Where the arrow of a sheet above the item ends.</param>
/// <param name="Depth">The item's foot is so far below that.</param>
/// <param name="Display">What the sheet must not leave.</param>
internal sealed record SheetPlaces(Vector2 Tip, float Depth, Vector2 Size, Rect Display)
{
    /// <summary>The arrow reaches a little into the sheet.</summary>
    public const float ArrowHeight = 42;

    // The arrow keeps away from the sheet's round corners.
    private const float Corner = 52;

    // Sheets that only touch something don't cover it.
    private const float Touch = 0.5f;

    private static readonly bool[] AboveThenBelow = [false, true];

    /// <summary>What stays in its place when the map moves.</summary>
    public required IReadOnlyList<Rect> Controls { get; init; }

    /// <summary>What moves with the map.</summary>
    public required IReadOnlyList<Rect> Items { get; init; }

    private float Reach => MathF.Max(0, Size.X / 2 - Corner);

    /// <summary>The smallest step aside with which it covers nothing. Above the item comes first.</summary>
    public Place? Find()
    {
        foreach (var isBelow in AboveThenBelow)
        {
            foreach (var shift in Shifts([.. Controls, .. Items]))
            {
                var place = new Place(shift, isBelow);
                if (IsFree(AreaOf(place), Controls) && IsFree(AreaOf(place), Items) && IsOnDisplay(AreaOf(place)))
                    return place;
            }
        }

        return null;
    }

    /// <summary>The shortest way that the map must move for a free place, and that place.</summary>
    /// <param name="leeway">How far it can move.</param>
    public (Vector2 Way, Place Place)? FindRoom(Rect leeway)
    {
        (Vector2 Way, Place Place)? best = null;
        foreach (var isBelow in AboveThenBelow)
        {
            foreach (var shift in Shifts(Items))
            {
                var place = new Place(shift, isBelow);
                var area = AreaOf(place);
                if (!IsFree(area, Items))
                    continue;
                foreach (var way in Ways(area, leeway))
                {
                    if (best is { } found && way.LengthSquared() >= found.Way.LengthSquared())
                        continue;
                    var moved = area with { X = area.X + way.X, Y = area.Y + way.Y };
                    if (IsOnDisplay(moved) && IsFree(moved, Controls) && Display.Contains(Tip + way))
                        best = (way, place);
                }
            }
        }

        return best;
    }

    /// <summary>Where the arrow stands, seen from the item.</summary>
    public float ArrowShift(Place place) => Math.Clamp(0, place.Shift - Reach, place.Shift + Reach);

    private Rect AreaOf(Place place) =>
        new(Tip.X + place.Shift - Size.X / 2, place.IsBelow ? Tip.Y - Depth - ArrowHeight - Size.Y : Tip.Y + ArrowHeight, Size.X, Size.Y);

    /// <summary>The steps aside that just clear something, the smallest first.</summary>
    private IEnumerable<float> Shifts(IReadOnlyList<Rect> obstacles)
    {
        List<float> shifts = [0, -Reach, Reach, Display.Left + Size.X / 2 - Tip.X, Display.Right - Size.X / 2 - Tip.X];
        foreach (var obstacle in obstacles)
            shifts.AddRange([obstacle.Right + Size.X / 2 - Tip.X, obstacle.Left - Size.X / 2 - Tip.X]);
        return shifts.Where(shift => MathF.Abs(shift) <= Reach).OrderBy(MathF.Abs);
    }

    private IEnumerable<Vector2> Ways(Rect area, Rect leeway)
    {
        List<float> across = [0, Display.Left - area.Left, Display.Right - area.Right], along = [0, Display.Bottom - area.Bottom, Display.Top - area.Top];
        foreach (var control in Controls)
        {
            across.AddRange([control.Right - area.Left, control.Left - area.Right]);
            along.AddRange([control.Top - area.Bottom, control.Bottom - area.Top]);
        }

        return from x in across.Where(x => x >= leeway.Left && x <= leeway.Right) from y in along.Where(y => y >= leeway.Bottom && y <= leeway.Top) select new Vector2(x, y);
    }

    private bool IsOnDisplay(Rect area) =>
        area.Left > Display.Left - Touch && area.Right < Display.Right + Touch && area.Bottom > Display.Bottom - Touch && area.Top < Display.Top + Touch;

    private static bool IsFree(Rect area, IReadOnlyList<Rect> obstacles)
    {
        var inner = area.Grow(-Touch);
        foreach (var obstacle in obstacles)
        {
            if (obstacle.Overlaps(inner))
                return false;
        }

        return true;
    }

    public readonly record struct Place(float Shift, bool IsBelow);
}
