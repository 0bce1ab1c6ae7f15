using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>Brings the domains at every login. The first time it fills the backend from this device; later one side overwrites the other.</summary>
public abstract class Phase2FetchStrategyBase(
    IDataModel[] dataModels,
    IStateReplicationMapping stateReplicationMapping,
    StateDataModelProvider.Factory providerFactory,
    ILogger logger,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    RemoteDataResolver cloudSave) : StateFetchStrategyBase(logger, stateServices, statesRepository, providerFactory)
{
    private const string Local = "local";
    private const string SendAfterDiffsFailed = "failed to send the states after finding diffs";

    protected abstract string ReplicationMode { get; }

    public override bool ShouldFetchBasedOnProgress(LoginProgressInfo loginProgressInfo, int playerProgress) => true;

    public override void HandleSocialLogin(LoginProgressInfo loginProgressInfo, int playerProgress, out bool restartRequired) => restartRequired = false;

    public override async Task<(bool IsSuccess, string Message)> Fetch(LoginProgressInfo loginProgressInfo, int playerProgress)
    {
        await new LoadLegacyDataCommand().ExecuteAsync();
        await Task.WhenAll(dataModels.Select(model => model.Load()));
        if (StateFetchUtility.ShouldFallbackToKelder(loginProgressInfo))
            return await FallBackToKelder(isKelderAhead: loginProgressInfo.Progress > playerProgress);

        if (await StatesRepository.RequestStates() is not (true, { } response))
            return (false, RequestFailed);

        var failures = KnownFailures(response);
        if (failures.Any(failure => !failure.IsMissing))
            return (false, StateFetchUtility.ErrorStatus);
        if (!IsPhase2Synced(response))
            return await DoPhase2Sync(response, isBackendAhead: loginProgressInfo.NewSystemProgress > playerProgress);
        if (loginProgressInfo.DeviceState != DeviceStateOwner.Player)
            return await TakeOverDevice(response, isGuests: loginProgressInfo.DeviceState == DeviceStateOwner.Guest);

        // Where another device has written meanwhile, the whole state is the backend's: of two halves, one could have what the other one paid for.
        // Only the levels that were won here count on top of it.
        var isNewer = response.Edition is { Basis: var current } && !StatesVersionData.Edition.IsUpToDate(current);
        var shouldOverwrite = isNewer || ShouldOverwriteState(loginProgressInfo, playerProgress);
        if (!isNewer)
            StatesVersionData.SetEdition(response.Edition);
        if (!await TryPush(StateResponseUtility.GetMissingDomains(failures), response.Edition))
            return (false, "Failed syncing missing states");
        if (isNewer && WonLevels.AddTo(response) is { Length: > 0 } won && !await Store(response.Of(won), response.Edition))
            return (false, SendAfterDiffsFailed);
        if (!shouldOverwrite)
            return await KeepLocalState(response);

        var result = await TakeBackendState(response, isNewer ? [] : DomainsToKeep(response, loginProgressInfo));
        if (isNewer && result.IsSuccess)
            SignalBus.Get<StateFromElsewhereSignal>().Invoke();
        return result;
    }

    // An installation that has fetched nothing yet would send the state of a beginner.
    public override Task<bool> SendState() => LiveModels.Get<PlayerModel>().Phase2Synced ? TryPush(Domains, StatesVersionData.Edition) : base.SendState();

    protected abstract bool ShouldOverwriteState(LoginProgressInfo loginProgressInfo, int playerProgress);

    /// <summary>The domains that stay as they are on this device, and are pushed, while the others are overwritten.</summary>
    protected virtual string[] DomainsToKeep(StatesPayload response, LoginProgressInfo loginProgressInfo) => [];

    private static bool IsPhase2Synced(StatesPayload response) =>
        response.States["userInfo"] is JObject userInfo && userInfo["phase2Synced"] is JValue { Value: true };

    private async Task<(bool, string)> FallBackToKelder(bool isKelderAhead)
    {
        SignalBus.Get<FallbackedToKelderSignal>().Invoke(new(ReplicationMode, isKelderAhead ? StateFetchUtility.Kelder : Local));
        if (isKelderAhead && await StateFetchUtility.LoadKelder(cloudSave) is (false, _) failure)
            return failure;
        if (await StatesRepository.RequestStates() is not (true, { Edition: var edition }))
            return (false, RequestFailed);

        StatesVersionData.SetEdition(edition);
        SetPhase2SyncedTrue();
        if (!StateFetchUtility.TrySerializeStates(StateServices, LiveModels, Domains, out var payload))
            return (false, "Legacy state sync failed, can't serialize states");
        return await Store(payload, edition)
            ? (true, "Synced legacy states successfully")
            : (false, "Legacy state sync failed, failed to send the data to the BE");
    }

    private async Task<(bool, string)> DoPhase2Sync(StatesPayload response, bool isBackendAhead)
    {
        SignalBus.Get<ReplicationPhase2StartedSignal>().Invoke(new(isBackendAhead ? "state" : Local));
        if (isBackendAhead && !Overwrite(response))
            return (false, "phase 2 sync failed. Can't load BE states");

        StatesVersionData.SetEdition(response.Edition);
        SetPhase2SyncedTrue();
        if (!StateFetchUtility.TrySerializeStates(StateServices, LiveModels, Domains, out var payload))
            return (false, "phase 2 sync failed. Failed to serialise the states to send to BE");
        return await Store(payload, response.Edition)
            ? (true, "phase 2 sync completed")
            : (false, "phase 2 sync failed. failed to send states to BE");
    }

    private async Task<(bool IsSuccess, string)> TakeBackendState(StatesPayload response, IEnumerable<string> domainsToKeep)
    {
        // A document that can't be read just now must take nothing from the backend's copy, nor lose to it at the next start.
        var incomplete = dataModels.Where(model => model.IsIncomplete).Select(model => model.DataRaw.GetType())
            .Where(stateReplicationMapping.ReplicatedDataModels.Contains).SelectMany(stateReplicationMapping.GetRelatedStates).ToHashSet();
        var kept = domainsToKeep.Except(incomplete).ToList();
        if (!await TryPush(kept, response.Edition))
            return (false, SendAfterDiffsFailed);

        foreach (var domain in incomplete.Concat(kept).Concat(StateServices.Where(service => IsSameHere(service, response)).Select(service => service.Domain)).ToList())
            response.States.Remove(domain);
        if (!Overwrite(response))
            return (false, "Failed to load backend data into local data when progress on BE was higher");

        StatesVersionData.SetEdition(response.Edition);
        return (true, "Overwritten local state with backend state successfully");
    }

    // To read such a record again would only lose what doesn't travel, as which cards are new.
    private bool IsSameHere(IStateService service, StatesPayload response) =>
        response.States[service.Domain] is { } fetched && JsonDifference.Between(service.SerializeAsJson(LiveModels), fetched) == null;

    private async Task<(bool, string)> KeepLocalState(StatesPayload response)
    {
        var backendModels = new CleanDataModelProvider();
        if (!StateFetchUtility.LoadStates(StateServices, Logger, response, backendModels))
            return (false, "Failed to prepare backend data for simulation");

        // Otherwise the push would tell the backend that it was never filled.
        SetPhase2SyncedTrue();
        if (StateFetchUtility.SimulateStatesResult(Logger, StateServices, backendModels, LiveModels, stateReplicationMapping, Local) is not { } differing)
            return (true, "states were loaded correctly without diffs");
        return await TryPush(differing, response.Edition)
            ? (true, "states were loaded correctly after finding diffs between local and backend data")
            : (false, SendAfterDiffsFailed);
    }

    private async Task<bool> TryPush(IReadOnlyCollection<string> domains, StateEdition? edition) => domains.Count == 0
        || StateFetchUtility.TrySerializeStates(StateServices, LiveModels, domains, out var payload) && await Store(payload, edition);

    private Task<bool> Store(StatesPayload payload, StateEdition? edition)
    {
        payload.Edition = edition;
        return StateFetchUtility.Store(StatesRepository, payload);
    }

    private void SetPhase2SyncedTrue()
    {
        LiveModels.Get<PlayerModel>().Phase2Synced = true;
        LiveModels.Save(typeof(PlayerModel));
    }
}
