/*
 * Fulfils INonLinearExpeditionAnalyticsProvider with empty bodies and null answers, so that code
 * such as the interaction selection can report without first asking whether anyone listens. It
 * holds no state, so the calls may come in whatever order and number. Callers still work out the
 * arguments they pass, and have to cope with null from the two getters.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>Writes nothing down: this game's reports follow the signals, in <see cref="ExpeditionAnalyticsService"/>.</summary>
public sealed class NonLinearExpeditionAnalyticsProvider : INonLinearExpeditionAnalyticsProvider
{
    public void SaveCountdownGameTime(TimestampType id) { }

    public void StartInterceptingPromotionEvents() { }

    /// <summary>
    /// Nothing is intercepted, so a stop without a start, or a second stop, changes nothing.
    /// </summary>
    public void StopInterceptingPromotionEvents() { }

    public void TrackBackButton(string action) { }

    public void TrackBadgeClicked(string name) { }

    public void TrackBadgeOut(string name) { }

    public void TrackInfoTooltipClosed(string action) { }

    public void TrackInfoTooltipOpened(string action) { }

    public void TrackExpeditionLoading(TimestampType id) { }

    public void TrackExpeditionOpened() { }

    public void TrackNavigationScroll(ScrollEventData scroll, IOrthographicCameraController camera) { }

    public void TrackNavigationScrollLimit(ScrollLimitEventData limit) { }

    public void TrackNavigationZoom(ZoomEventData zoom, IOrthographicCameraController camera) { }

    /// <summary>
    /// The record is mutable: UpdateLimitData overwrites it in place. A body here would have to
    /// read what it needs before returning.
    /// </summary>
    public void TrackNavigationZoomLimit(ZoomLimitEventData limit) { }

    public void TrackInteractionCompleted(string interactionId, IReadOnlyCollection<string> interactionsUnderTheFog) { }

    public void TrackAnimationShown(string animationType) { }

    public void TrackWorldMapPopupOpened(string action, IReadOnlyList<GenericRewardsData> stagesRewards, GenericRewardsData? grandPrize) { }

    public void TrackWorldMapPopupClosed(string action, IReadOnlyList<GenericRewardsData> stagesRewards, GenericRewardsData? grandPrize) { }

    public void TrackEventCompletedPopupOpened(string action) { }

    public void TrackEventCompletedPopupClosed(string action) { }

    /// <summary>
    /// Null whatever the interaction and however its tooltip was opened, so a caller has to manage
    /// without tooltip data.
    /// </summary>
    public TooltipAnalyticsData? GetInteractionTooltipAnalyticsData(
        string interactionId, bool isAutoOpened, IReadOnlyCollection<string> interactionsUnderTheFog) => null;

    public void TrackNavigationHelperPresented(RouteToInteraction routeToInteraction, string source, bool withDots) { }

    /// <summary>
    /// The bag type makes no difference to the answer, which is null.
    /// </summary>
    public IGenericBagDefaultAnalyticsParameters? GetGenericBagDefaultAnalyticsParameters(string bagType) => null;

    public void TrackFogRemoved(string fogName, string interactionId, string source) { }

    public void TrackExpeditionFtuePresented(string ftueStepName) { }

    public void TrackExpeditionFtueClosed(string ftueStepName) { }

    public void TrackTeleportMovement(bool fromPopup, bool withinChapter, bool insideMainRoad, bool isPathClick) { }

    public void TrackEventStageCompletedPopupOpened(string popupName) { }

    public void TrackEventStageCompletedPopupClosed(string action, string popupName) { }

    public void TrackOutOfReachMessageDisplayed() { }

    /// <summary>
    /// The selection manager passes the whole list that the deciding search found, with that
    /// search's filter name. The selected id is the first of that list after sorting, and isVisible
    /// is already true if the camera flew there.
    /// </summary>
    public void TrackAutoSelectedInteraction(
        string selectedInteractionId, IReadOnlyList<InteractionInfo> potentialNextSelectedInteraction, string filterName, bool isVisible,
        IReadOnlyCollection<string> interactionUnderTheFog)
    {
    }

    public void TrackActivityInteractionTooltipClicked(string currencyName, string interactionId) { }
}
