using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States.Sending;

/// <summary>A way to send the player's state during play, and to run the actions that wait for it.</summary>
public abstract class StateReplicationStrategyBase(
    string replicationKind, ILogger logger, IMetricsReporter metricsReporter, IStateReplicationLoop stateReplicationLoop)
{
    /// <summary>The migration mode that the strategy was made for.</summary>
    protected string ReplicationKind { get; } = replicationKind;

    protected ILogger Logger { get; } = logger;

    protected IMetricsReporter MetricsReporter { get; } = metricsReporter;

    public abstract void Initialize();

    public abstract void Deinitialize();

    /// <summary>Marks the actions that have been queued until now.</summary>
    protected int OnPreDataReplication() => stateReplicationLoop.QueueIndex;

    protected void OnPostDataReplication(int replicationQueueIndex, bool reportMetric)
    {
        if (reportMetric)
            MetricsReporter.Send("client_state_replication_push", [new("type", ReplicationKind)]);
        if (replicationQueueIndex != 0)
            stateReplicationLoop.OnStateReplicated(replicationQueueIndex);
    }
}

public sealed record StateReplicationStrategyCreationParams(string ReplicationMode);

/// <summary>Makes the replication strategy of a migration mode, and fails for any other text.</summary>
public sealed class StateReplicationStrategyFactory(Container container)
{
    public StateReplicationStrategyBase Create(StateReplicationStrategyCreationParams parameters) => parameters.ReplicationMode switch
    {
        StateConst.OffMode => container.Create<StateLegacyReplicationStrategy>(parameters.ReplicationMode),
        StateConst.Phase1SimulateMode => container.Create<StateHybridReplicationStrategy>(parameters.ReplicationMode),
        StateConst.Phase1OnMode => container.Create<StateTriggeredReplicationStrategy>(parameters.ReplicationMode),
        StateConst.Phase2SimulateMode or StateConst.Phase2OnMode => container.Create<StateIntervalReplicationStrategy>(parameters.ReplicationMode),
        var mode => throw StateConst.UnknownMode(mode),
    };
}
