using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>The soft spot below a toy that jumps: it stays on the ground, and spreads the higher the toy is.</summary>
public sealed class GroundShadow(float size) : Component, ILateUpdate
{
    // What stands on a tray or in a slot throws its shadow there.
    private const float HighestGround = 0.3f;

    public static SceneObject Build(float size)
    {
        var shadow = ToyKit.Shadow(size);
        shadow.Add(new GroundShadow(size));
        return shadow;
    }

    public void LateUpdate()
    {
        var height = Owner.Parent!.WorldPosition.Y;
        var isUp = height > HighestGround;
        var place = Owner.Position with { Y = isUp ? 0.01f - height : 0.01f };
        if (place == Owner.Position)
            return;
        Owner.Position = place;
        Owner.Scale = new(size * (isUp ? 1 + 0.12f * height : 1));
    }
}
