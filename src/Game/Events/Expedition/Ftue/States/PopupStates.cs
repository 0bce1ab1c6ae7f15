using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Ftue.States;

/// <summary>A step that explains something with a pop-up.</summary>
/// <param name="popup">The pop-up's name among the event's assets.</param>
/// <param name="reportName">With which the reports on the step begin.</param>
public abstract class ExpeditionFtuePopupState(ILogger logger, string popup, string reportName, FtueStep nextStep = FtueStep.Idle) : ExpeditionFtueBaseState(logger)
{
    public override async Task ExecuteAsync(IFtueContext context)
    {
        if (await TryShowStepPopup(context, popup) is not { } view)
            return;
        LeaveOnceClosed(view).Forget();
        await OnShown();
        ReportStepCompleted(context, $"{reportName}_impression");
        if (!await UntilDone())
            return;
        await OnDone();
        ReportStepCompleted(context, $"{reportName}_clicked");
        CompleteState(context, nextStep);
    }

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.Idle];

    protected virtual Task OnShown() => Task.CompletedTask;

    protected virtual Task OnDone() => Task.CompletedTask;

    /// <summary>A lesson that was taken away unread comes again at its next occasion.</summary>
    private async Task LeaveOnceClosed(IPopupView view)
    {
        var done = Done;
        await view.WhenClosed();
        // Whoever has read it has told so by the next frame.
        await Wait.NextFrame();
        if (done.TrySetCanceled())
            InvokeStepCompleted(FtueStep.Idle);
    }
}

public sealed class ExpeditionFtueCollectEnergyState(ILogger logger) : ExpeditionFtuePopupState(logger, "ftue_step_2", "collect_ec")
{
    public override FtueStep Step => FtueStep.CollectEnergy;
}

public sealed class ExpeditionFtueFirstObsInteractionState(ILogger logger) : ExpeditionFtuePopupState(logger, "ftue_step_3", "obstacle")
{
    public override FtueStep Step => FtueStep.FirstObstacleInteraction;
}

public sealed class ExpeditionFtueCollectResourceState(ILogger logger) : ExpeditionFtuePopupState(logger, "ftue_step_4", "resource")
{
    public override FtueStep Step => FtueStep.CollectResource;
}

/// <summary>Shows where more of the currency comes from.</summary>
public sealed class ExpeditionFtueOutOfCurrencyState(ILogger logger)
    : ExpeditionFtuePopupState(logger, "ftue_step_5", "ooec_level_button", FtueStep.CheckForCompletionStep)
{
    public override FtueStep Step => FtueStep.OOECLevel;

    // A pop-up that can't be shown leads to idle; a restart goes on with the first.
    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.CheckForCompletionStep, FtueStep.Idle];
}

/// <summary>Points to the bar of the stage.</summary>
public sealed class ExpeditionFtueFocusGaeState(ILogger logger, IExpeditionHudViewController hud)
    : ExpeditionFtuePopupState(logger, "ftue_step_6", "focus_gae", FtueStep.CheckForCompletionStep)
{
    public override FtueStep Step => FtueStep.FocusGAE;

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.CheckForCompletionStep, FtueStep.Idle];

    protected override Task OnShown() => hud.ShowStageProgressBar();
}

/// <summary>Welcomes the player on the map, and then selects the first thing to do.</summary>
public sealed class ExpeditionFtueIntroState(
    ILogger logger, IExpeditionDataProvider dataProvider, IInteractionSelectionManager selectionManager, ExpeditionStateModel expedition)
    : ExpeditionFtuePopupState(logger, "ftue_step_1", "expedition_intro")
{
    public override FtueStep Step => FtueStep.ExpeditionScreenIntro;

    public override async Task ExecuteAsync(IFtueContext context)
    {
        // The player has tapped the badge, and the map is still on its way.
        await Wait.Until(() => !IsCurrent || expedition.CurrentState == ExpeditionState.IDLE);
        if (!IsCurrent)
            return;

        if (context.ConfigProvider is { IsInfoPopupFlowEnabled: true, IsFtueEnabled: false })
            CompleteState(context, FtueStep.ShowInfoPopup);
        else if (dataProvider.CurrentInteractionId == context.ConfigProvider.FtueFirstInteractionId)
            await base.ExecuteAsync(context);
        else
            InvokeStepCompleted(FtueStep.Idle);
    }

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.Idle, FtueStep.ShowInfoPopup, FtueStep.Completed];

    protected override Task OnDone()
    {
        SignalBus.Get<ExpeditionIntroStepCompletedSignal>().Invoke();
        return selectionManager.AutoSelectNextInteraction(supportOutOfCurrency: false);
    }
}
