namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>
/// Places a reward's picture and its amount. On a large picture the amount stands in the lower third; below a small one
/// it has a line of its own, as it could not be read there.
/// </summary>
internal sealed class RewardFace(string name) : LayoutGroup(name)
{
    private const float LargeEnough = 130;
    private const float PictureShare = 0.88f;
    private const float AmountHeight = 46;

    // Room beside the picture for an amount that is wider.
    private const float AmountOverhang = 12;

    /// <summary>The amount that the player sees, on this face or on one inside it.</summary>
    public Label? ShownAmount
    {
        get
        {
            for (var i = 0; i < Children.Count; i++)
            {
                if (Children[i] is Label { Active: true, Shown.Length: > 0 } amount)
                    return amount;
                if (Children[i] is RewardFace { Active: true, ShownAmount: { } inner })
                    return inner;
            }

            return null;
        }
    }

    public static bool IsSmall(float side) => side < LargeEnough;

    /// <summary>The height of a reward with its amount.</summary>
    public static float HeightOf(float side) => IsSmall(side) ? side * PictureShare + AmountHeight : side;

    /// <summary>The largest side, up to a limit, with which a reward and its amount stay inside a room.</summary>
    public static float SideIn(Vector2 room, float limit)
    {
        var side = MathF.Min(limit, MathF.Min(room.X, room.Y));
        return IsSmall(side) ? MathF.Min(side, (room.Y - AmountHeight) / PictureShare) : side;
    }

    protected override Extent MeasureItems(Axis axis) => default;

    protected override void ArrangeItems(Axis axis)
    {
        var (width, height) = (Rect.Width, Rect.Height);
        var isBelow = IsSmall(width) && ShownAmount != null;
        foreach (var item in Items)
        {
            if (item is Label)
                PlaceAmount(item, axis, width, height, isBelow);
            else if (item is Picture { Name: "Picture" } && axis == Axis.Horizontal)
                Place(item, axis, width * (1 - PictureShare) / 2, width * PictureShare);
            else if (item is Picture { Name: "Picture" })
                Place(item, axis, 0, isBelow ? MathF.Min(width * PictureShare, height - AmountHeight) : height * PictureShare);
        }
    }

    private static void PlaceAmount(Element amount, Axis axis, float width, float height, bool isBelow)
    {
        if (axis == Axis.Horizontal)
            Place(amount, axis, isBelow ? -AmountOverhang : 0, isBelow ? width + 2 * AmountOverhang : width);
        else if (isBelow)
            Place(amount, axis, height - AmountHeight, AmountHeight);
        else
            Place(amount, axis, height * 0.68f, height * 0.34f);
    }
}
