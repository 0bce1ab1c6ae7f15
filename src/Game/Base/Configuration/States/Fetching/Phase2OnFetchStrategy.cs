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

    protected override string[] DomainsToKeep(StatesPayload response, LoginProgressInfo loginProgressInfo)
    {
        var versions = LiveModels.Get<StatesVersionDataModel>();
        if (!loginProgressInfo.KeepsDeviceState)
            return loginProgressInfo.NewSystemForceFetch ? [] : [.. Domains.Where(domain => response.States[domain] is JObject && versions.GetVersion(domain) > Stored(domain))];

        // The account's own name and faces stay. All else gets a version above the stored one, or another device would push its older state again.
        var hasProfile = response.States["userInfo"] is JObject profile && (string?)profile["nickName"] is { Length: > 0 };
        string[] kept = [.. Domains.Where(domain => !hasProfile || domain != "userInfo")];
        foreach (var domain in kept)
            versions.Versions[domain] = (int)Math.Max(versions.GetVersion(domain), Stored(domain)) + 1;
        LiveModels.Save(typeof(StatesVersionDataModel));
        return kept;

        long Stored(string domain) =>
            response.States[domain] is JObject fetched && fetched[StateSerialisationUtility.VersionKey] is { Type: JTokenType.Integer } version ? (long)version : 0;
    }
}
