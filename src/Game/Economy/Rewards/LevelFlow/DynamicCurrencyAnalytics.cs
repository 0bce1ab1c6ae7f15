/*
 * Passes each DynamicCurrencySpentSignal on to the analytics service as a soft currency stat.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;

namespace Oravine.Game.Economy.Rewards.LevelFlow;

/// <summary>Reports what is spent of the events' currencies.</summary>
public sealed class DynamicCurrencyAnalytics(IAppCycleAnalyticsService analytics) : IListener
{
    /// <summary>
    /// The parameters are copied into a new dictionary, so entries added to it later leave the
    /// signal's own collection unchanged.
    /// </summary>
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<DynamicCurrencySpentSignal>(), spent => analytics.SendSoftCurrencyStat(
        InventorySpendType.DynamicCurrency, InventorySpendSource.Inventory, InventorySpendReason.DynamicCurrency, spent.Amount, 0,
        new Dictionary<string, object?>(spent.AdditionalParams)));
}
