namespace Oravine.Game.Interface.Widgets;

/// <summary>Spreads its active children evenly from the middle of its left edge to the middle of its right edge.</summary>
public sealed class HorizontalEndPointsLayoutGroup(string name = "EndPoints") : Element(name)
{
    public float PaddingLeft { get; init; }

    public float PaddingRight { get; init; }

    public float VerticalOffset { get; init; }

    /// <summary>Puts the first child at the right end.</summary>
    public bool ReverseArrangement { get; init; }

    protected override void OnChildrenChanged()
    {
        base.OnChildrenChanged();
        Arrange();
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        Arrange();
    }

    private void Arrange()
    {
        var corners = WorldCorners;
        var left = (corners.BottomLeft + corners.TopLeft) / 2 + new Vector3(PaddingLeft, VerticalOffset, 0);
        var right = (corners.BottomRight + corners.TopRight) / 2 + new Vector3(-PaddingRight, VerticalOffset, 0);
        var shown = Children.Where(child => child.IsActive).ToList();
        for (var i = 0; i < shown.Count; i++)
        {
            // A single child stands at the right end, whatever the direction.
            var place = ReverseArrangement ? i : shown.Count - 1 - i;
            shown[i].WorldPosition = Vector3.Lerp(right, left, (float)place / Math.Max(shown.Count - 1, 1));
        }
    }
}
