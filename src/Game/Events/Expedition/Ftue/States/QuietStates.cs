using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Ftue.States;

/// <summary>A step that asks the player for nothing.</summary>
public abstract class ExpeditionFtueQuietState(ILogger logger) : ExpeditionFtueBaseState(logger)
{
    public override Task EnterAsync(IFtueContext context) => Task.CompletedTask;

    public override Task ExecuteAsync(IFtueContext context) => Task.CompletedTask;

    public override Task ExitAsync(IFtueContext context) => Task.CompletedTask;
}

/// <summary>Waits for the next occasion to teach something.</summary>
public sealed class ExpeditionFtueIdleState(ILogger logger) : ExpeditionFtueQuietState(logger)
{
    public override FtueStep Step => FtueStep.Idle;

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) =>
    [
        FtueStep.CollectEnergy, FtueStep.FirstObstacleInteraction, FtueStep.DisplayHudBadges, FtueStep.CollectResource, FtueStep.OOECLevel,
        FtueStep.ReturnFromLevel, FtueStep.FocusGAE, FtueStep.CheckForCompletionStep, FtueStep.Completed,
    ];
}

/// <summary>Ends the lessons once the last ones are done.</summary>
public sealed class ExpeditionFtueCheckForCompletionState(ILogger logger) : ExpeditionFtueQuietState(logger)
{
    public override FtueStep Step => FtueStep.CheckForCompletionStep;

    public override Task ExecuteAsync(IFtueContext context)
    {
        var progress = context.FtueProgressionStateManager;
        var isLast = progress.IsStepCompleted(FtueStep.OOECLevel) && progress.LastCompletedStep == FtueStep.FocusGAE;
        CompleteState(context, isLast ? FtueStep.Completed : FtueStep.Idle);
        return Task.CompletedTask;
    }

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.Idle, FtueStep.Completed];

    protected override void CompleteState(IFtueContext context, FtueStep nextStep) => InvokeStepCompleted(nextStep);
}

public sealed class ExpeditionFtueCompletedState(ILogger logger) : ExpeditionFtueQuietState(logger)
{
    public override FtueStep Step => FtueStep.Completed;

    public override Task EnterAsync(IFtueContext context)
    {
        SignalBus.Get<ExpeditionFtueCompletedSignal>().Invoke();
        CompleteState(context, FtueStep.Idle);
        return Task.CompletedTask;
    }

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.Idle];
}

/// <summary>Brings the controls over the map.</summary>
public sealed class ExpeditionFtueDisplayHudBadgesState(ILogger logger, IExpeditionHudViewController hud) : ExpeditionFtueBaseState(logger)
{
    public override FtueStep Step => FtueStep.DisplayHudBadges;

    public override async Task ExecuteAsync(IFtueContext context)
    {
        await hud.ShowHudView();
        if (!IsCurrent)
            return;
        ReportStepCompleted(context, "hud_badge_displayed");
        CompleteState(context, FtueStep.Idle);
    }

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.Idle];
}
