using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Ftue.Actions;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Ftue.States;

/// <summary>Leads the player to the expedition's badge in the lobby.</summary>
public abstract class ExpeditionFtueHighlightBadgeBaseState(
    ILogger logger, IActionSequencerService actionSequencerService, IExpeditionConfigService configService, IFtueSequenceController ftueSequenceController,
    IExpeditionService expeditionService)
    : ExpeditionFtueBaseState(logger)
{
    private const string BadgeAsset = "ftue_step_highlight_meta_badge";

    protected abstract FtueStep NextStep { get; }

    public override async Task ExecuteAsync(IFtueContext context)
    {
        await UntilDue();
        if (!IsCurrent)
            return;
        if (expeditionService.IsRunOpen)
            Done.TrySetResult();
        else
            InsertActionToSequencer(context, GetAsset(context, BadgeAsset));
        using var ownWay = new Subscriptions().On<ExpeditionEnterSignal>(() => CountOwnWay(Done).Forget());
        var isDone = await UntilDone();
        ftueSequenceController.IsFtueSequenceRunning = false;
        if (!isDone)
            return;
        ReportStepCompleted(context, "badge_clicked");
        CompleteState(context, NextStep);
    }

    // A badge that can't be pointed to leads to idle; a restart goes on with the first.
    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => NextStep == FtueStep.Idle ? [FtueStep.Idle] : [NextStep, FtueStep.Idle];

    protected virtual Task UntilDue() => Task.CompletedTask;

    /// <summary>A player who is faster than the lesson needs none. One who was shown the badge has told so by the next frame.</summary>
    private static async Task CountOwnWay(TaskCompletionSource done)
    {
        await Wait.NextFrame();
        done.TrySetResult();
    }

    private void InsertActionToSequencer(IFtueContext context, IAsset? badgeHighlightAsset)
    {
        var action = new HighlightExpeditionBadgeAction(badgeHighlightAsset, configService.FtuePriority, Done.Task);

        // The lobby was left before the player has tapped: the next visit tries again.
        action.Cancelled += _ => TryAgain(context, () => InsertActionToSequencer(context, badgeHighlightAsset)).Forget();
        action.Completed += _ =>
        {
            if (action.HasFailed && IsCurrent)
                InvokeStepCompleted(FtueStep.Idle);
        };
        actionSequencerService.AddAction(SequenceKind.Lobby, action);
    }
}

public sealed class ExpeditionFtueHighlightBadgeState(
    ILogger logger, IActionSequencerService actionSequencerService, IExpeditionConfigService configService, IFtueSequenceController ftueSequenceController,
    IExpeditionService expeditionService)
    : ExpeditionFtueHighlightBadgeBaseState(logger, actionSequencerService, configService, ftueSequenceController, expeditionService)
{
    public override FtueStep Step => FtueStep.HighlightExpeditionBadge;

    protected override FtueStep NextStep => FtueStep.ExpeditionScreenIntro;
}

/// <summary>Back from a level the player is led into the expedition once more.</summary>
public sealed class ExpeditionFtueReturnFromLevelState(
    ILogger logger, IActionSequencerService actionSequencerService, IExpeditionConfigService configService, IFtueSequenceController ftueSequenceController,
    IExpeditionService expeditionService)
    : ExpeditionFtueHighlightBadgeBaseState(logger, actionSequencerService, configService, ftueSequenceController, expeditionService)
{
    public override FtueStep Step => FtueStep.ReturnFromLevel;

    protected override FtueStep NextStep => FtueStep.Idle;

    // Who was not yet sent away to a level needs no way back.
    public override async Task ExecuteAsync(IFtueContext context)
    {
        if (context.FtueProgressionStateManager.IsStepCompleted(FtueStep.OOECLevel))
            await base.ExecuteAsync(context);
        else
            InvokeStepCompleted(NextStep);
    }

    // The occasion comes on the map; until a level was played, the badge has nothing new to offer.
    protected override async Task UntilDue()
    {
        var played = new TaskCompletionSource();
        using var level = new Subscriptions().On<LevelAttemptClosedSignal>(() => played.TrySetResult());
        await Task.WhenAny(played.Task, Done.Task);
    }
}

/// <summary>Shows once what the expedition is.</summary>
public sealed class ExpeditionFtueShowInfoPopupState(ILogger logger, IActionSequencerService actionSequencerService) : ExpeditionFtueBaseState(logger)
{
    public override FtueStep Step => FtueStep.ShowInfoPopup;

    public override async Task ExecuteAsync(IFtueContext context)
    {
        InsertActionToSequencer(context);
        if (!await UntilDone())
            return;
        ReportStepCompleted(context, "show_info_popup");
        CompleteState(context, FtueStep.Completed);
    }

    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [FtueStep.Completed];

    private void InsertActionToSequencer(IFtueContext context)
    {
        var action = new ShowInfoPopupAction(priority: 0);
        action.Completed += _ => Done.TrySetResult();
        action.Cancelled += _ => TryAgain(context, () => InsertActionToSequencer(context)).Forget();
        actionSequencerService.AddAction(SequenceKind.Expedition, action);
    }
}
