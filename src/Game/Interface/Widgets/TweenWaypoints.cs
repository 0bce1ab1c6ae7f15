namespace Oravine.Game.Interface.Widgets;

/// <param name="IsImmediate">Whether the object jumps there.</param>
public sealed record Waypoint(SceneObject? WaypointTM, bool IsImmediate = false);

/// <summary>How a chain of waypoints is repeated: from its start, back the way it came, or on from where it ended.</summary>
public enum WaypointLoop { Restart = 0, Yoyo = 1, Incremental = 2 }

/// <summary>Moves its object from waypoint to waypoint. It rests while the object is switched off.</summary>
public sealed class TweenWaypoints(params Waypoint[] waypoints) : Component
{
    private Sequence? _sequence;

    /// <summary>Units in a second; without <see cref="ConsistentSpeed"/> the seconds of each move.</summary>
    public float Speed { get; init; } = 10;

    public bool ConsistentSpeed { get; init; } = true;

    /// <summary>-1 for ever.</summary>
    public int Loops { get; init; } = -1;

    public WaypointLoop LoopType { get; init; }

    public bool AreWaypointsValid() => waypoints.Length >= 2 && Array.TrueForAll(waypoints, static waypoint => waypoint.WaypointTM.Exists());

    protected override void OnStart()
    {
        if (!AreWaypointsValid())
            return;
        // The way is fixed now; the waypoints may move along with the object.
        var places = Array.ConvertAll(waypoints, static waypoint => waypoint.WaypointTM!.WorldPosition);
        var carried = Vector3.Zero;
        Owner.WorldPosition = places[0];
        _sequence = new Sequence().Loops(Loops, LoopType == WaypointLoop.Yoyo ? LoopKind.Yoyo : LoopKind.Restart).Of(Owner);
        for (var i = 1; i < places.Length; i++)
        {
            var seconds = waypoints[i].IsImmediate ? 0 : ConsistentSpeed ? Vector3.Distance(places[i - 1], places[i]) / Speed : Speed;
            _sequence.Append(Tween.To(places[i - 1], places[i], seconds, place => Owner.WorldPosition = carried + place).Ease(Ease.Linear));
        }

        if (LoopType == WaypointLoop.Incremental)
            _sequence.OnLoop(() => carried += places[^1] - places[0]);
    }

    protected override void OnEnable() => _sequence?.Play();

    protected override void OnDisable() => _sequence?.Pause();
}
