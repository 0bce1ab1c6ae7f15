/*
 * Sends the weekly pass events through the VLMAnalytics front, for a week that the caller hands
 * in. Each public method picks an event name, and Create joins it with a new QiroPassStatReporter
 * that writes the week's figures into the stats. The reporter reads the premium state when it is
 * built, but the progress only when AddStat runs.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Sends what happens around the weekly pass, with the progress of the week.</summary>
public sealed class QiroPassStatSender(VLMAnalytics front, PremiumPassRepository premium)
{
    /// <summary>
    /// These seven names are also sent by LiveEventAnalyticsService, with differently spelled
    /// parameter keys, so a renaming here does not reach the events there.
    /// </summary>
    private const string End = "OnQiroPassEnd";
    private const string PurchaseScreenOpened = "OnQiroPassPurchaseScreenOpened";
    private const string DoublePurchaseScreenOpened = "OnQiroPassDoublePurchaseScreenOpened";
    private const string UpgradeScreenOpened = "OnPremiumPassUpgradeScreenOpened";
    private const string PremiumPurchaseScreenOpened = "OnPremiumPassPurchaseScreenOpened";
    private const string LobbyIconClick = "OnQiroPassLobbyIconClick";
    private const string MainPopUpOpened = "OnQiroPassMainPopUpOpened";

    public void SendQiroPassEndStat(QiroPassWeeklyUserHistory week) => Create(End, week).Send();

    public void SendQiroPassPurchasePopUpOpenedStat(QiroPassWeeklyUserHistory week, QiroPassPurchasePopUpOpenReason reason) =>
        SendOffer(PurchaseScreenOpened, week, reason);

    public void SendQiroPassDoublePurchasePopUpOpenedStat(QiroPassWeeklyUserHistory week, QiroPassPurchasePopUpOpenReason reason) =>
        SendOffer(DoublePurchaseScreenOpened, week, reason);

    public void SendPremiumPassUpgradePopUpOpenedStat(QiroPassWeeklyUserHistory week, QiroPassPurchasePopUpOpenReason reason) =>
        SendOffer(UpgradeScreenOpened, week, reason);

    public void SendPremiumPassPurchasePopUpOpenedStat(QiroPassWeeklyUserHistory week, QiroPassPurchasePopUpOpenReason reason) =>
        SendOffer(PremiumPurchaseScreenOpened, week, reason);

    public void SendQiroPassLobbyButtonClickedStat(QiroPassWeeklyUserHistory week) => Create(LobbyIconClick, week).Send();

    public void SendQiroPassMainPopUpOpenedStat(QiroPassWeeklyUserHistory week) => Create(MainPopUpOpened, week).Send();

    /// <summary>
    /// Adds the reason beside the reporter's figures, under openReason; LiveEventAnalyticsService
    /// writes open_reason.
    /// </summary>
    private void SendOffer(string name, QiroPassWeeklyUserHistory week, QiroPassPurchasePopUpOpenReason reason) =>
        Create(name, week).AddExtraStat("openReason", reason).Send();

    /// <summary>
    /// A new reporter for each event keeps the premium state from being carried over from an
    /// earlier one.
    /// </summary>
    private StatSender Create(string name, QiroPassWeeklyUserHistory week) => new(name, new QiroPassStatReporter(week, premium), front);
}

/// <summary>How the week stands, for the stats of the weekly pass.</summary>
public sealed class QiroPassStatReporter(QiroPassWeeklyUserHistory qiroPassWeeklyUserHistory, PremiumPassRepository premium) : IStatReporter
{
    private readonly bool _isPremiumPassEnable = premium.IsPremiumPassEnable();
    /// <summary>
    /// The purchase is asked for only while the feature is on; otherwise this is false.
    /// </summary>
    private readonly bool _isPremiumPassPurchased = premium.IsPremiumPassEnable() && premium.IsPremiumPassPurchased();

    public void AddStat(Dictionary<string, object?> dictionary)
    {
        // In the bank, stepIndex counts bank steps rather than path steps, so it can only be read
        // together with stepType. Setting by key replaces a value that is already there.
        var step = qiroPassWeeklyUserHistory.GetQiroPassStepProgressInfo();
        dictionary["totalCollectCupCount"] = qiroPassWeeklyUserHistory.GetTotalCollectedCupCount();
        dictionary["stepIndex"] = step.stepIndex;
        dictionary["stepType"] = step.mainStepProgressType;
        dictionary["isPurchased"] = qiroPassWeeklyUserHistory.isPurchased;
        dictionary["isPremiumPassFeatureEnable"] = _isPremiumPassEnable;
        // With the feature off the key is left out, which keeps "not offered" apart from "not
        // bought".
        if (_isPremiumPassEnable)
            dictionary["isPremiumPassPurchased"] = _isPremiumPassPurchased;
    }
}
