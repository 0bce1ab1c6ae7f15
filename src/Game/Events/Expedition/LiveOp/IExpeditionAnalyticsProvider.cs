using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Of what the time is taken.</summary>
public enum TimestampType { ENTER_EXPEDITION = 0, NEXT_CHAPTER = 1, NAVIGATION_PRESENTATION = 2, CHAPTER_TRANSITION = 3 }

/// <summary>What the reports on a bag of rewards say.</summary>
public interface IGenericBagDefaultAnalyticsParameters;

/// <summary>Hears what the run does, for those who measure it.</summary>
public interface IExpeditionAnalyticsProvider
{
    void SaveCountdownGameTime(TimestampType id);

    void StartInterceptingPromotionEvents();

    void StopInterceptingPromotionEvents();

    void TrackBackButton(string action);

    void TrackBadgeClicked(string name);

    void TrackBadgeOut(string name);

    void TrackInfoTooltipClosed(string action);

    void TrackInfoTooltipOpened(string action);

    void TrackExpeditionLoading(TimestampType id);

    void TrackExpeditionOpened();

    void TrackNavigationScroll(ScrollEventData scroll, IOrthographicCameraController camera);

    void TrackNavigationScrollLimit(ScrollLimitEventData limit);

    void TrackNavigationZoom(ZoomEventData zoom, IOrthographicCameraController camera);

    void TrackNavigationZoomLimit(ZoomLimitEventData limit);

    void TrackInteractionCompleted(string interactionId, IReadOnlyCollection<string> interactionsUnderTheFog);

    void TrackAnimationShown(string animationType);

    void TrackWorldMapPopupOpened(string action, IReadOnlyList<GenericRewardsData> stagesRewards, GenericRewardsData? grandPrize);

    void TrackWorldMapPopupClosed(string action, IReadOnlyList<GenericRewardsData> stagesRewards, GenericRewardsData? grandPrize);

    void TrackEventCompletedPopupOpened(string action);

    void TrackEventCompletedPopupClosed(string action);

    TooltipAnalyticsData? GetInteractionTooltipAnalyticsData(string interactionId, bool isAutoOpened, IReadOnlyCollection<string> interactionsUnderTheFog);

    void TrackNavigationHelperPresented(RouteToInteraction routeToInteraction, string source, bool withDots);

    IGenericBagDefaultAnalyticsParameters? GetGenericBagDefaultAnalyticsParameters(string bagType);

    void TrackFogRemoved(string fogName, string interactionId, string source);

    void TrackExpeditionFtuePresented(string ftueStepName);

    void TrackExpeditionFtueClosed(string ftueStepName);
}

public interface INonLinearExpeditionAnalyticsProvider : IExpeditionAnalyticsProvider
{
    void TrackTeleportMovement(bool fromPopup, bool withinChapter, bool insideMainRoad, bool isPathClick);

    void TrackEventStageCompletedPopupOpened(string popupName);

    /// <param name="action">"auto" or "tap".</param>
    void TrackEventStageCompletedPopupClosed(string action, string popupName);

    void TrackOutOfReachMessageDisplayed();

    void TrackAutoSelectedInteraction(
        string selectedInteractionId, IReadOnlyList<InteractionInfo> potentialNextSelectedInteraction, string filterName, bool isVisible,
        IReadOnlyCollection<string> interactionUnderTheFog);

    void TrackActivityInteractionTooltipClicked(string currencyName, string interactionId);
}
