/*
 * Reports one gain as an "earned" stat, filled in by InventoryReporter, and then as an analytics
 * event. Execute takes its services from the root container at each call, so that container must
 * be able to resolve both by then.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Reports a gain, as a stat and as an event.</summary>
public sealed class InventoryUpdateCommand
{
    /// <summary>
    /// The product id goes to the event alone, and null is passed on as it is; the stat knows only
    /// the request.
    /// </summary>
    public void Execute(InventoryUpdateRequest request, string? productID = null)
    {
        var services = QiroApplication.RootContainer;
        new StatSender("earned", new InventoryReporter(request), services.Resolve<VLMAnalytics>()).Send();
        services.Resolve<IAppCycleAnalyticsService>().SendEarnedStat(request, productID);
    }
}

/// <summary>Describes a gain, and the player who made it, to the "earned" stat.</summary>
public sealed class InventoryReporter(InventoryUpdateRequest request) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary)
    {
        PlayerData.AddLevelEventStat(dictionary);
        LifeSystemData.Instance.AddStat(dictionary);
        PlayerData.AddProgressStat(dictionary);
        // These are assigned after the player's figures, so they replace entries of the same name
        // instead of failing on a duplicate.
        dictionary["status"] = 1;
        dictionary["type"] = request.GiftTypeString;
        dictionary["amount"] = request.Amount;
        dictionary["reason"] = request.Payload.Reason.GetEnumMemberValue();
        dictionary.Merge(request.Payload.ExtraInfo);
    }
}
