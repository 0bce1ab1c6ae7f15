/*
 * Takes a purchase through three steps: the game stats are added to its event data, the event goes
 * to the Firebase handler, and a purchase in the first week may send one more event. The first
 * step must stay ahead of the second, because both work on the same event object. The record and
 * the clock used for the week come from the class's other part.
 */
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Foundation;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.Front;

// Purchases, and revenue of any kind.
public sealed partial class VLMAnalytics
{
    private const string FirstWeekPurchaserKey = "VLM.First7DaysIAPPurchaser";
    /// <summary>
    /// 604,800,000 milliseconds.
    /// </summary>
    private const long WeekInMilliseconds = 7 * TimeSpan.MillisecondsPerDay;

    public void LogInAppPurchase(InAppPurchaseEvent inAppPurchaseEvent)
    {
        LogInAppPurchaseWithAnalyticsServer(inAppPurchaseEvent);
        LogFirebaseInAppPurchaseEvents(inAppPurchaseEvent);
        TryLogFirstPurchaseWithin7Days();
    }

    /// <param name="revenue">US dollars after taxes and fees.</param>
    public void LogRealtimeRevenue(double revenue) => _firebase.LogRealtimeRevenue(revenue);

    public void LogRealtimeRevenueGross(double revenue) => _firebase.LogRealtimeRevenueGross(revenue);

    private static void LogInAppPurchaseWithAnalyticsServer(InAppPurchaseEvent purchase)
    {
        // Stats are gathered apart from the purchase, so that a key the purchase already holds
        // keeps its value; the stat is then dropped with a line in the log.
        var stats = new Dictionary<string, object?>();
        GameStatsManager.Instance.AddStat(stats);
        Player.AddProgressStat(stats);
        GameStatsManager.Instance.AddLeagueBlockStat(stats);
        foreach (var parameter in stats.Select(ToParameter).OfType<EventParameter>())
        {
            if (purchase.EventData.ContainsKey(parameter.Key))
                CoreLogger.Log("Parameter couldn't Added");
            else
                purchase.AppendData(parameter);
        }
    }

    /// <summary>
    /// The value's runtime type decides. A bool, an enum or a null gives null, which the caller's
    /// OfType filters out, so such stats do not reach the purchase.
    /// </summary>
    private static EventParameter? ToParameter(KeyValuePair<string, object?> stat) => stat.Value switch
    {
        double value => new(stat.Key, value),
        float value => new(stat.Key, value),
        int value => new(stat.Key, value),
        long value => new(stat.Key, value),
        string value => new(stat.Key, value),
        _ => null,
    };

    private void LogFirebaseInAppPurchaseEvents(InAppPurchaseEvent purchase)
    {
        _firebase.LogFirstPurchaseEvent(purchase);
        _firebase.LogInAppPurchase(purchase);
    }

    private void TryLogFirstPurchaseWithin7Days()
    {
        // Exactly seven days is already too late. The mark is set before the event is sent, so
        // later purchases return here.
        if (PlayerPrefsUtil.GetInt(FirstWeekPurchaserKey) == 1 || Now - UserData.FirstTouchTimestamp >= WeekInMilliseconds)
            return;
        PlayerPrefsUtil.SetInt(FirstWeekPurchaserKey, 1);
        LogGenericEvent("first_purchaser_7d");
    }
}
