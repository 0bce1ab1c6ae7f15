/*
 * Reports what the player spends, what could not be afforded, and how the offers of new lives are
 * opened, used and closed. Spending is the involved case: SendSoftCurrencyStat builds one event
 * and widens it step by step by game state and then by reason, with helpers from the daily puzzle
 * part, before it is sent. The refill events add their optional keys just when there is something
 * to tell. Balances are not changed here.
 */
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Analytics;

// What is spent, and the lives that are refilled.
public partial interface IAppCycleAnalyticsService
{
    /// <summary>Coins, or something else that the player had, were spent.</summary>
    void SendSoftCurrencyStat(
        InventorySpendType type,
        InventorySpendSource source,
        InventorySpendReason reason,
        int amount,
        int coinAmount,
        IReadOnlyDictionary<string, object?>? additionalParams = null);

    /// <summary>Something was wanted for more coins than there were.</summary>
    void SendOutOfCoins(InventorySpendReason inventorySpendReason, int coinPrice);

    /// <param name="placementName">Where an ad could have been watched instead.</param>
    /// <param name="source">Where the player came from.</param>
    /// <param name="content">What is offered, where there is a choice.</param>
    /// <param name="amountLeft">The free lives that wait.</param>
    void SendRefillPopupOpenedStat(string placementName, string source, string? content, int? amountLeft);

    /// <param name="bundle">What was offered beside it.</param>
    void SendRefillStat(RefillUsageReason reason, RefillBundleOffer? bundle);

    /// <param name="reason">How it was left.</param>
    void SendOutOfLifePopupClose(string reason, string type, int amount, RefillBundleOffer? bundle = null);
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendSoftCurrencyStat(
        InventorySpendType type,
        InventorySpendSource source,
        InventorySpendReason reason,
        int amount,
        int coinAmount,
        IReadOnlyDictionary<string, object?>? additionalParams = null)
    {
        // This reason ends the method before an event is built, so such spending leaves no "spent"
        // event from here.
        if (reason == InventorySpendReason.InAppPurchaseSoftCurrency)
            return;

        // The source of the level is "ota" when the game is in NORMALSEQUENCE and the
        // ota_levels_on toggle is on; in other states it is "local", whatever the toggle says.
        var spent = CreateEvent("spent")
            .AddParam("type", type)
            .AddParam("source", source)
            .AddParam("reason", reason)
            .AddParam("is_bomb_undo", HasBombGoneOff ? 1 : 0)
            .AddParam("amount", amount)
            .AddParam("coins_amount", coinAmount)
            .AddParam("game_state", DailyState)
            .AddParam("level_source", GameState == GameState.NORMALSEQUENCE ? ResolveOtaConfig() : LocalLevels);
        if (GameState == GameState.NORMALSEQUENCE)
            With(spent, ParameterGroup.TimedLevel);
        // Chosen by game state, independently of the reason below, so skipping a cooldown during
        // DAILYQUEST can pass through both AddSpentInDailyPuzzle and AddSkippedCooldown.
        if (GameState == GameState.DAILYQUEST)
            AddSpentInDailyPuzzle(spent);

        // For both claw reasons the event records whether reshuffle_fixed_on was on at that time,
        // as 1 or 0.
        if (reason is InventorySpendReason.Claw or InventorySpendReason.LimitedClaw)
            spent.AddParam("is_toggle_on", IsOn("reshuffle_fixed_on") ? 1 : 0);
        else if (reason == InventorySpendReason.TicketCooldownSkip)
            AddSkippedCooldown(spent);
        // The caller's own parameters are added last, after the fixed ones and the groups, and the
        // event is flushed at once.
        With(spent, ParameterGroup.LevelBalancing).AddParams(additionalParams).Send(flushImmediately: true);
    }

    public void SendOutOfCoins(InventorySpendReason inventorySpendReason, int coinPrice) =>
        CreateEvent("out_of_coins").AddParam("reason", inventorySpendReason).AddParam("price", coinPrice).Send();

    public void SendRefillPopupOpenedStat(string placementName, string source, string? content, int? amountLeft)
    {
        var opened = WithRewardedAds(CreateEvent("refill_popup_opened"), placementName).AddParam("source", source);
        // The amount left is tied to the content: with null content and an amountLeft of 3,
        // neither key is added.
        if (content != null)
            opened.AddParam("content", content).AddParam("amount_left", amountLeft);
        opened.Send();
    }

    public void SendRefillStat(RefillUsageReason reason, RefillBundleOffer? bundle)
    {
        var refill = CreateEvent("refill").AddParam("type", reason.type).AddParam("amount", (int)reason.amount);
        // Without an offer the currency and both prices are left out altogether, so a missing
        // price is not mistaken for a price of 0.
        if (bundle != null)
            refill.AddParam("currency", bundle.Currency).AddParam("price", bundle.Price).AddParam("price_point_usd", bundle.DollarEquivalent);
        refill.Send();
    }

    /// <summary>
    /// The boards and the time until the next life are read while the event is built, so they
    /// describe the moment of closing. The offer is optional and adds its three keys as in
    /// SendRefillStat.
    /// </summary>
    public void SendOutOfLifePopupClose(string reason, string type, int amount, RefillBundleOffer? bundle = null)
    {
        var closed = CreateEvent("out_of_life_popup_close")
            .AddParam("reason", reason)
            .AddParam("game_state", GameState)
            .AddParam("board_ids", GameStatsManager.Instance.GetBoardIds())
            .AddParam("time_left", LifeSystemData.GetTimeLeftForClaimLife())
            .AddParam("amount", amount)
            .AddParam("type", type);
        if (bundle != null)
            closed.AddParam("price", bundle.Price).AddParam("currency", bundle.Currency).AddParam("price_point_usd", bundle.DollarEquivalent);
        closed.Send();
    }
}
