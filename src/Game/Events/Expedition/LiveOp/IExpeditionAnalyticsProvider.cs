using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Of what the time is taken.</summary>
public enum TimestampType { ENTER_EXPEDITION = 0, NEXT_CHAPTER = 1, NAVIGATION_PRESENTATION = 2, CHAPTER_TRANSITION = 3 }

/// <summary>Hears what the run does, for those who measure it.</summary>
public interface IExpeditionAnalyticsProvider
{
    void SaveCountdownGameTime(TimestampType id);

    void TrackExpeditionLoading(TimestampType id);

    void TrackExpeditionOpened();

    void TrackInteractionCompleted(string interactionId, IReadOnlyCollection<string> interactionsUnderTheFog);

    void TrackNavigationScroll(ScrollEventData scroll, IOrthographicCameraController camera);

    void TrackNavigationScrollLimit(ScrollLimitEventData limit);

    void TrackNavigationZoom(ZoomEventData zoom, IOrthographicCameraController camera);

    void TrackNavigationZoomLimit(ZoomLimitEventData limit);
}

public interface INonLinearExpeditionAnalyticsProvider : IExpeditionAnalyticsProvider
{
    void TrackAutoSelectedInteraction(
        string selectedInteractionId, IReadOnlyList<InteractionInfo> potentialNextSelectedInteraction, string filterName, bool isVisible,
        IReadOnlyCollection<string> interactionUnderTheFog);

    void TrackTeleportMovement(bool fromPopup, bool withinChapter, bool insideMainRoad, bool isPathClick);
}
