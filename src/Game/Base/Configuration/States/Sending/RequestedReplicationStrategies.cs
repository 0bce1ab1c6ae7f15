/*
 * Sends the player's whole state on request, in three variants that share one signal handler. Each
 * run first marks the queued actions, then sends, and releases no action beyond that mark, so one
 * queued during an await stays for a later run. The variants differ in what goes out: the cloud
 * save alone, the domains and the cloud save, or the domains alone. Where a cloud save is
 * involved, the question whether it should be uploaded comes first.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States.Fetching;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Sending;

/// <summary>A strategy that sends whenever a feature raises <see cref="ReplicateStateToBackendSignal"/>.</summary>
public abstract class RequestedReplicationStrategy(
    string replicationKind, ILogger logger, IMetricsReporter metricsReporter, IStateReplicationLoop stateReplicationLoop)
    : StateReplicationStrategyBase(replicationKind, logger, metricsReporter, stateReplicationLoop)
{
    private readonly Subscriptions _subscriptions = new();

    /// <summary>
    /// A signal that comes during an upload starts a second run with its own mark; nothing here
    /// joins the two.
    /// </summary>
    public override void Initialize() => _subscriptions.On<ReplicateStateToBackendSignal>(() => ReplicateState().Forget(StateConst.LogTag));

    public override void Deinitialize() => _subscriptions.Clear();

    protected abstract Task ReplicateState();

    /// <summary>Sends every domain with its next version, or none when one of them can't be made.</summary>
    protected static bool TrySendAllStates(IStateService[] stateServices, IDataModelProvider provider, IStatesRepository repository)
    {
        // With domains at versions 4 and 7, the loop raises them to 5 and 8, and one save stores
        // both. This comes before the records are made, so a false result leaves the versions
        // raised and a number may be skipped.
        var domains = Array.ConvertAll(stateServices, service => service.Domain);
        foreach (var domain in domains)
            StatesVersionData.IncrementVersion(domain, save: false);
        StatesVersionData.SaveData();
        if (!StateFetchUtility.TrySerializeStates(stateServices, provider, domains, out var payload))
            return false;

        repository.SendStates(payload);
        return true;
    }
}

/// <summary>Uploads the cloud save, unless the backend's is ahead.</summary>
public sealed class StateLegacyReplicationStrategy(
    string replicationKind, ILogger logger, IMetricsReporter metricsReporter, IStateReplicationLoop stateReplicationLoop, RemoteDataResolver cloudSave)
    : RequestedReplicationStrategy(replicationKind, logger, metricsReporter, stateReplicationLoop)
{
    protected override async Task ReplicateState()
    {
        var queueIndex = OnPreDataReplication();
        var shouldUpload = await cloudSave.ShouldUploadProgress();
        // Three outcomes: no upload needed releases the actions without a metric; a successful
        // upload releases them and reports; a failed one does neither, so the actions stay queued.
        if (!shouldUpload || await cloudSave.SaveDataToRemote())
            OnPostDataReplication(queueIndex, shouldUpload);
    }
}

/// <summary>Sends every domain and uploads the cloud save, unless the backend's cloud save is ahead.</summary>
public sealed class StateHybridReplicationStrategy(
    string replicationKind,
    ILogger logger,
    StateDataModelProvider.Factory providerFactory,
    IMetricsReporter metricsReporter,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    IStateReplicationLoop stateReplicationLoop,
    RemoteDataResolver cloudSave) : RequestedReplicationStrategy(replicationKind, logger, metricsReporter, stateReplicationLoop)
{
    /// <summary>
    /// One provider serves every send, since it looks up the current model at each call.
    /// </summary>
    private readonly IDataModelProvider _stateDataModelProvider = providerFactory.Create();

    protected override async Task ReplicateState()
    {
        var queueIndex = OnPreDataReplication();
        if (!await cloudSave.ShouldUploadProgress())
        {
            OnPostDataReplication(queueIndex, reportMetric: false);
            return;
        }

        var isSent = TrySendAllStates(stateServices, _stateDataModelProvider, statesRepository);
        // The upload stands first in the condition, so it is tried even when the domains could not
        // be made. The actions are released only if both went well.
        if (await cloudSave.SaveDataToRemote() && isSent)
            OnPostDataReplication(queueIndex, reportMetric: true);
    }
}

/// <summary>Sends every domain at once.</summary>
public sealed class StateTriggeredReplicationStrategy(
    string replicationKind,
    StateDataModelProvider.Factory providerFactory,
    IMetricsReporter metricsReporter,
    ILogger logger,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    IStateReplicationLoop stateReplicationLoop) : RequestedReplicationStrategy(replicationKind, logger, metricsReporter, stateReplicationLoop)
{
    private readonly IDataModelProvider _stateDataModelProvider = providerFactory.Create();

    /// <summary>
    /// Nothing is awaited here, so the records are made and handed over before the signal's handler
    /// returns.
    /// </summary>
    protected override Task ReplicateState()
    {
        var queueIndex = OnPreDataReplication();
        // Otherwise the actions wait: a reward must not be acknowledged while the balance has not gone out.
        if (TrySendAllStates(stateServices, _stateDataModelProvider, statesRepository))
            OnPostDataReplication(queueIndex, reportMetric: true);
        return Task.CompletedTask;
    }
}
