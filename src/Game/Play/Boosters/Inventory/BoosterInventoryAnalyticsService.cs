/*
 * Turns booster signals into analytics events and currency stats, and adds a price to earned
 * events. Preferences hold three kinds of value: the price of the last grant, the id of the
 * current grant of free time, and the id of the grant last reported as spent. OnTimeActivated
 * writes a new grant id, OnFreeBoosterUsed attaches it to its event, and OnTimeSpent compares it
 * with the spent id so that a grant is reported once. Names from unlocks and promotions pass
 * through ParseBoosterName before they count as a booster.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning.Unlocks;

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>Reports what players do with their boosters. One id ties together what comes of one grant of free time.</summary>
public sealed class BoosterInventoryAnalyticsService(
    IPriceService prices,
    GameStateManager gameState,
    IBoosterTutorialTriggerService tutorials,
    IWinScreenFeatureProgressService unlocks,
    ILogger logger,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator,
    IAppCycleAnalyticsService appCycle) : AnalyticsServiceBase(sender, eventDecorator), IEarnedEventDecorator, IListener
{
    private readonly ILogger _logger = logger;

    public void Listen(Subscriptions signals)
    {
        signals.On(SignalBus.Get<LimitedTimeFreeBoosterUsedSignal>(), OnFreeBoosterUsed);
        signals.On(SignalBus.Get<LimitedTimeBoosterActivatedSignal>(), OnTimeActivated);
        signals.On(SignalBus.Get<LimitedTimeBoosterSpentSignal>(), OnTimeSpent);
        signals.On(SignalBus.Get<BoosterSpentSignal>(), OnSpent);
        signals.On(SignalBus.Get<LimitedTimeBoosterPopupOpenedSignal>(), OnPopupOpened);
        signals.On(SignalBus.Get<LimitedTimeBoosterPopupClickedSignal>(), OnPopupClicked);
        signals.On(SignalBus.Get<BoosterUnlockedSignal>(), OnUnlocked);
        signals.On(SignalBus.Get<LockedBoosterIconClickedSignal>(), OnLockedClicked);
        signals.On(SignalBus.Get<BoosterTutorialPopupOpenedSignal>(), type => SendTutorialEvent("booster_tutorial_popup_opened", type));
        // Unlike its neighbours this event carries no tutorial data, so it skips SendTutorialEvent
        // and its check.
        signals.On(SignalBus.Get<BoosterTutorialTriggerMatchedSignal>(), type => CreateEvent("booster_ftue_trigger_matched").AddParam("type", type).Send());
        signals.On(SignalBus.Get<BoosterTutorialButtonClickedSignal>(), type => SendTutorialEvent("booster_tutorial_button_clicked", type));
        signals.On(SignalBus.Get<BoosterTutorialFreeUsedSignal>(), type => SendTutorialEvent("booster_tutorial_free_use", type));
        signals.On(SignalBus.Get<BoosterClickToPurchaseSignal>(), OnClickToPurchase);
        signals.On(SignalBus.Get<PromotionPurchaseFailedOutOfCoinsSignal>(), OnPromotionPurchaseFailedOutOfCoinsSignal);
        signals.On<ProgressIncreasedSignal>(OnProgressIncreased);
    }

    /// <summary>What the last grant of this free time was worth in coins; 0 before the first.</summary>
    public int GetLimitedBoosterPrice(LimitedBoosterType type) => Preferences.Current.GetInt(PriceKey(type));

    public void DecorateEarnedEvent(IAnalyticsEvent earned, InventoryUpdateRequest request)
    {
        // Passes only gifts of limited time that have a price; a request without gift data fails
        // the pattern too.
        if (request.GiftData is not { giftType: GiftType.LimitedBooster } gift
            || !prices.TryGetLimitedBoosterPrice((LimitedBoosterType)gift.type, request.Amount, out var price))
            return;
        earned.AddParam("coins_amount", price);
        // Kept per type and overwritten by each new priced grant, for GetLimitedBoosterPrice to
        // read.
        Preferences.Current.Set(PriceKey((LimitedBoosterType)gift.type), price);
        Preferences.Current.Flush();
    }

    // The list of unlocks and the promotions may use the boosters' older names.
    private static BoosterType? ParseBoosterName(string? name) => name?.ToLowerInvariant() switch
    {
        "merger" or "super_undo" => BoosterType.Merger,
        "claw" or "shuffle" => BoosterType.Claw,
        "propeller" or "undo" => BoosterType.Propeller,
        "addslot" or "magnet" => BoosterType.AddSlot,
        _ => null,
    };

    private static string PriceKey(LimitedBoosterType type) => $"limited_booster_price_{type}";

    /// <summary>
    /// The enum's name is part of the key, as in flow_id_Claw, so renaming a booster type would
    /// lose touch with the ids already stored.
    /// </summary>
    private static string FlowKey(BoosterType type) => $"flow_id_{type}";

    private static string SpentKey(BoosterType type) => $"spent_id_{type}";

    private static string LimitedName(BoosterType type) => $"Limited{type}";

    private static void Store(string key, string value)
    {
        Preferences.Current.Set(key, value);
        Preferences.Current.Flush();
    }

    private void OnTimeActivated(LimitedTimeBoosterActivatedSignal.Payload activated) => Guard("limited_time_booster_activated", name =>
    {
        // Stored before the event is built, because ReadFlow fetches the id from there. It
        // replaces the last grant's id, which makes the next use count as spent again.
        Store(FlowKey(activated.Handler.Type), $"{Guid.NewGuid()}");
        CreateEvent(name).AddParam("type", LimitedName(activated.Handler.Type)).AddParam("duration", activated.Duration)
            .AddParam("flow_id", ReadFlow(activated.Handler.Type)).Send();
    });

    private void OnFreeBoosterUsed(LimitedTimeFreeBoosterUsedSignal.Payload used) => Guard("limited_time_free_booster_used", name =>
        CreateEvent(name).AddParam("type", LimitedName(used.Handler.Type)).AddParam("duration", used.Duration)
            .AddParam("flow_id", ReadFlow(used.Handler.Type)).AddParam("coins_amount", 0).Send());

    /// <summary>A grant of time counts as spent with its first use.</summary>
    private void OnTimeSpent(LimitedTimeBoosterSpentSignal.Payload spent) => Guard("spent", _ =>
    {
        var type = spent.Handler.Type;
        var flow = ReadFlow(type);
        // With grant id A, the first use finds no A under the spent key and is reported, the
        // second finds it and stops here; a new grant B is reported again. Without an id the check
        // is passed over and the use goes out with a null flow_id.
        if (flow != null && flow == Preferences.Current.GetText(SpentKey(type)))
            return;
        appCycle.SendSoftCurrencyStat(InventorySpendType.LimitedBooster, InventorySpendSource.Inventory, BoosterReasons.OfLimitedSpending(type), 1, 0,
            new Dictionary<string, object?> { ["flow_id"] = flow });
        // Marked only after sending: if that throws, Guard catches it and the next use tries
        // again. A missing id is stored as an empty text.
        Store(SpentKey(type), flow ?? "");
    });

    private void OnSpent(BoosterSpentSignal.Payload spent) => Guard("spent", _ =>
    {
        var isLost = gameState.LevelState == LevelState.LevelFailed;
        var isBombUndo = isLost && gameState.LastFailReason == FailReason.BOMB;
        // A booster spent while the level is not lost is reported with is_bomb_undo 0, one spent
        // after a bomb's loss with 1; after a loss of another kind nothing is reported.
        if (isLost && !isBombUndo)
            return;
        var type = spent.Handler.Type;
        appCycle.SendSoftCurrencyStat(InventorySpendType.Booster, InventorySpendSource.Inventory, BoosterReasons.OfSpending(type), 1, prices.GetBoosterPrice(type),
            new Dictionary<string, object?> { ["is_bomb_undo"] = isBombUndo ? 1 : 0 });
    });

    private void OnPopupOpened(LimitedTimeBoosterPopupOpenedSignal.Payload opened) => Guard("limited_time_booster_popup_opened", name =>
        CreateEvent(name).AddParam("reward_items", opened.RewardItems).AddParam("amount", opened.Amount).Send());

    private void OnPopupClicked(LimitedTimeBoosterPopupClickedSignal.Payload clicked) => Guard("limited_time_booster_popup_clicked", name =>
        CreateEvent(name).AddParam("reward_items", clicked.RewardItems).Send());

    private void OnUnlocked(BoosterType type) => Guard("booster_unlocked", name => CreateEvent(name).AddParam("type", type).Send());

    private void OnProgressIncreased()
    {
        // Needs both an unlock at the present progress and a name that ParseBoosterName knows;
        // another name gives null and sends nothing.
        if (unlocks.TryGetUnlockedBoosterAtLevel(PlayerData.Progress) is (true, var name) && ParseBoosterName(name) is { } booster)
            OnUnlocked(booster);
    }

    private void OnLockedClicked(LockedBoosterIconClickedSignal.Payload clicked) => Guard("locked_booster_icon_clicked", name =>
        CreateEvent(name).AddParam("type", clicked.BoosterType).AddParam("message_name", clicked.Message).Send());

    private void OnClickToPurchase(BoosterType type) => Guard("booster_click_to_purchase", name => CreateEvent(name).AddParam("type", type).Send());

    private void SendTutorialEvent(string name, BoosterType type)
    {
        // Without tutorial data there is no split or tile count to send, so the event is dropped.
        if (!tutorials.TryGetBoosterTutorialRuntimeData(out var tutorial))
            return;
        // The type comes from the signal, the level from the tutorial's own booster.
        CreateEvent(name).AddParam("type", type).AddParam("level_index", tutorials.GetBoosterUnlockLevel(tutorial.BoosterType))
            .AddParam("level_split", tutorial.BoosterTutorialData.SplitIndex).AddParam("trigger_tile_count", tutorial.BoosterTutorialData.TriggerTileCount).Send();
    }

    private void OnPromotionPurchaseFailedOutOfCoinsSignal(PromotionPurchaseContext purchase)
    {
        if (purchase.GroupType != "in_level_boosters")
            return;
        // The older names count here too: undo gives the propeller's reason, super_undo the
        // merger's. An unknown name is still reported, with the reason None.
        var reason = ParseBoosterName(purchase.SubType) is { } type ? BoosterReasons.OfSpending(type) : InventorySpendReason.None;
        appCycle.SendOutOfCoins(reason, purchase.OfferData.Payment.Price);
    }

    private string? ReadFlow(BoosterType type)
    {
        // Empty text counts as no id as well, so events carry either a real id or null.
        if (Preferences.Current.GetText(FlowKey(type)) is { Length: > 0 } flow)
            return flow;
        _logger.Warning("No flow_id found", ErrorTags.Analytics);
        return null;
    }

    // A booster never fails because of its report.
    private void Guard(string name, Action<string> report)
    {
        // The name is handed to the report, so an event that uses it and the log entry agree. An
        // error is logged and swallowed, which lets the sender of the signal carry on.
        try
        {
            report(name);
        }
        catch (Exception error)
        {
            _logger.Error($"Error reporting {name}. {error}", ErrorTags.Analytics);
        }
    }
}

[RootInstaller]
public sealed class BoosterInventoryAnalyticsInstaller : Installer
{
    /// <summary>
    /// One instance answers as listener, as decorator of earned events and under its own type.
    /// </summary>
    protected override void Install(Container bind) => bind.Single<BoosterInventoryAnalyticsService>().AsInterfacesAndSelf();
}
