/*
 * Turns presses on the navigation controls into a target on the map, and decides when a pointer to
 * the flag button is played. The progress bar and the flag button both end in
 * StageProgressNavigation, which chooses between the completed state, the teleport gate and the
 * interactions of the stage. The pointer's controller works on its own: it is handed two sets of
 * progress data and compares them with limits that HolderWasUpdated reads from the event options.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Adds the buttons that lead to what the stage still needs.</summary>
public sealed class NonLinearButtonsController(
    ExpeditionStateModel expeditionStateModel, INonLinearOutOfCurrencyController outOfCurrencyController, IExpeditionAnalyticsProvider analyticsProvider,
    IExpeditionOfflineService offlineService, IExpeditionNavigationModel navigationModel, INonLinearExpeditionInfoModel infoModel,
    IExpeditionInteractionLookup interactionLookup, INonLinearExpeditionCheatsManager cheatsManager, IExpeditionInfoPopupController infoPopupController)
    : ButtonsController(expeditionStateModel, outOfCurrencyController, analyticsProvider, offlineService)
{
    private const string TeleportGateAsset = "teleport_gate";

    protected override void SetAllButtonsListeners(ExpeditionUiHolder holder)
    {
        base.SetAllButtonsListeners(holder);
        Buttons.InitButton(holder.FlagLocatorButton, OnFlagLocatorButtonPressed);
        Buttons.InitButton(holder.InfoButton, () => infoPopupController.Show().Forget("Expedition"));
    }

    protected override void OnFlyBackButtonPressed()
    {
        StateModel.ChangeState(ExpeditionState.FLY_BACK);
        SignalBus.Get<ExpeditionRecenterButtonClickedSignal>().Invoke();
        AnalyticsProvider.TrackBadgeClicked("marker_focus");
    }

    protected override void OnProgressMapButtonPressed()
    {
        // An active cheat panel changes only where the press leads. The click is tracked and
        // signalled in the same way in both cases.
        if (cheatsManager.IsCheatPanelActivated)
            cheatsManager.NavigateToNextAvailableInteraction();
        else
            StageProgressNavigation(ExpeditionNavigationSources.MAGNIFYING_GLASS_BAR);
        AnalyticsProvider.TrackBadgeClicked(ExpeditionNavigationSources.MAGNIFYING_GLASS_BAR);
        SignalBus.Get<ExpeditionNavigationBarClickedSignal>().Invoke();
    }

    private void OnFlagLocatorButtonPressed()
    {
        StageProgressNavigation(ExpeditionNavigationSources.MAGNIFYING_GLASS_BUTTON);
        AnalyticsProvider.TrackBadgeClicked(ExpeditionNavigationSources.MAGNIFYING_GLASS_BUTTON);
        SignalBus.Get<ExpeditionNavigationButtonClickedSignal>().Invoke();
    }

    private void StageProgressNavigation(string source)
    {
        // With all progress complete there is nothing left to look for, so this returns before the
        // lookups and the navigation call.
        if (infoModel.IsFullProgressComplete)
        {
            StateModel.ChangeState(ExpeditionState.COMPLETED);
            return;
        }

        // The gate is the target once the chapter is complete, or sooner if the gate itself counts
        // as passed; its id is known, so no search is made. A complete chapter without gate info
        // searches by asset name, and an incomplete one by stage points.
        if (infoModel.ChapterTeleportGateInteractionInfo is { } gate
            && (infoModel.IsChapterProgressCompleted || infoModel.IsPassedInteraction(gate.IdInfo.InteractionId)))
            navigationModel.UpdateLookupResult(source, [gate.IdInfo.InteractionId]);
        else if (infoModel.IsChapterProgressCompleted)
            interactionLookup.TryLookupInteractionsByFilter(source, InteractionLookupFilterType.ASSET_NAME, TeleportGateAsset);
        else
            interactionLookup.TryLookupInteractionsByFilter(source, InteractionLookupFilterType.STAGE_POINTS, null);
        // It is given no target here, so it has to come after the branch that looked one up.
        StateModel.NavigateToInteraction();
    }
}

/// <summary>Points to the flag button once, early in the event.</summary>
public sealed class NonLinearButtonsFtueController(IExpeditionAnalyticsProvider analyticsProvider, IExpeditionEventModel eventModel)
    : ExpeditionUiController, INonLinearButtonsFtueController
{
    private const string FtueName = "ftue_flag_button";

    /// <summary>
    /// At -1 this limit and the next one shut out points and indexes from 0 upwards, so the pointer
    /// isn't shown.
    /// </summary>
    private int _maxMissionPoints = -1;
    private int _maxInteractionIndex = -1;
    private ProgressBarData? _lastReceivedProgressBarData;

    public void TryToShowFlagLocatorFtue(ProgressBarData? prevProgressBarData, ProgressBarData? currentProgressBarData)
    {
        // Both sets of data must be there, and data equal to the last accepted set is dropped, so
        // a repeated call doesn't play the pointer again.
        if (prevProgressBarData is not { } previous || currentProgressBarData is not { } current || current.Equals(_lastReceivedProgressBarData))
            return;
        _lastReceivedProgressBarData = current;
        // In mission 0 low points are enough, even if the mission hasn't changed; otherwise the
        // index must have moved. With a limit of 2 for the index, a step from mission 1 to 2
        // passes and one from 2 to 3 doesn't.
        if ((current.MissionIndex == 0 && _maxMissionPoints >= current.MissionPoints)
            || (current.MissionIndex != previous.MissionIndex && _maxInteractionIndex >= current.MissionIndex))
            ShowFlagLocatorFtue().Forget("Expedition");
    }

    protected override void HolderWasUpdated()
    {
        _maxMissionPoints = eventModel.GetIntFromEventOptions(ExpeditionToggles.EventClientOptions.FTUE_FLAG_BUTTON_MAX_MISSION_POINTS, _maxMissionPoints);
        _maxInteractionIndex = eventModel.GetIntFromEventOptions(ExpeditionToggles.EventClientOptions.FTUE_FLAG_BUTTON_MAX_MISSION_INDEX, _maxInteractionIndex);
    }

    private async Task ShowFlagLocatorFtue()
    {
        // Without a scenario neither report is sent. The closing one waits until the scenario's
        // commands have ended.
        if (UiHolder?.FlagLocatorButtonFtueScenario is not { } scenario)
            return;
        analyticsProvider.TrackExpeditionFtuePresented(FtueName);
        await scenario.ExecuteCommands();
        analyticsProvider.TrackExpeditionFtueClosed(FtueName);
    }
}
