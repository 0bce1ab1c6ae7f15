using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>This device's data overwrite the backend's domains where they differ, unless the backend has come further.</summary>
public sealed class Phase2SimulateFetchStrategy(
    IDataModel[] dataModels,
    IStateReplicationMapping stateReplicationMapping,
    StateDataModelProvider.Factory providerFactory,
    ILogger logger,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    RemoteDataResolver cloudSave)
    : Phase2FetchStrategyBase(dataModels, stateReplicationMapping, providerFactory, logger, stateServices, statesRepository, cloudSave)
{
    protected override string ReplicationMode => StateConst.Phase2SimulateMode;

    // A new installation has nothing that the backend lacks, and must not wipe what was bought before the first level was won.
    protected override bool ShouldOverwriteState(LoginProgressInfo loginProgressInfo, int playerProgress) =>
        playerProgress < loginProgressInfo.NewSystemProgress
        || loginProgressInfo.NewSystemForceFetch
        || playerProgress == loginProgressInfo.NewSystemProgress && !LiveModels.Get<PlayerModel>().Phase2Synced;
}
