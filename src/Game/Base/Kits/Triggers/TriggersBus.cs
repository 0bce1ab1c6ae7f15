using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Base.Kits.Triggers;

/// <summary>Calls the listeners of a trigger whenever the signal behind its name is raised.</summary>
public sealed class TriggersBus(ILogger logger, IMetricsReporter metricsReporter) : ITriggersBus, IService
{
    private static readonly (string Name, Type Signal)[] Triggers =
    [
        ("AppLoad", typeof(ExecuteAppLoadTriggerSignal)),
        ("BackFromBackground", typeof(ReturnFromBackgroundSignal)),
        ("LobbyReturn", typeof(ReturnToLobbySignal)),
        ("OOC", typeof(OutOfCoinsSignal)),
        ("OOL", typeof(OutOfLivesSignal)),
        ("OOEC", typeof(OutOfExpeditionCurrencyTriggerSignal)),
        ("OOBK", typeof(OutOfExpeditionKeysTriggerSignal)),
        ("ool_popup_closed", typeof(OutOfLivesCloseClickedSignal)),
        ("iap_closed", typeof(IAPCompletedPopupClosedSignal)),
        ("store_closed", typeof(StoreCloseClickedSignal)),
        ("store_opened", typeof(StoreOpenedSignal)),
        ("enter_leaderboard", typeof(EnterLeaderboardSignal)),
        ("enter_qiroplace", typeof(EnterQiroPlaceSignal)),
        ("economy_coin_migrated", typeof(EconomyCoinMigratedSignal)),
        (TriggersConst.OutOfVanityTokens, typeof(OutOfVanityTokensTriggerSignal)),
        (TriggersConst.MoreVanityTokens, typeof(AddMoreVanityTokensSignal)),
        (TriggersConst.OutOfHammers, typeof(OutOfHammersCurrencyTriggerSignal)),
        ("pickingStageEligible", typeof(PickingStageEligibleToCompleteSignal)),
        (TriggersConst.OutOfEnergy, typeof(OutOfEnergyTriggerSignal)),
        (TriggersConst.OutOfBoardRevealEnergy, typeof(OutOfBoardRevealEnergyTriggerSignal)),
        (TriggersConst.OutOfBingoEnergy, typeof(OutOfBingoEnergyTriggerSignal)),
        (TriggersConst.OutOfCaveCurrency, typeof(OutOfCaveCurrencyTriggerSignal)),
        (TriggersConst.LastCaveCurrencyUsed, typeof(LastCaveCurrencyUsedTriggerSignal)),
        .. Enum.GetValues<BoosterType>().Select(booster => ($"{booster}Button", BoosterSignalMapper.ToSignal(booster))),
        .. Enum.GetValues<PreBoosterKind>().Where(kind => kind != PreBoosterKind.None)
            .Select(kind => ($"{kind}Button", PreBoosterMapper.ToSignal(kind))),
    ];

    // The triggers are there before any service starts, for all services start together and some listen at once.
    private readonly Dictionary<Type, SignalData> _signals =
        Triggers.ToDictionary(trigger => trigger.Signal, trigger => new SignalData(trigger.Name, []));

    private readonly Dictionary<string, Type> _triggerNameToSignal =
        Triggers.ToDictionary(trigger => trigger.Name, trigger => trigger.Signal);

    public Task InitializeAsync()
    {
        foreach (var signal in _signals.Keys)
            SignalBus.Get(signal).Subscribe(OnSignal);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        foreach (var signal in _signals.Keys)
            SignalBus.Get(signal).Unsubscribe(OnSignal);
        return Task.CompletedTask;
    }

    public void Listen(ITriggerListener listener, IEnumerable<string> triggers)
    {
        foreach (var name in triggers)
        {
            if (_triggerNameToSignal.TryGetValue(name, out var signal))
                _signals[signal].Listeners.Add(listener);
            else
                logger.Error($"Trying to listen to trigger {name} but it's not supported. Might lead to poor user experience for triggered items such as promotions");
        }
    }

    public void ListenToAll(ITriggerListener listener) => Listen(listener, _triggerNameToSignal.Keys);

    public void UnListen(ITriggerListener listener)
    {
        foreach (var signal in _signals.Values)
            signal.Listeners.Remove(listener);
    }

    private void OnSignal(ISignal signal)
    {
        var (name, listeners) = _signals[signal.GetType()];
        if (listeners.Count == 0)
            SignalBus.Get<NoListenersForTriggerSignal>().Invoke(signal);

        // A listener may register or leave while it is called.
        foreach (var listener in listeners.ToArray())
            listener.OnTriggerInvoked(name);
        metricsReporter.Send("client_triggers_triggered", [new("source", name)]);
    }

    private sealed record SignalData(string Name, List<ITriggerListener> Listeners);
}

[RootInstaller]
public sealed class TriggerResolverInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TriggersBus>().AsInterfaces();
}
