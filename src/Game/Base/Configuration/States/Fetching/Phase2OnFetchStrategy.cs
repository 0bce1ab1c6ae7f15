using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>The backend's domains overwrite this device's, except those with changes that the backend has not heard of.</summary>
public sealed class Phase2OnFetchStrategy(
    IDataModel[] dataModels,
    IStateReplicationMapping stateReplicationMapping,
    StateDataModelProvider.Factory providerFactory,
    ILogger logger,
    IStateService[] stateServices,
    IStatesRepository statesRepository,
    RemoteDataResolver cloudSave)
    : Phase2FetchStrategyBase(dataModels, stateReplicationMapping, providerFactory, logger, stateServices, statesRepository, cloudSave)
{
    protected override string ReplicationMode => StateConst.Phase2OnMode;

    protected override bool ShouldOverwriteState(LoginProgressInfo loginProgressInfo, int playerProgress) => true;

    protected override string[] DomainsToKeep(StatesPayload response, LoginProgressInfo loginProgressInfo) => loginProgressInfo.NewSystemForceFetch
        ? []
        : [.. Domains.Where(domain => response.States[domain] is JObject fetched && LiveModels.Get<StatesVersionDataModel>().GetVersion(domain) > VersionOf(fetched))];
}
