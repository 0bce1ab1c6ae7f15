namespace Oravine.Game.Interface.Widgets;

/// <summary>Scales elements until they are as large as another one, or a part of it.</summary>
public sealed class RectTransformScaleConstraint(Element source, params IReadOnlyList<Element> targets) : Component
{
    public Vector2 ScaleFactor { get; init; } = Vector2.One;

    public void Rescale()
    {
        foreach (var target in targets)
        {
            if (!target.IsDestroyed && target.Rect.Size is { X: not 0, Y: not 0 } size)
                target.Scale = new(source.Rect.Size / size * ScaleFactor, 1);
        }
    }
}
