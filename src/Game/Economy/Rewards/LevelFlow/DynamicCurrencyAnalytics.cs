using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData.Currencies;

namespace Oravine.Game.Economy.Rewards.LevelFlow;

/// <summary>Reports what is spent of the events' currencies.</summary>
public sealed class DynamicCurrencyAnalytics(IAppCycleAnalyticsService analytics) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<DynamicCurrencySpentSignal>(), spent => analytics.SendSoftCurrencyStat(
            InventorySpendType.DynamicCurrency, InventorySpendSource.Inventory, InventorySpendReason.DynamicCurrency, spent.Amount, 0,
            new Dictionary<string, object?>(spent.AdditionalParams)));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }
}
