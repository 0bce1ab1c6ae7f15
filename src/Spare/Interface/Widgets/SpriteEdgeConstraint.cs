namespace Oravine.Game.Interface.Widgets;

/// <summary>Puts its object on the middle of a sprite's edge, as the edges stand in the world.</summary>
public sealed class SpriteEdgeConstraint(SpriteRenderer? target, SpriteEdgeConstraint.Edge edge, Vector3 offset = default) : BaseRefreshable
{
    /// <summary>The numbers are stored in templates.</summary>
    public enum Edge
    {
        Top = 0,
        Right = 1,
        Bottom = 2,
        Left = 3,
    }

    public override void Refresh()
    {
        if (!target.Exists())
            return;
        var size = target.Size;
        var place = target.Owner.LocalToWorld;
        var center = Vector3.Transform(new((new Vector2(0.5f) - (target.Sprite?.Pivot ?? new(0.5f))) * size, 0), place);
        // Half of the upright box around the sprite, however it is turned.
        var half = (Vector3.Abs(Vector3.TransformNormal(new(size.X, 0, 0), place)) + Vector3.Abs(Vector3.TransformNormal(new(0, size.Y, 0), place))) / 2;
        Owner.WorldPosition = offset + center + edge switch
        {
            Edge.Top => new(0, half.Y, 0),
            Edge.Right => new(half.X, 0, 0),
            Edge.Bottom => new(0, -half.Y, 0),
            _ => new Vector3(-half.X, 0, 0),
        };
    }
}
