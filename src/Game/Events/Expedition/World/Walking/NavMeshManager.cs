namespace Oravine.Game.Events.Expedition.World.Walking;

/// <summary>Sends the character over the ground.</summary>
public interface IFreeMoveManager
{
    bool CanReachDestinationOnNavMesh(Vector2 target, out NavMeshPath path);

    /// <summary>Ends when the agent has arrived.</summary>
    Task StartMove(Vector2 target, CancellationToken ct);

    /// <summary>Puts the agent there at once.</summary>
    Task StartWarp(Vector2 target, CancellationToken cancellationToken);

    void InitAgent(NavMeshAgent? agent);
}

public sealed class NavMeshManager : IFreeMoveManager
{
    private NavMeshAgent? _agent;

    public bool CanReachDestinationOnNavMesh(Vector2 target, out NavMeshPath path) => NavMeshExtensions.CanReachDestinationOnNavMesh(_agent, target, out path);

    public Task StartMove(Vector2 target, CancellationToken ct)
    {
        if (!_agent.Exists())
            return Task.CompletedTask;
        _agent.SetDestination(new(target, 0));
        return WaitForDestination(_agent, ct);
    }

    public Task StartWarp(Vector2 target, CancellationToken cancellationToken)
    {
        if (!_agent.Exists())
            return Task.CompletedTask;
        _agent.Warp(new(target, 0));
        return WaitForDestination(_agent, cancellationToken);
    }

    public void InitAgent(NavMeshAgent? agent)
    {
        _agent = agent;
        agent?.Enabled = true;
    }

    // An agent that was taken away or switched off will never get there.
    private static Task WaitForDestination(NavMeshAgent agent, CancellationToken token) =>
        Wait.Until(() => !agent.IsLive || agent.RemainingDistance <= agent.StoppingDistance, token);
}
