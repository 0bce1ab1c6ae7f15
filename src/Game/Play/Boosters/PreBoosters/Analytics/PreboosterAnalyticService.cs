using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Boosters.PreBoosters.Analytics;

/// <summary>Reports what players do with the helpers that they take along. One id ties together what comes of one grant.</summary>
public sealed partial class PreboosterAnalyticService(
    IPreboosterInventoryService inventory,
    IPreBoosterProviderContainer level,
    IReadOnlyConfigurationResolver configuration,
    IConfigDefaultsService config,
    IMetricsReporter metrics,
    IAppCycleAnalyticsService appCycle,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator) : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    private const string LimitedTime = "LimitedTime";
    private const string Bubble = "bubble";

    private readonly PreboosterPriceList _prices = new();
    private readonly Dictionary<PreBoosterKind, int> _usesInLevel = [];

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<PreboosterUnlockedSignal>(), OnUnlocked)
        .On(SignalBus.Get<PreboosterSelectedSignal>(), OnSelected)
        .On(SignalBus.Get<PreboosterUnSelectedSignal>(), kind => CreateEvent("pre_booster_unselected").AddParam("type", kind).Send())
        .On(SignalBus.Get<TimeLimitedPreboosterActivated>(), activated => SendTimeEvent("limited_time_pre_booster_activated", activated.Type, (int)activated.Duration))
        .On(SignalBus.Get<PreBoosterButtonSignal>(), kind => CreateEvent("pre_booster_click_to_purchase").AddParam("type", kind).Send())
        .On(SignalBus.Get<PreBoosterUsedInLevelSignal>(), OnUsedInLevel)
        .On(SignalBus.Get<VedevIvuvePreBoosterUsedSignal>(), OnUsedInPuzzle)
        .On(SignalBus.Get<PreboosterSpentFromTheInventorySignal>(), OnSpent)
        .On(SignalBus.Get<NumberOfPreboosterWhenStartingTheLevel>(), counts => _countsAtStart = counts)
        .On(SignalBus.Get<PreboosterFreeUsedSignal>(), OnFreeUsed)
        .On(SignalBus.Get<LiveOpsDataFetchedSignal<PromotionsResponse>>(), (promotions, _) => _prices.Rebuild(promotions));

    private static PreBoosterKind KindOf(string name) => Enum.TryParse<PreBoosterKind>(name, ignoreCase: true, out var kind) ? kind : PreBoosterKind.None;

    private static string FlowKey(string type, bool isTimed) => isTimed ? $"flow_id_Limited{type}" : $"flow_id_{type}";

    private static string ReadFlow(string type, bool isTimed) => Preferences.Current.GetText(FlowKey(type, isTimed)) ?? "";

    private PreboosterInventoryHandler? HandlerOf(PreBoosterKind kind) => inventory.Handlers.FirstOrDefault(handler => handler.Kind == kind);

    private bool IsTimed(PreBoosterKind kind) => HandlerOf(kind)?.State is TimeLimitedState;

    private int GetPreboosterCoinAmount(PreBoosterKind kind) => IsTimed(kind) ? 0 : _prices[kind];

    private string? GetPreboosterSource(PreBoosterKind kind) =>
        IsTimed(kind) ? null
        : level.IsPreBoosterAvailable(kind, PreBoosterSource.LevelWinStreak) ? Bubble
        : level.IsPreBoosterAvailable(kind, PreBoosterSource.Inventory) ? nameof(InventorySpendSource.Inventory)
        : null;

    private void OnUnlocked(PreboosterUnlockedSignal.Payload unlocked) => CreateEvent("pre_booster_unlock")
        .AddParam("type", unlocked.PreboosterName).AddParam("min_level", unlocked.MinLevel).AddParam("is_default", unlocked.IsDefault ? 1 : 0).Send();

    private void OnSelected(PreBoosterKind kind, bool isAutoSelected)
    {
        CreateEvent("pre_booster_selected").AddParam("type", kind).AddParam("is_autoselected", isAutoSelected ? 1 : 0).Send();
        metrics.Send("client_prebooster_selected", [new("type", $"{kind}"), new("reward_type", HandlerOf(kind)?.State.StateName ?? "")]);
    }

    private void OnUsedInLevel(PreBoosterKind kind)
    {
        _usesInLevel[kind] = _usesInLevel.GetValueOrDefault(kind) + 1;
        SendUse(kind, GetPreboosterSource(kind), new());
        if (IsTimed(kind))
            SendTimeEvent("limited_time_pre_booster_used", $"{kind}", (int)HandlerOf(kind)!.ViewData.TimeLeft.Value.TotalSeconds);
    }

    private void OnUsedInPuzzle(VedevIvuvePreBoosterUsedSignal.Data use)
    {
        if (Enum.TryParse<PreBoosterKind>(use.Type, out var kind))
            SendUse(kind, use.Source switch { null => null, PreBoosterSource.LevelWinStreak => Bubble, _ => nameof(InventorySpendSource.Inventory) }, use);
    }

    private void SendUse(PreBoosterKind kind, string? source, VedevIvuvePreBoosterUsedSignal.Data details)
    {
        CreateEvent("pre_booster_in_level_use")
            .AddParam("type", kind)
            .AddParam("coins_amount", GetPreboosterCoinAmount(kind))
            .AddParamIfNotNull("source", source)
            .AddParamIfNotNull("removed_pixels_count", details.RemovedPixelsCount)
            .AddParamIfNotNull("activation_method", details.ActivationMethod is { Length: > 0 } method ? method : null)
            .AddParamIfNotNull("queue_index", details.QueueIndex)
            .AddParamIfNotNull("row_index", details.RowIndex)
            .Send();
        metrics.Send("client_prebooster_used", [new("type", $"{kind}")]);
    }

    private void SendTimeEvent(string name, string kindName, int seconds) => CreateEvent(name)
        .AddParam("type", LimitedTime + kindName).AddParam("duration", seconds).AddParam("flow_id", ReadFlow(LimitedTime + kindName, isTimed: true)).Send();

    private void OnSpent(PreboosterSpentFromTheInventorySignal.Payload spent)
    {
        var kind = KindOf(spent.AnalyticName);
        var isTimed = IsTimed(kind);
        appCycle.SendSoftCurrencyStat(
            isTimed ? InventorySpendType.LimitedTimePreBooster : InventorySpendType.PreBooster,
            InventorySpendSource.Inventory,
            Enum.TryParse<InventorySpendReason>(spent.AnalyticName, out var reason) ? reason : InventorySpendReason.None,
            amount: 1,
            GetPreboosterCoinAmount(kind),
            new Dictionary<string, object?>
            {
                ["flow_id"] = ReadFlow(isTimed ? LimitedTime + kind : $"{kind}", isTimed),
                ["group_type"] = isTimed ? "time_limited_pre_booster" : "pre_booster",
                ["duration"] = isTimed ? spent.TimeLeft : null,
                ["source"] = isTimed ? null : nameof(InventorySpendSource.Inventory),
            });
    }

    private void OnFreeUsed(string tutorialId)
    {
        if (HandlerOf(KindOf(tutorialId)) is { State: FreeState } handler && level.IsPreBoosterAvailable(handler.Kind, PreBoosterSource.Inventory))
            CreateEvent("prebooster_tutorial_free_use").AddParam("amount", 1).Send();
    }
}

[RootInstaller]
public sealed class PreboosterAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PreboosterAnalyticService>().AsInterfacesAndSelf();
}
