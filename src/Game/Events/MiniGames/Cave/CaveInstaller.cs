/*
 * Connects the cave to the shared mini-game machinery. The registry picks out live events of the
 * cave's type, and CaveKind builds the strategy, the rewards controller and the currency
 * controller for the subtype. The installer decides which helpers are shared and which are made
 * anew.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.MiniGames.Currencies;
using Oravine.Game.Events.MiniGames.LiveOp;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Events in which the bombs of the expedition open a cave.</summary>
public sealed class CaveKind : IMiniGameKind
{
    public string SubType => MiniGameConst.CaveSubtype;

    public IMiniGameStrategy CreateStrategy(Container container, MiniGameParts parts) => container.Create<CaveGameStrategy>(parts);

    /// <summary>
    /// Receives the event's strategy, because the controller reads the tiles' rewards from it and
    /// lets it fill in analytics.
    /// </summary>
    public IMiniGameRewardsController CreateRewardsController(Container container, MiniGameLiveOpData data, IMiniGameStrategy strategy) =>
        container.Create<CaveRewardsController>(data, strategy);

    public IMiniGameCurrencyController CreateCurrencyController(Container container) => container.Create<MiniGameDynamicCurrencyController>();
}

/// <summary>Caves are mini-games of an event type of their own.</summary>
public sealed class CaveLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : MiniGameLiveOpRegistry(liveOpsService, converter, metricsReporter)
{
    public const int PriorityMin = 1401;
    public const int PriorityMax = 1410;

    protected override int MinPriority => PriorityMin;

    protected override int MaxPriority => PriorityMax;

    /// <summary>
    /// An exact match, including case; an event without a type is not taken.
    /// </summary>
    protected override bool Takes(string? eventType) => eventType == CaveConst.EventType;

    protected override void ReportUnreadable(LiveOpResponse entry) =>
        CoreLogger.LogError($"Failed to deserialize cave event data for eventId {entry.EventId}", CaveConst.LogTag);
}

[RootInstaller]
public sealed class CaveInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CaveKind>().AsInterfaces();
        bind.Single<CaveLiveOpRegistry>().AsInterfacesAndSelf();
        bind.Single<WeightedRewardSelector>().AsInterfaces();
        // Bound under both, so that the strategy can set the currency's name on the class while
        // the expedition reads it through the interface from the same instance.
        bind.Single<CaveImmediateExpeditionRewardProvider>().AsInterfacesAndSelf();
        // Shared, since the count of running reveals is only of use if those who report them and
        // the strategy see the same one.
        bind.Single<CaveRevealStateController>();

        // Each cave draws for itself.
        bind.Transient<CaveSelectionController>().AsInterfaces();
    }
}
