/*
 * Loads the cloud save as the state that counts and uses the backend's domains only for
 * comparison. Once the cloud save is in, most trouble with the domains returns success with a
 * message, so the player's fetch still stands. Domains that differ are sent back from the live
 * models.
 */
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>Brings the cloud save, compares the backend's domains with it and corrects them there. Trouble with the domains seldom fails the fetch.</summary>
public sealed class Phase1SimulateFetchStrategy(
    ILogger logger,
    StateDataModelProvider.Factory providerFactory,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    IStateReplicationMapping stateReplicationMapping,
    RemoteDataResolver cloudSave) : StateFetchStrategyBase(logger, stateServices, statesRepository, providerFactory)
{
    public override bool ShouldFetchBasedOnProgress(LoginProgressInfo loginProgressInfo, int playerProgress) =>
        StateFetchUtility.ShouldSyncProgressLegacy(loginProgressInfo, playerProgress);

    public override async Task<(bool IsSuccess, string Message)> Fetch(LoginProgressInfo loginProgressInfo, int playerProgress)
    {
        // Both requests start at once, and WhenAll waits for both, so the cloud save has finished
        // loading before the comparison reads the live models.
        var (kelder, states) = (StateFetchUtility.LoadKelder(cloudSave), StatesRepository.RequestStates());
        await Task.WhenAll(kelder, states);
        // Checked first, since a failed cloud save fails the fetch whatever the backend answered.
        if (await kelder is (false, _) failure)
            return failure;
        if (await states is not (true, { } response))
            return (true, RequestFailed);

        var failures = KnownFailures(response);
        if (await StateFetchUtility.HandleFailedStates(failures, LiveModels, StatesRepository, StateServices, cloudSave) is (false, var message))
            return (true, message);

        // Here the domains do fail the fetch: they were repaired, but the second request still
        // brought no complete set.
        if ((failures.Length > 0 ? await StateFetchUtility.RequestCompleteStates(StatesRepository) : response) is not { } complete)
            return (false, StateFetchUtility.StillIncomplete);
        return Simulate(complete);
    }

    private (bool, string) Simulate(StatesPayload response)
    {
        // The backend's states go into separate models, so that loading them doesn't overwrite the
        // live ones they are compared with.
        var backendModels = new CleanDataModelProvider();
        if (!StateFetchUtility.LoadStates(StateServices, Logger, response, backendModels))
        {
            Logger.Error("Failed to load states, therefor the simulation won't continue.", StateConst.LogTag);
            return (true, "failed to load states");
        }

        var differing = StateFetchUtility.SimulateStatesResult(
            Logger, StateServices, backendModels, LiveModels, stateReplicationMapping, StateFetchUtility.Kelder);
        // Only the differing domains are sent, with the live values. The outcome of sending isn't
        // looked at, so it can't change the result.
        if (differing != null && StateFetchUtility.TrySerializeStates(StateServices, LiveModels, differing, out var payload))
            StatesRepository.SendStates(payload);
        return (true, "");
    }
}
