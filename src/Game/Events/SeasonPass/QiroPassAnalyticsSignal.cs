using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Rewards;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>What a player can see or press of the pass.</summary>
public enum QiroPassAnalyticsType
{
    Activated,
    StartPopupOpened, StartPopupClosed, StartPopupClicked,
    BadgeAppeared, BadgeClicked,
    InfoPopupOpened, InfoPopupClicked, InfoPopupClosed, TooltipOpened, InfoPopupAppeared,
    MainPopupOpened, MainPopupClosed, MainPopupClicked,
    OfferPopupOpened, OfferPopupClicked, OfferPopupClosed,
    PerksPopupOpened, PerksPopupClicked, PerksPopupClosed,
    EndPopupClosed, EndPopupClicked, EndPopupOpened,
    VaultPopupOpened, VaultPopupClosed, VaultPopupClicked,
    EndEventRewardsPopupOpened, EndEventRewardsPopupClosed, EndEventRewardsPopupClicked,
    FTUEPopupOpened, FTUEPopupClosed, FTUEPopupClicked,
}

/// <summary>One thing that a player saw or pressed of the pass.</summary>
/// <param name="RenderedSku">The product that was shown, where one was.</param>
public record QiroPassAnalyticsTypeData(
    string EventId, QiroPassAnalyticsType Type, string Source = "", string PageName = "", string ClickSource = "", string? RenderedSku = null);

/// <summary>A press on a reward. What was pressed is told as the page.</summary>
public sealed record QiroPassRewardAnalyticsData : QiroPassAnalyticsTypeData
{
    public QiroPassRewardAnalyticsData(
        string eventId, QiroPassAnalyticsType type, QiroPassRewardType rewardType, int missionIndex, bool autoClaimed, string source, string clickSource)
        : base(eventId, type, source, PageName: clickSource) =>
        (RewardType, MissionIndex, AutoClaimed) = (rewardType, missionIndex, autoClaimed);

    public QiroPassRewardType RewardType { get; }

    public int MissionIndex { get; }

    public bool AutoClaimed { get; }
}

/// <summary>Asks the pass for a report.</summary>
public sealed class QiroPassAnalyticsSignal : Signal<QiroPassAnalyticsTypeData>;
