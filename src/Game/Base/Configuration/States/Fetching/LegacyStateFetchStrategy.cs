/*
 * Leaves both the decision and the loading to StateFetchUtility, with the cloud save as the only
 * source. The state services and the repository are just passed on to the base class.
 */
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>Brings the cloud save when it is ahead, and knows nothing of domains.</summary>
public sealed class LegacyStateFetchStrategy(
    ILogger logger,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    StateDataModelProvider.Factory providerFactory,
    RemoteDataResolver cloudSave) : StateFetchStrategyBase(logger, stateServices, statesRepository, providerFactory)
{
    public override bool ShouldFetchBasedOnProgress(LoginProgressInfo loginProgressInfo, int playerProgress) =>
        StateFetchUtility.ShouldSyncProgressLegacy(loginProgressInfo, playerProgress);

    /// <summary>
    /// Neither argument affects the load, so whether it is wanted must be settled beforehand with
    /// ShouldFetchBasedOnProgress.
    /// </summary>
    public override Task<(bool IsSuccess, string Message)> Fetch(LoginProgressInfo loginProgressInfo, int playerProgress) =>
        StateFetchUtility.LoadKelder(cloudSave);
}
