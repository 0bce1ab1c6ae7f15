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
    IExpeditionViewController expeditionViewController)
    : ExpeditionFtueBaseState(logger)
{
    private const string BadgeAsset = "ftue_step_highlight_meta_badge";

    protected abstract FtueStep NextStep { get; }

    /// <summary>Whether the player has a reason to go there.</summary>
    protected virtual bool IsDue => true;

    public override async Task ExecuteAsync(IFtueContext context)
    {
        InsertActionToSequencer(context, GetAsset(context, BadgeAsset)).Forget();
        var isDone = await UntilDone();
        ftueSequenceController.IsFtueSequenceRunning = false;
        if (!isDone)
            return;
        ReportStepCompleted(context, "badge_clicked");
        CompleteState(context, NextStep);
    }

    // A badge that can't be pointed to leads to idle; a restart goes on with the first.
    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [NextStep, FtueStep.Idle];

    // It joins the queue when the badge can be pointed to. One that waited for the player there would hold up all that they ask for elsewhere.
    private async Task InsertActionToSequencer(IFtueContext context, IAsset? badgeHighlightAsset)
    {
        await Wait.Until(() => !IsCurrent || IsDue && HighlightExpeditionBadgeAction.CanPointTo(expeditionViewController));
        if (!IsCurrent)
            return;

        var action = new HighlightExpeditionBadgeAction(badgeHighlightAsset, configService.FtuePriority, Done.Task);

        // The player has gone elsewhere before the tap: the next visit tries again.
        action.Cancelled += _ => TryAgain(context, () => InsertActionToSequencer(context, badgeHighlightAsset).Forget()).Forget();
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
    IExpeditionViewController expeditionViewController)
    : ExpeditionFtueHighlightBadgeBaseState(logger, actionSequencerService, configService, ftueSequenceController, expeditionViewController)
{
    public override FtueStep Step => FtueStep.HighlightExpeditionBadge;

    protected override FtueStep NextStep => FtueStep.ExpeditionScreenIntro;
}

/// <summary>Back from a level the player is led into the expedition once more.</summary>
public sealed class ExpeditionFtueReturnFromLevelState(
    ILogger logger, IActionSequencerService actionSequencerService, IExpeditionConfigService configService, IFtueSequenceController ftueSequenceController,
    IExpeditionViewController expeditionViewController)
    : ExpeditionFtueHighlightBadgeBaseState(logger, actionSequencerService, configService, ftueSequenceController, expeditionViewController)
{
    private SignalAwaiter<LevelWonSignal> _win = new();

    public override FtueStep Step => FtueStep.ReturnFromLevel;

    protected override FtueStep NextStep => FtueStep.Idle;

    // A player who has run out of acorns gets new ones from a level.
    protected override bool IsDue => _win.AwaitSignalAsync().IsCompleted;

    // While it waits for the lobby, the player may run out of acorns.
    public override IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType) => [NextStep, FtueStep.OOECLevel];

    public override Task EnterAsync(IFtueContext context)
    {
        _win.Unsubscribe();
        _win = new();
        return base.EnterAsync(context);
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
