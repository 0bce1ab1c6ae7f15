/*
 * Flies a key to its wall in two legs: a curved flight to a point in line with the wall but near
 * the holder, then a speeding straight run into it. FlyTo builds that sequence, and
 * PlayDestroyAnimation carries the key on past the wall while it shrinks away.
 */
using Oravine.Game.Puzzle.View.Blockers.OnBoard;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>The key to a wall: it lines up below the wall, rams it and flies on.</summary>
public sealed class VedevIvuveRemovableWallKeyView(SceneObject body, MeshRenderer key) : VedevIvuveBlockerKeyView(body, key)
{
    // Of the flight; the rest is the run-up.
    private const float CurvePart = 0.6f;

    [Template("Puzzle/RemovableWallKey")]
    public static new SceneObject BuildView() => Build("Wall key", static (body, key) => new VedevIvuveRemovableWallKeyView(body, key));

    public override Task PlayDestroyAnimation()
    {
        var beyond = Level.Configuration.RemovableWallAnimationsConfiguration.MovementBeyondBlockerDistance;
        // Not awaited: it runs beside the shrinking below, which lasts the same 0.3 seconds.
        Owner.MoveTo(Owner.Position + new Vector3(0, 0.5f, beyond), 0.3f).Ease(Ease.Linear);
        return Owner.ScaleTo(0, 0.3f).Ease(Ease.InQuad).Finished(CleanupToken);
    }

    protected override Tween FlyTo(VedevIvuveBlockerChainView target, float seconds)
    {
        var settings = Level.Configuration.RemovableWallAnimationsConfiguration;
        var wall = target.KeyTarget with { Y = settings.RemovableWallKeyYPosition };
        var holder = GetAbove<VedevIvuveLevelView>()!.HolderView.Owner.WorldPosition;
        var runUp = new Vector3(wall.X, wall.Y, holder.Z + settings.MiddleWaypointHeightAboveHolder);
        // With 1 second and a PrepareDelay of 0.1 the curve gets 0.6 - 0.1 = 0.5, and the run-up
        // the last 0.4. The flight must last longer than PrepareDelay / 0.6, or nothing is left
        // for the curve.
        var curve = seconds * CurvePart - settings.CurvedFlight.PrepareDelay;
        return new Sequence()
            .Append(Owner.FlyTo(runUp, settings.CurvedFlight, curve))
            .Join(Owner.ScaleTo(1.5f, curve).Delay(settings.CurvedFlight.PrepareDelay).Ease(Ease.OutQuad))
            .Append(Owner.MoveToWorld(wall, seconds * (1 - CurvePart)).Ease(Ease.InQuad))
            .Of(Owner);
    }
}
