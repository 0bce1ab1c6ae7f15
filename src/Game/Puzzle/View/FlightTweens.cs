using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Puzzle.View;

/// <summary>The arcs in which toys fly.</summary>
public static class FlightTweens
{
    /// <summary>Moves along the flight's arc to a place in the world, in the flight's own time or in another.</summary>
    public static Tween FlyTo(this SceneObject moved, Vector3 target, Flight flight, float? seconds = null)
    {
        MotionPath? path = null;
        return Tween.To(0f, 1f, seconds ?? flight.Duration, t => moved.WorldPosition = (path ??= Arc(moved.WorldPosition)).At(t))
            .Delay(flight.PrepareDelay).Ease(flight.Curve).Of(moved);

        MotionPath Arc(Vector3 start) => new([start, flight.ControlPointFrom(start, target), target]);
    }

    /// <summary>The point that bends the way from start to end.</summary>
    public static Vector3 ControlPointFrom(this Flight flight, Vector3 start, Vector3 end) =>
        Vector3.Lerp(start, end, flight.ControlPointStep) + flight.ControlPoint;
}
