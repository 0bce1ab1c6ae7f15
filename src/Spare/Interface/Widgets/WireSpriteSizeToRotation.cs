namespace Oravine.Game.Interface.Widgets;

/// <summary>Turns its object as a sprite grows wider: a reel that lets out what the sprite shows.</summary>
public sealed class WireSpriteSizeToRotation(SpriteRenderer? target) : BaseRefreshable
{
    private const float DegreesPerWidth = 2.89855f * 36;

    public float RotationFactor { get; init; } = 1;

    /// <summary>The angle at no width, in degrees.</summary>
    public float RotationOffsetZ { get; init; }

    public override void Refresh()
    {
        if (target.Exists())
            Owner.WorldRotation = Rotations.FromEuler(0, 0, RotationOffsetZ + target.Size.X * RotationFactor * DegreesPerWidth);
    }
}
