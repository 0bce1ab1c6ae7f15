using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>The first steps of each way into another chapter: something covers the map, and the loading begins behind it.</summary>
public sealed class ChapterCover(
    IExpeditionTransitionPopupController transitionPopup, ILoadingProgressController loadingProgress, INonLinearChapterInputController camera,
    IExpeditionAnalyticsProvider analytics)
{
    private const int ProgressBarSteps = 4;

    /// <summary>Returns what has failed.</summary>
    /// <param name="showPopup">Shows what stays until the chapter stands.</param>
    public async Task<string?> Lower(TimestampType way, Func<Task<bool>> showPopup, StateVisit visit)
    {
        analytics.SaveCountdownGameTime(way);
        loadingProgress.InitLoadingProgress(ProgressBarSteps);
        if (!await visit.Until(transitionPopup.LoadAndShowPopup()))
            return "Expedition Transition Popup";

        camera.ResetLCameraLocation();
        if (!await visit.Until(showPopup()))
            return "Chapter Completed expedition popup";

        await visit.Until(transitionPopup.CloseAsync(unloadBundleAfterClose: false));
        loadingProgress.NextProgressBarStep();
        return null;
    }
}
