using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>The steps that the strategies share. Kelder is the backend's store of the older cloud save.</summary>
public static class StateFetchUtility
{
    internal const string Kelder = "kelder";
    internal const string ErrorStatus = "states returned error status";
    internal const string StillIncomplete = "failed to load states after syncing missing states";

    public static bool ShouldFallbackToKelder(LoginProgressInfo loginProgressInfo) => loginProgressInfo.NewSystemProgress < loginProgressInfo.Progress;

    public static bool ShouldSyncProgressLegacy(LoginProgressInfo loginProgressInfo, int playerProgress) =>
        playerProgress < loginProgressInfo.Progress || loginProgressInfo.ForceFetch;

    /// <summary>Only the store that is ahead can force a fetch.</summary>
    public static bool ShouldSyncProgressBackendState(LoginProgressInfo loginProgressInfo, int playerProgress) =>
        playerProgress < Math.Max(loginProgressInfo.Progress, loginProgressInfo.NewSystemProgress)
        || (ShouldFallbackToKelder(loginProgressInfo) ? loginProgressInfo.ForceFetch : loginProgressInfo.NewSystemForceFetch);

    public static async Task<(bool IsSuccess, string Message)> LoadKelder(RemoteDataResolver cloudSave) =>
        (await cloudSave.FetchRemoteData()).IsSuccess ? (true, "") : (false, "kelder fetch fail");

    /// <summary>Writes the records into the models. A domain that fails does not stop the others.</summary>
    public static bool LoadStates(IStateService[] stateServices, ILogger logger, StatesPayload data, IDataModelProvider dataModelProvider)
    {
        var areAllLoaded = true;
        foreach (var state in data.States.Properties())
        {
            if (Array.Find(stateServices, service => service.Domain == state.Name) is { } service)
                areAllLoaded &= service.Deserialize(state.Value, dataModelProvider);
            else
                logger.Warning($"Received state data about state {state.Name} which isn't registered in the client", StateConst.LogTag);
        }

        return areAllLoaded;
    }

    /// <summary>Stops at the first domain that can't be made.</summary>
    public static bool TrySerializeStates(
        IStateService[] stateServices, IDataModelProvider dataModelProvider, IReadOnlyCollection<string> statesToSend, out StatesPayload statesPayload)
    {
        statesPayload = new();
        foreach (var service in stateServices.Where(service => statesToSend.Contains(service.Domain)))
        {
            if (service.SerializeAsJson(dataModelProvider) is not { } json)
                return false;
            statesPayload.States[service.Domain] = json;
        }

        return true;
    }

    /// <summary>The domains to push again, or null. Models are compared only when all versions agree.</summary>
    public static HashSet<string>? SimulateStatesResult(
        ILogger logger,
        IStateService[] stateServices,
        IDataModelProvider cleanDataModelProvider,
        IDataModelProvider stateDataModelProvider,
        IStateReplicationMapping stateReplicationMapping,
        string sourceDataName)
    {
        var differing = stateServices
            .Select(service => service.Domain)
            .Where(domain => !StateCompareUtility.CompareStateVersion(logger, cleanDataModelProvider, stateDataModelProvider, sourceDataName, domain))
            .ToHashSet();
        if (differing.Count > 0)
            return differing;

        differing.UnionWith(stateReplicationMapping.ReplicatedDataModels
            .Where(model => !StateCompareUtility.CompareDataModel(logger, cleanDataModelProvider, stateDataModelProvider, sourceDataName, model))
            .SelectMany(stateReplicationMapping.GetRelatedStates));
        return differing.Count > 0 ? differing : null;
    }

    /// <summary>Pushes the domains that the backend lacks; any other failure among them is an error.</summary>
    public static async Task<(bool IsSuccess, string Message)> HandleFailedStates(
        StateFailResponse[] failedStates,
        IDataModelProvider stateDataModelProvider,
        IStatesRepository statesRepository,
        IStateService[] stateServices,
        RemoteDataResolver cloudSave)
    {
        if (failedStates.Any(failure => !failure.IsMissing))
            return (false, ErrorStatus);
        return await SyncMissingStates(failedStates, stateDataModelProvider, statesRepository, stateServices, cloudSave)
            ? (true, "")
            : (false, "failed to sync missing states");
    }

    /// <summary>What the cloud save carries too is brought from there first.</summary>
    public static async Task<bool> SyncMissingStates(
        StateFailResponse[] failResponses,
        IDataModelProvider stateDataModelProvider,
        IStatesRepository statesRepository,
        IStateService[] stateServices,
        RemoteDataResolver cloudSave)
    {
        var missing = StateResponseUtility.GetMissingDomains(failResponses);
        if (missing.Length == 0)
            return true;
        if (ShouldFetchKelder(stateServices, missing) && !(await LoadKelder(cloudSave)).IsSuccess)
            return false;
        return TrySerializeStates(stateServices, stateDataModelProvider, missing, out var payload) && await Store(statesRepository, payload);
    }

    public static bool ShouldFetchKelder(IStateService[] services, string[] missingStates) =>
        services.Any(service => service.IsMigratedFromLegacy && missingStates.Contains(service.Domain));

    /// <summary>True once the backend has said that it holds every domain of the payload.</summary>
    internal static async Task<bool> Store(IStatesRepository statesRepository, StatesPayload payload) =>
        await statesRepository.SendStatesAsync(payload) is (true, { Failed: null or [] });

    /// <summary>Whether the backend has taken all that was sent before. It hasn't where the player has gone on elsewhere.</summary>
    internal static Task<bool> HasTakenAll(IStatesRepository statesRepository) =>
        // Modes that know no editions have none here, and are believed.
        Store(statesRepository, new() { Edition = StatesVersionData.Instance.model.Edition });

    /// <summary>Null unless the backend serves every domain.</summary>
    internal static async Task<StatesPayload?> RequestCompleteStates(IStatesRepository statesRepository) =>
        await statesRepository.RequestStates() is (true, { Failed: null or [] } response) ? response : null;
}
