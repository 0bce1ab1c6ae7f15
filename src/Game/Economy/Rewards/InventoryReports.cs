/*
 * Listens for GiftEarnedSignal and reports each gain twice, as an "earned" stat and as an
 * analytics event. Both are made from one InventoryUpdateRequest, so they describe the same gain.
 * The subscription begins in InitializeAsync and is cleared in DeinitializeAsync; a gain signalled
 * outside that span is not reported.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Reports every gain, as a stat and as an event.</summary>
public sealed class InventoryReports(IAppCycleAnalyticsService analytics, VLMAnalytics front, IPriceService prices) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<GiftEarnedSignal>(), OnEarned);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnEarned(GiftEarnedPayload earned)
    {
        var request = InventoryUpdateRequest.Create(earned.Gift, earned.Payload, prices);
        new StatSender("earned", new InventoryReporter(request), front).Send();
        analytics.SendEarnedStat(request, earned.ProductId);
    }

    private sealed class InventoryReporter(InventoryUpdateRequest request) : IStatReporter
    {
        /// <summary>
        /// The order decides between entries of the same name: the player's figures go in first,
        /// then the gain's own, then ExtraInfo, and the later one replaces the earlier. An extra
        /// entry called "reason" would thus displace the reason set here.
        /// </summary>
        public void AddStat(Dictionary<string, object?> dictionary)
        {
            Player.AddLevelEventStat(dictionary);
            LifeSystemData.Instance.AddStat(dictionary);
            Player.AddProgressStat(dictionary);
            dictionary["status"] = 1;
            dictionary["type"] = request.GiftTypeString;
            dictionary["amount"] = request.Amount;
            dictionary["reason"] = request.Payload.Reason.GetEnumMemberValue();
            foreach (var (name, value) in request.Payload.ExtraInfo)
                dictionary[name] = value;
        }
    }
}

/// <summary>
/// Registers the service under IService, the interface that offers InitializeAsync, without which
/// no gain is heard.
/// </summary>
[RootInstaller]
public sealed class InventoryReportsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<InventoryReports>().AsInterfaces();
}
