namespace Oravine.Game.Events.Expedition.World.Walking;

/// <summary>Walks its object over the ground, from corner to corner of the way.</summary>
public sealed class NavMeshAgent : Component, IUpdate
{
    // How far from free ground a way may begin: a new item may stand where the agent does.
    private const float FreeingDistance = 5;

    private readonly NavMeshPath _path = new();
    private int _next;
    private float _pace;

    /// <summary>Units of the world per second.</summary>
    public float Speed { get; init; } = 4.5f;

    /// <summary>Seconds until it has reached its speed.</summary>
    public float StartTime { get; init; } = 0.15f;

    public float StoppingDistance { get; init; } = 0.05f;

    public bool IsStopped => _next >= _path.Corners.Count;

    public Vector3 Position => Owner.WorldPosition;

    /// <summary>What it walks towards now.</summary>
    public Vector3 SteeringTarget => IsStopped ? Position : _path.Corners[_next];

    /// <summary>Along the way.</summary>
    public float RemainingDistance
    {
        get
        {
            var (distance, from) = (0f, Position);
            for (var i = _next; i < _path.Corners.Count; i++)
            {
                distance += Vector3.Distance(from, _path.Corners[i]);
                from = _path.Corners[i];
            }

            return distance;
        }
    }

    public void SetDestination(Vector3 target)
    {
        if (IsStopped)
            _pace = 0;
        _next = CalculatePath(target, _path) ? 1 : _path.Corners.Count;
    }

    /// <summary>Puts it somewhere at once.</summary>
    public void Warp(Vector3 target)
    {
        Stop();
        Owner.WorldPosition = target;
    }

    public void Stop()
    {
        _path.Corners.Clear();
        _next = 0;
    }

    /// <summary>The way from where it stands.</summary>
    public bool CalculatePath(Vector3 target, NavMeshPath path)
    {
        path.Corners.Clear();
        path.Status = NavMesh.Area?.FindWay(new(Position.X, Position.Y), new(target.X, target.Y), FreeingDistance, path.Corners) ?? NavMeshPathStatus.PathInvalid;
        return path.Status != NavMeshPathStatus.PathInvalid;
    }

    public void Update()
    {
        if (IsStopped)
            return;

        _pace = StartTime > 0 ? MathF.Min(1, _pace + Stage.Clock.Delta / StartTime) : 1;
        var left = Speed * _pace * Stage.Clock.Delta;
        var place = Position;
        while (!IsStopped)
        {
            var corner = _path.Corners[_next];
            var distance = Vector3.Distance(place, corner);
            if (distance > left)
            {
                place += (corner - place) * (left / distance);
                break;
            }

            (place, left) = (corner, left - distance);
            _next++;
        }

        Owner.WorldPosition = place;
    }

    protected override void OnDisable() => Stop();
}
