using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.States.Sending;

/// <summary>
/// Sends the domains whose models were saved, every few frames. The main thread takes the records, a worker finds those
/// that really changed and writes their JSON, and the main thread sends them.
/// </summary>
public sealed class StateIntervalReplicationStrategy(
    string replicationKind,
    IMetricsReporter metricsReporter,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    IStateReplicationMapping stateReplicationMapping,
    IApplicationMetrics applicationMetrics,
    ITimeProvider timeProvider,
    IConfigDefaultsService configDefaultsService,
    ILogger logger,
    IStateReplicationLoop stateReplicationLoop,
    StateDataModelProvider.Factory providerFactory,
    IOfflineService offlineService) : StateReplicationStrategyBase(replicationKind, logger, metricsReporter, stateReplicationLoop), ITickable
{
    private readonly Dictionary<string, IStateService> _stateServices = stateServices.ToDictionary(service => service.Domain);
    private readonly IDataModelProvider _stateDataModelProvider = providerFactory.Create();
    private readonly StatesSentCounter _sentCounter = new(replicationKind, metricsReporter, logger);
    private readonly HashSet<string> _dirtyStates = [];

    // The hash of what was sent last of each domain, or found at the start; 0 for what an earlier run has left unsent.
    private readonly Dictionary<string, ulong> _replicated = [];

    private readonly StateHashCalculator _stateHashCalculator = new();
    private readonly Lock _hashing = new();
    private readonly Stopwatch _mainThreadTime = new();
    private readonly Subscriptions _subscriptions = new();
    private int _replicationFrameInterval;
    private int _replicationTimeInterval;
    private int _prevHashCompareFrame;
    private long _prevHashCompareTime;
    private bool _isRunning;
    private bool _isInCycle;

    // How many of the queued actions wait for nothing but a cycle.
    private int _readyActions;
    private int _seenActions;

    private static StatesVersionDataModel Versions => StatesVersionData.Instance.model;

    // The channel drops what is sent offline, so the domains stay dirty until it is back. And an installation that began without
    // its first fetch would overwrite the player's state with that of a beginner.
    private bool MaySend => !offlineService.IsOffline && _stateDataModelProvider.Get<PlayerModel>().Phase2Synced;

    // Before the others, for what they change in answer is still to be sent. Not guarded: the start must hear of a domain that can't be made.
    public override void Initialize() => SignalBus.Get<OnAuthenticationFinishedSignal>().SubscribeFirst(OnDataLoaded);

    public override void Deinitialize()
    {
        SignalBus.Get<OnAuthenticationFinishedSignal>().Unsubscribe(OnDataLoaded);
        _subscriptions.Clear();
        if (_isRunning)
            TakeBackIdleVersions();
        _isRunning = false;
        lock (_hashing)
            _stateHashCalculator.Dispose();
    }

    public void Tick()
    {
        NoticeActions();
        if (!ShouldReplicate() || !MaySend)
            return;

        RefreshIntervals();
        if (_dirtyStates.Count == 0)
            OnPostDataReplication(_readyActions, reportMetric: false);
        else
            RunCycle().Forget(StateConst.LogTag);
    }

    // What changed together with an action may lie in a document, and counts as changed only once that is written.
    private void NoticeActions()
    {
        if (OnPreDataReplication() is var queued && queued > _seenActions)
            MakeReady(_seenActions = queued).Forget(StateConst.LogTag);
    }

    private async Task MakeReady(int queued)
    {
        while (!await FrameFiles.Current.WhenWritten())
            await Wait.NextFrame();
        await Wait.NextFrame();
        _readyActions = Math.Max(_readyActions, queued);
    }

    // The fetch has just brought both sides together, so what is here counts as replicated. Without a connection there was none, and
    // what an earlier run has left unsent still is to be sent.
    private void OnDataLoaded()
    {
        if (_isRunning)
            return;

        foreach (var (domain, service) in _stateServices)
        {
            var record = service.Serialize(_stateDataModelProvider)
                ?? throw new InvalidOperationException($"failed to serialise state {domain}. User will not be able to load the game.");
            if (!offlineService.IsOffline || !Versions.Replicated.ContainsKey(domain))
                Versions.Replicated[domain] = Versions.GetVersion(domain);
            if (IsRaised(domain))
                _dirtyStates.Add(domain);
            _replicated[domain] = IsRaised(domain) ? 0 : HashWithoutVersion(record);
        }

        StatesVersionData.SaveData();

        _replicationFrameInterval = configDefaultsService.GetClientDefault("state_replication_frames_interval", 10);
        _replicationTimeInterval = configDefaultsService.GetClientDefault("state_replication_time_interval", 500);
        RefreshIntervals();
        _isRunning = true;
        _sentCounter.ReportTotalStatesSentLastSession();
        _subscriptions
            .On(SignalBus.Get<LegacyDataModelSavedSignal>(), area =>
            {
                RaiseVersions(area);
                MarkDirty(area);
            })
            .On(SignalBus.Get<DataModelSavingSignal>(), document => RaiseVersions(StateDataModelProvider.DataTypeOf(document)))
            .On(SignalBus.Get<DataModelSavedSignal>(), document => MarkDirty(StateDataModelProvider.DataTypeOf(document)));
    }

    // Before the document's file changes: if the game died between the two, its next start would take the older record of the
    // backend for the present one.
    private void RaiseVersions(Type dataType)
    {
        var domains = DomainsOf(dataType);
        foreach (var domain in domains)
            StatesVersionData.IncrementVersion(domain, save: false);
        if (domains.Count > 0)
            StatesVersionData.SaveData();
    }

    // Only once it is on the disk: what waits for the backend to have it may be forgotten here afterwards.
    private void MarkDirty(Type dataType) => _dirtyStates.UnionWith(DomainsOf(dataType));

    private static bool IsRaised(string domain) => Versions.GetVersion(domain) > Versions.Replicated[domain];

    private IReadOnlyCollection<string> DomainsOf(Type dataType) =>
        stateReplicationMapping.ReplicatedDataModels.Contains(dataType) ? stateReplicationMapping.GetRelatedStates(dataType) : [];

    private bool ShouldReplicate() => _isRunning && !_isInCycle
        && (applicationMetrics.Frame - _prevHashCompareFrame >= _replicationFrameInterval
            || timeProvider.ServerTimeInMilliseconds - _prevHashCompareTime >= _replicationTimeInterval);

    private void RefreshIntervals() => (_prevHashCompareFrame, _prevHashCompareTime) = (applicationMetrics.Frame, timeProvider.ServerTimeInMilliseconds);

    private async Task RunCycle()
    {
        _isInCycle = true;
        var queueIndex = _readyActions;
        string[] unsent = [.. _dirtyStates];
        _dirtyStates.Clear();
        try
        {
            _mainThreadTime.Restart();
            var taken = PrepareDirtyStates(unsent);
            _mainThreadTime.Stop();
            var modified = await Wait.OnWorker(() => ProcessDirtyStates(taken));
            if (!_isRunning || !MaySend)
                return;

            HandleUnModifiedStates(taken.Where(state => !modified.Exists(other => other.Domain == state.Domain)));
            if (modified.Count > 0)
                SendModifiedStates(modified);
            unsent = [];
            OnPostDataReplication(queueIndex, reportMetric: modified.Count > 0);
        }
        catch (Exception e)
        {
            Logger.Error($"Exception while sending interval states. {e}", StateConst.LogTag);
        }
        finally
        {
            _dirtyStates.UnionWith(unsent);
            _isInCycle = false;
        }
    }

    // A domain that can't be made has logged why, and must not hold up the others.
    private List<TakenState> PrepareDirtyStates(string[] domains)
    {
        var taken = new List<TakenState>(domains.Length);
        foreach (var domain in domains)
        {
            if (_stateServices[domain].Serialize(_stateDataModelProvider) is { } record)
                taken.Add(new(domain, record, record.Version, _replicated[domain]));
        }

        return taken;
    }

    // Runs on a worker.
    private List<ModifiedState> ProcessDirtyStates(List<TakenState> taken) =>
    [
        .. from state in taken
           let hash = HashWithoutVersion(state.Record)
           where hash != state.ReplicatedHash
           select new ModifiedState(state.Domain, StateSerialisationUtility.ToJson(state.Record), state.Version, hash),
    ];

    // Saves that changed nothing since the last cycle would otherwise let this device's copy win over what another one sends until the next start.
    private void TakeBackIdleVersions()
    {
        var raised = _stateServices.Keys.Where(IsRaised).ToArray();
        HandleUnModifiedStates(PrepareDirtyStates(raised).Where(state => HashWithoutVersion(state.Record) == state.ReplicatedHash));
    }

    // A save that changed nothing leaves no step in the version, unless another save has come since.
    private void HandleUnModifiedStates(IEnumerable<TakenState> unmodified)
    {
        var untouched = unmodified.Where(state => Versions.GetVersion(state.Domain) == state.Version).ToList();
        foreach (var state in untouched)
            StatesVersionData.SetVersion(state.Domain, Versions.Replicated[state.Domain], save: false);
        if (untouched.Count > 0)
            StatesVersionData.SaveData();
    }

    private void SendModifiedStates(List<ModifiedState> modified)
    {
        _mainThreadTime.Start();
        var payload = new StatesPayload { Edition = StatesVersionData.Edition };
        foreach (var state in modified)
        {
            StateSerialisationUtility.SetVersionToJToken(state.Json, state.Version);
            payload.States[state.Domain] = state.Json;
        }

        statesRepository.SendStates(payload);
        foreach (var state in modified)
        {
            (_replicated[state.Domain], Versions.Replicated[state.Domain]) = (state.Hash, state.Version);
            _sentCounter.IncreaseStateSentCounter(state.Domain);
        }

        StatesVersionData.SaveData();
        _sentCounter.SaveStateSentCounter();
        _mainThreadTime.Stop();
        var milliseconds = (float)_mainThreadTime.Elapsed.TotalMilliseconds;
        MetricsReporter.Send("client_state_replication_computation_time_ms", milliseconds, [new("type", ReplicationKind)]);
        Logger.Info($"Sent states update for {string.Join(",", modified.Select(state => state.Domain))} in {milliseconds:0.#}ms", StateConst.LogTag);
    }

    private ulong HashWithoutVersion(State record)
    {
        StateSerialisationUtility.RemoveVersionFromState(record);
        lock (_hashing)
            return _stateHashCalculator.CalculateHash(record);
    }

    private sealed record TakenState(string Domain, State Record, int Version, ulong ReplicatedHash);

    private sealed record ModifiedState(string Domain, JObject Json, int Version, ulong Hash);
}
