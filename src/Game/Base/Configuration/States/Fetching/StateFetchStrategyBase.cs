using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>A way to decide at the login whether the backend's state is needed, to bring it, and to say whether the result can be trusted.</summary>
public abstract class StateFetchStrategyBase(
    ILogger logger, IStateService[] stateServices, IStatesRepository statesRepository, StateDataModelProvider.Factory providerFactory)
{
    protected const string RequestFailed = "state request failed";

    protected ILogger Logger { get; } = logger;

    protected IStateService[] StateServices { get; } = stateServices;

    protected IReadOnlySet<string> Domains { get; } = stateServices.Select(service => service.Domain).ToHashSet();

    protected IStatesRepository StatesRepository { get; } = statesRepository;

    /// <summary>The models that the game plays with.</summary>
    protected IDataModelProvider LiveModels { get; } = providerFactory.Create();

    public abstract bool ShouldFetchBasedOnProgress(LoginProgressInfo loginProgressInfo, int playerProgress);

    public abstract Task<(bool IsSuccess, string Message)> Fetch(LoginProgressInfo loginProgressInfo, int playerProgress);

    /// <summary>Brings the domains that the login names, when nothing else is needed.</summary>
    public virtual Task<(bool IsSuccess, string Message)> FetchForceFetchNameSpaces(LoginProgressInfo loginProgressInfo) => Task.FromResult((true, ""));

    /// <summary>An account that is ahead is fetched by the next start; any other gets this device's state.</summary>
    public virtual void HandleSocialLogin(LoginProgressInfo loginProgressInfo, int playerProgress, out bool restartRequired)
    {
        restartRequired = ShouldFetchBasedOnProgress(loginProgressInfo, playerProgress);
        if (!restartRequired)
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }

    /// <summary>True once the backend has the state of this device, or when it keeps none.</summary>
    public virtual Task<bool> SendState() => Task.FromResult(true);

    protected static long VersionOf(JObject record) => record[StateSerialisationUtility.VersionKey] is { Type: JTokenType.Integer } version ? (long)version : 0;

    /// <summary>Puts the player's state in place of another one's. An account is raised first to what its guest has more of.</summary>
    protected async Task<(bool IsSuccess, string Message)> TakeOverDevice(StatesPayload response, bool isGuests)
    {
        var (raised, beginner) = (new StatesPayload { Edition = response.Edition }, new CleanDataModelProvider());
        foreach (var service in StateServices)
        {
            // What the player never had must not be the other one's either.
            if ((response.States[service.Domain] ?? service.SerializeAsJson(beginner)) is not JObject own)
                return (false, $"failed to load the state of {service.Domain}");

            response.States[service.Domain] = own;
            if (!isGuests)
                continue;
            if (service.Raise(own, LiveModels) is not { } more)
                return (false, $"failed to add what the guest has more of to {service.Domain}");
            if (JsonDifference.Between(own, more) == null)
                continue;
            response.States[service.Domain] = raised.States[service.Domain] = more;
        }

        if (raised.States.Count > 0 && !await StateFetchUtility.Store(StatesRepository, raised))
            return (false, "failed to send what the guest has more of");
        if (!Overwrite(response, isOfAnother: true))
            return (false, "failed to load states");

        StatesVersionData.SetEdition(response.Edition);
        SignalBus.Get<StateFromElsewhereSignal>().Invoke();
        return (true, "Took over the device from another player");
    }

    protected StateFailResponse[] KnownFailures(StatesPayload response) => StateResponseUtility.GetCompatibleFailedResponses(Domains, response.Failed);

    /// <summary>Tries the records on new models first, so that a broken one leaves no player half overwritten.</summary>
    protected bool Overwrite(StatesPayload response, bool isOfAnother = false)
    {
        if (!StateFetchUtility.LoadStates(StateServices, Logger, response, new CleanDataModelProvider()))
            return false;

        if (isOfAnother)
            Array.ForEach(StateServices, service => service.Forget(LiveModels));
        var known = new StatesPayload { States = new(response.States.Properties().Where(state => Domains.Contains(state.Name))) };
        return StateFetchUtility.LoadStates(StateServices, Logger, known, LiveModels);
    }
}

public sealed record StateFetchStrategyCreationParams(string ReplicationMode);

/// <summary>Makes the fetch strategy of a migration mode, and fails for any other text.</summary>
public sealed class StateFetchStrategyFactory(Container container)
{
    public StateFetchStrategyBase Create(StateFetchStrategyCreationParams parameters) => parameters.ReplicationMode switch
    {
        StateConst.OffMode => container.Create<LegacyStateFetchStrategy>(),
        StateConst.Phase1SimulateMode => container.Create<Phase1SimulateFetchStrategy>(),
        StateConst.Phase1OnMode => container.Create<Phase1OnFetchStrategy>(),
        StateConst.Phase2SimulateMode => container.Create<Phase2SimulateFetchStrategy>(),
        StateConst.Phase2OnMode => container.Create<Phase2OnFetchStrategy>(),
        var mode => throw StateConst.UnknownMode(mode),
    };
}
