/*
 * Gives the player control of the map and, on request, leads to something that was looked up. The
 * idle flow may select the next interaction first, waits for running sequences and only then lifts
 * the locks. The navigation flow shows a route, selects its first available step and hands back to
 * IDLE, which leaves that selection alone unless sequences are running.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>Selects what comes next for the player, and gives the map free.</summary>
public abstract class IdleStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionEventModel eventModel, IDynamicBadgeController badges,
    ITasksSequenceRunner sequences, IInteractionSelectionManager selection, IExpeditionFtueController ftue, IExpeditionConfigService config,
    IExpeditionActionManagerRunner actionRules) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => IDLE;

    public override ExpeditionState[] SupportedTransitionsTo =>
        [INTERACTION, CLOSE_GAME, END_EVENT_CLOSE_GAME, FLY_BACK, WORLD_MAP, ENTERED_CHILD_FEATURE, PAUSED];

    private bool AutoShowNotEnoughCurrencyPromotion => config.ShowOutOfEcPopupForNextInteraction;

    protected override async Task Work(StateVisit visit)
    {
        // Closing is the business of the event now.
        if (eventModel.IsEventEnded)
            return;

        var previous = StateModel.PreviousState;
        badges.ShowBadges();
        if (sequences.IsRunning)
        {
            // Selects without support for missing currency while sequences run, whatever the
            // config says, and keeps the input locked until they have all ended.
            await visit.Until(selection.AutoSelectNextInteraction(supportOutOfCurrency: false));
            await visit.Until(sequences.WaitForAll());
        }
        else if (previous != NAVIGATE_TO_INTERACTION && ftue.AutoOpenToolTipAllowed)
        {
            // Left out after NAVIGATE_TO_INTERACTION, since that flow has just selected the first
            // step of the route and an automatic choice could replace it.
            await visit.Until(selection.AutoSelectNextInteraction(AutoShowNotEnoughCurrencyPromotion));
        }

        FreeInput();
        // The rules look at completed interactions, so they are evaluated only after one. Nothing
        // waits for them, and the input is already free.
        if (previous == INTERACTION)
            actionRules.TryToEvaluateRulesFromLastCompletedInteractionsAsync().Forget();
    }

    /// <summary>
    /// The inherited version would not do here: IDLE supports neither ABORTED nor IDLE, so it would
    /// pick the first listed state, INTERACTION. Freeing the input lets the player go on in the
    /// same state.
    /// </summary>
    protected override void Recover() => FreeInput();

    private static void FreeInput()
    {
        // Lifts the game lock too, though this flow sets neither, because earlier flows may have
        // left them on.
        LockMap(false);
        LockGame(false);
        SignalBus.Get<ExpeditionHudStateChangedSignal>().Invoke(true);
    }
}

public sealed class NonLinearIdleStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionEventModel eventModel, IDynamicBadgeController badges,
    ITasksSequenceRunner sequences, IInteractionSelectionManager selection, IExpeditionFtueController ftue, IExpeditionConfigService config,
    IExpeditionActionManagerRunner actionRules)
    : IdleStateFlow(stateModel, logger, eventModel, badges, sequences, selection, ftue, config, actionRules)
{
    public override ExpeditionState[] SupportedTransitionsTo => [.. base.SupportedTransitionsTo, NAVIGATE_TO_INTERACTION, COMPLETED, TELEPORT_GATE];
}

/// <summary>Shows the way to what the player looked for, and selects its first step.</summary>
public sealed class NonLinearInteractionNavigationStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionNavigationModel navigation, IExpeditionInteractionRouteLookup routes,
    IExpeditionNavigationPathController path, IInteractionSelectionManager selection, INonLinearChapterInputController camera)
    : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => NAVIGATE_TO_INTERACTION;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, PAUSED, END_EVENT_CLOSE_GAME];

    protected override async Task Work(StateVisit visit)
    {
        if (!navigation.AnyLastMatchedInteractions)
        {
            StateModel.ChangeState(IDLE);
            return;
        }

        // Without a route nothing is shown or selected, but the camera lock, the reset and the
        // return to IDLE below still happen.
        if (routes.GetBestRouteToInteraction(navigation.LastMatchedInteractions) is { } route)
        {
            LockMap(true);
            await visit.Until(path.ShowNavigationAcrossPoints(route, navigation.LastLookupSource));
            selection.SelectInteraction(route.FirstAvailableInteractionId);
        }

        camera.SetCameraFollowingLock(true);
        // Must follow the route display, which reads the matches and their source, and precede
        // IDLE, so that old matches don't start another navigation.
        navigation.ResetLastLookupData();
        StateModel.ChangeState(IDLE);
    }
}
