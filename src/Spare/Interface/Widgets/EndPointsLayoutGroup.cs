namespace Oravine.Game.Interface.Widgets;

/// <summary>Spreads its children evenly from the middle of its lower edge to the middle of its upper edge.</summary>
public sealed class EndPointsLayoutGroup(string name = "EndPoints") : Element(name)
{
    /// <summary>Lengthens the line by this part of its length, half at each end.</summary>
    public float Padding { get; init; }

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
        var start = (corners.BottomLeft + corners.BottomRight) / 2;
        var end = (corners.TopLeft + corners.TopRight) / 2;
        var middle = (start + end) / 2;
        start = middle + (start - middle) * (1 + Padding);
        end = middle + (end - middle) * (1 + Padding);
        for (var i = 0; i < Children.Count; i++)
            Children[i].WorldPosition = Vector3.Lerp(start, end, (float)i / Math.Max(Children.Count - 1, 1));
    }
}
