using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.Progress;

/// <inheritdoc cref="IGenericProgressService"/>
public sealed class GenericProgressService : IGenericProgressService, IListener
{
    private readonly Dictionary<string, GenericProgressData> _states = [];

    public IReadOnlyDictionary<string, GenericProgressData> States => _states;

    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<GenericProgressStatesDataUpdatedSignal>(), states => states?.Events?.ForEach(SetData));

    public bool HasCompletedAllMissions(string id) =>
        GetData(id) is { State: { } state, Config.Missions: [.., { } last] } && state.CurrentAmount >= last.TargetPoint;

    public void SetData(GenericProgressData? serverState)
    {
        if (serverState?.State is not { EventId: { Length: > 0 } id, MetaData: { } meta } state)
            return;
        var held = GetData(id);
        if (held?.State?.MetaData?.LastTimeUpdate >= meta.LastTimeUpdate)
            return;

        SignalBus.Get<GenericProgressDataUpdatedSignal>().Invoke(state);
        if (held == null)
        {
            _states[id] = serverState;
            return;
        }

        held.State = state;
        held.Analytics = serverState.Analytics ?? held.Analytics;
        if (serverState.Config?.Missions != null)
            held.Config = serverState.Config;
    }

    public GenericProgressData? GetData(string eventId) => _states.GetValueOrDefault(eventId);
}

public sealed class GenericProgressServerStatesData : ServerStateData
{
    public List<GenericProgressData>? Events;
}

/// <summary>Hears the backend's news of the tracks.</summary>
public sealed class GenericProgressServerStates(ILogger logger, IMetricsReporter metricsReporter)
    : ServerStateServiceBase<GenericProgressServerStatesData>(logger, metricsReporter)
{
    public override string Domain => GenericProgressConst.GPE;

    protected override void DeserializeState(GenericProgressServerStatesData record) => SignalBus.Get<GenericProgressStatesDataUpdatedSignal>().Invoke(record);
}

[RootInstaller]
public sealed class GenericProgressInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GenericProgressServerStates>().AsInterfaces();
        bind.Single<GenericProgressService>().AsInterfaces();
        bind.Single<GenericProgressClaimRewardsFlowHandler>().AsInterfaces();
        bind.Single<GenericProgressRewardsService>().AsInterfaces();
        bind.Single<LiveOpModelProvider<GenericProgressLiveOpModel>>().AsInterfaces();
    }
}
