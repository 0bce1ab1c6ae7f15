/*
 * Overwrites the local state with the backend's domains. Fetch tries the cases in order: the cloud
 * save, taking over the device, repairing failed domains, and then a plain overwrite. Each step
 * that fails returns its message before Overwrite is reached.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>Brings the domains when the backend is ahead, or the cloud save while that is further still.</summary>
public sealed class Phase1OnFetchStrategy(
    ILogger logger,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    StateDataModelProvider.Factory providerFactory,
    RemoteDataResolver cloudSave) : StateFetchStrategyBase(logger, stateServices, statesRepository, providerFactory)
{
    public override bool ShouldFetchBasedOnProgress(LoginProgressInfo loginProgressInfo, int playerProgress) =>
        StateFetchUtility.ShouldSyncProgressBackendState(loginProgressInfo, playerProgress);

    public override async Task<(bool IsSuccess, string Message)> Fetch(LoginProgressInfo loginProgressInfo, int playerProgress)
    {
        if (StateFetchUtility.ShouldFallbackToKelder(loginProgressInfo))
        {
            // Announced before the load, so listeners hear of the switch even if the cloud save
            // then fails.
            SignalBus.Get<FallbackedToKelderSignal>().Invoke(new(StateConst.Phase1OnMode, StateFetchUtility.Kelder));
            return await StateFetchUtility.LoadKelder(cloudSave);
        }

        if (await StatesRepository.RequestStates() is not (true, { } response))
            return (false, RequestFailed);

        var failures = KnownFailures(response);
        // All is also true for an empty list, so a response without failures leads here too when
        // the device isn't the player's. It must come before the repair below, which would
        // otherwise handle the missing domains.
        if (loginProgressInfo.DeviceState != DeviceStateOwner.Player && failures.All(failure => failure.IsMissing))
            return await TakeOverDevice(response, isGuests: loginProgressInfo.DeviceState == DeviceStateOwner.Guest);
        if (await StateFetchUtility.HandleFailedStates(failures, LiveModels, StatesRepository, StateServices, cloudSave) is (false, _) failure)
            return failure;

        // After a repair the first response is out of date, so the states are requested again;
        // without failures it is used as it is.
        if ((failures.Length > 0 ? await StateFetchUtility.RequestCompleteStates(StatesRepository) : response) is not { } complete)
            return (false, StateFetchUtility.StillIncomplete);
        return Overwrite(complete) ? (true, "") : (false, "failed to load states");
    }

    public override async Task<(bool IsSuccess, string Message)> FetchForceFetchNameSpaces(LoginProgressInfo loginProgressInfo)
    {
        // Only the keys matter here, and a null map counts as no keys.
        if (await StatesRepository.RequestStates([.. (loginProgressInfo.NewSystemForceFetchPerNs ?? []).Keys]) is not (true, { } response))
            return (false, "force fetch state request failed");
        // Unlike in Fetch, nothing is repaired: one known failure ends it before anything is
        // overwritten.
        if (KnownFailures(response).Length is > 0 and var count)
            return (false, $"force fetch state request failed. there's failed states {count}");
        return Overwrite(response) ? (true, "force fetch successful") : (false, "failed to load force fetch states");
    }
}
