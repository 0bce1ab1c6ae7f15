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

    public required IReadOnlyList<Rect> Controls { get; init; }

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

    /// <summary>Where it covers as little as it can. It leaves the display only with its item.</summary>
    public Place FindLeastCovering()
    {
        (Place Place, float Covered)? best = null;
        foreach (var isBelow in AboveThenBelow)
        {
            foreach (var shift in Shifts([.. Controls, .. Items]))
            {
                var place = new Place(shift, isBelow);
                if (IsOnDisplay(AreaOf(place)) && Covered(AreaOf(place)) is var covered && (best == null || covered < best.Value.Covered))
                    best = (place, covered);
            }
        }

        return best?.Place ?? (Display.Contains(Tip) ? PullIn(new(0, IsBelow: Tip.Y > Display.Center.Y)) : default);
    }

    /// <summary>Where the arrow stands, seen from the item.</summary>
    public float ArrowShift(Place place) => Math.Clamp(0, place.Shift - Reach, place.Shift + Reach);

    private Rect AreaOf(Place place) =>
        new(Tip.X + place.Shift - Size.X / 2, place.Lift + (place.IsBelow ? Tip.Y - Depth - ArrowHeight - Size.Y : Tip.Y + ArrowHeight), Size.X, Size.Y);

    /// <summary>The steps aside that just clear something, the smallest first.</summary>
    private IEnumerable<float> Shifts(IReadOnlyList<Rect> obstacles)
    {
        List<float> shifts = [0, -Reach, Reach, Display.Left + Size.X / 2 - Tip.X, Display.Right - Size.X / 2 - Tip.X];
        foreach (var obstacle in obstacles)
            shifts.AddRange([obstacle.Right + Size.X / 2 - Tip.X, obstacle.Left - Size.X / 2 - Tip.X]);
        return shifts.Where(shift => MathF.Abs(shift) <= Reach).OrderBy(MathF.Abs);
    }

    private float Covered(Rect area) => Controls.Concat(Items).Select(obstacle => obstacle.Intersect(area).Size).Sum(size => size.X * size.Y);

    private Place PullIn(Place place)
    {
        var area = AreaOf(place);
        return place with { Shift = Inwards(area.Left, area.Right, Display.Left, Display.Right), Lift = Inwards(area.Bottom, area.Top, Display.Bottom, Display.Top) };

        static float Inwards(float from, float to, float least, float most) => from < least ? least - from : MathF.Min(0, most - to);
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

    /// <param name="Lift">How far it is moved up to stay on the display.</param>
    public readonly record struct Place(float Shift, bool IsBelow, float Lift = 0);
}
