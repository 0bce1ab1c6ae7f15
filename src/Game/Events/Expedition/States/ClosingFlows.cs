/*
 * Ends a run, either because the player leaves, because the event is over or because of a failure.
 * The two closing flows supply TakeDown, and the shared Close runs it, catches what it throws,
 * sends ExpeditionClosedSignal in both cases and frees unused assets only after success. Within
 * TakeDown, LeaveGame has to come before ReleaseRun, so that the exit request is through before
 * the assets go and the lobby returns. AbortedStateFlow stands apart: it tells the player and asks
 * for CLOSE_GAME, which leaves the actual closing to CloseStateFlow.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.Host;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.Models.ExpeditionToggles;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>What both ways out have in common: the player always reaches the lobby, and all who wait for that are told.</summary>
public abstract class ClosingFlow(
    IExpeditionTransitionController transition, IAreaManagementService areas, IExpeditionAssetsManager assets,
    INonLinearExpeditionNetworkManager network, IExpeditionEventModel eventModel, IBalanceManager balance, IExpeditionEnvironmentService environment,
    IConfigDefaultsService configDefaults, ILogger logger) : IExpeditionStateFlow
{
    public abstract ExpeditionState State { get; }

    /// <summary>
    /// Empty, as no state follows. ExpeditionFlow.Recover would throw on such a list, because it
    /// needs a listed state to go to; a closing flow therefore deals with failure in Close.
    /// </summary>
    public ExpeditionState[] SupportedTransitionsTo => [];

    private bool IsExitWithoutBalanceCall => configDefaults.GetToggle(FeatureToggles.EXIT_EXPEDITION_WITHOUT_BALANCE_CALL, false);

    protected IExpeditionTransitionController Transition => transition;

    public void StartFlow() => Close().Forget();

    protected abstract Task TakeDown();

    protected async Task LeaveGame()
    {
        // When this throws, neither the area update nor ReleaseRun is reached, and the catch in
        // Close brings the player to the lobby.
        await network.ExitRequest();
        await areas.UpdateCurrentArea("main_area");
    }

    protected async Task ReleaseRun()
    {
        assets.Unload();
        // With the toggle off, which is the default, the lobby has to wait for a full balance
        // update.
        if (!IsExitWithoutBalanceCall)
            await balance.GetAndUpdateBalanceAsync(BalanceUpdateMode.FULL);
        environment.ReturnToLobby();

        // A flow that was cut off may have left the curtain closed.
        await transition.HideTransition();
    }

    private async Task Close()
    {
        // The catch swallows the failure, so the code after the finally block runs either way and
        // needs this flag to tell the two cases apart.
        var isTakenDown = false;
        try
        {
            await TakeDown();
            isTakenDown = true;
        }
        catch (Exception failure)
        {
            logger.Error($"[{GetType().Name}] Exception: {failure.Message}", "Expedition");
            // Repeats the end of ReleaseRun, since the failure may have come before it. If
            // HideTransition was what threw there, ReturnToLobby is called a second time.
            environment.ReturnToLobby();
            transition.HideTransition().Forget();
        }
        finally
        {
            // Sent after a failure too, or those who wait for the end of the run would wait on. It
            // comes before the unused assets are released.
            SignalBus.Get<ExpeditionClosedSignal>().Invoke();
        }

        // By now nobody holds what the run has shown.
        if (isTakenDown)
            TryUnloadUnusedResources();
    }

    private void TryUnloadUnusedResources()
    {
        // With neither switch set, the defaults false and true lead to a release. Either switch
        // alone can prevent it.
        if (!configDefaults.GetToggle(FeatureToggles.SKIP_UNLOAD_UNUSED_ASSETS_ON_TRANSITIONS, false)
            && eventModel.GetToggleFromEventOptions(EventClientOptions.UNLOAD_RESOURCES_ON_EXPEDITION_CLOSE_ACTIVE, true))
            UnusedAssets.Release().Forget();
    }
}

/// <summary>The player leaves.</summary>
public sealed class CloseStateFlow(
    IExpeditionTransitionController transition, IExpeditionRewardsCollectionManager rewardsCollection, IAreaManagementService areas,
    IExpeditionAssetsManager assets, INonLinearExpeditionNetworkManager network, IExpeditionEventModel eventModel, IBalanceManager balance,
    IExpeditionEnvironmentService environment, IConfigDefaultsService configDefaults, ILogger logger)
    : ClosingFlow(transition, areas, assets, network, eventModel, balance, environment, configDefaults, logger)
{
    public override ExpeditionState State => CLOSE_GAME;

    protected override async Task TakeDown()
    {
        Log.Info("[CloseStateFlow] 1 - Start", "Expedition");
        // Locks the map first, because the curtain takes time to close and the player could still
        // tap meanwhile.
        SignalBus.Get<ExpeditionUiLockStateSignal>().Invoke(true);
        Log.Info("[CloseStateFlow] 2 - Before ShowTransition", "Expedition");
        await Transition.ShowTransition();
        Log.Info("[CloseStateFlow] 3 - Before BeginCloseSignal", "Expedition");
        // Started before the exit request, but closing does not wait for it to finish.
        rewardsCollection.CollectPendingInteractionRewards().Forget();
        SignalBus.Get<ExpeditionBeginCloseSignal>().Invoke();
        SignalBus.Get<CloseExpeditionToolTipSignal>().Invoke();
        await LeaveGame();
        await ReleaseRun();
        Log.Info("[CloseStateFlow] 5 - Done", "Expedition");
    }
}

/// <summary>The event has ended with the player inside.</summary>
public sealed class EndEventCloseStateFlow(
    IExpeditionTransitionController transition, ISoundController sound, IExpeditionWorldMapPopupController worldMapPopup, IExpeditionInfoPopupController infoPopup,
    IExpeditionRewardsCollectionManager rewardsCollection, IAreaManagementService areas, IExpeditionAssetsManager assets,
    INonLinearExpeditionNetworkManager network, IExpeditionEventModel eventModel, IBalanceManager balance, IExpeditionEnvironmentService environment,
    IConfigDefaultsService configDefaults, ILogger logger)
    : ClosingFlow(transition, areas, assets, network, eventModel, balance, environment, configDefaults, logger)
{
    public override ExpeditionState State => END_EVENT_CLOSE_GAME;

    /// <summary>
    /// Draws no curtain, unlike CloseStateFlow; the HideTransition in ReleaseRun still runs, for a
    /// curtain left by another flow.
    /// </summary>
    protected override async Task TakeDown()
    {
        SignalBus.Get<ExpeditionUiLockStateSignal>().Invoke(true);
        rewardsCollection.CollectPendingInteractionRewards().Forget();
        SignalBus.Get<ExpeditionBeginCloseSignal>().Invoke();
        // The event can end at a moment when the player has a popup open, so both are aborted
        // without asking whether they are shown.
        worldMapPopup.AbortPopup();
        infoPopup.AbortPopup();
        await LeaveGame();
        sound.PlayGameMusic();
        await ReleaseRun();
    }
}

/// <summary>Something went wrong for good: says so and closes the run.</summary>
public sealed class AbortedStateFlow(
    ITasksSequenceRunner sequences, IMinigameErrorPopupHandler errorPopup, IExpeditionViewController view, IExpeditionDataProvider data,
    ExpeditionStateModel stateModel, IExpeditionLogger logger) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => ABORTED;

    /// <summary>
    /// Recover tries ABORTED, then IDLE, then this list. The first two are not in it, so a failure
    /// in Work also leads to CLOSE_GAME.
    /// </summary>
    public override ExpeditionState[] SupportedTransitionsTo => [CLOSE_GAME];

    // When even this fails, the run is closed all the same.
    protected override Task Work(StateVisit visit)
    {
        sequences.Clear();
        LockMap(true);
        errorPopup.SomethingWentWrongPopup(null, GetType().FullName!);
        view.OnAbortCalled();
        StateModel.ChangeState(CLOSE_GAME);
        // The metric has the same name whichever state led to the abort, so it also counts
        // failures that came long after loading.
        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("failed_to_load_expedition", data.CurrentChapterId));
        return Task.CompletedTask;
    }
}
