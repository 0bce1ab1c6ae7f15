/*
 * Holds the flows with little work of their own. PausedStateFlow chooses no next state and stays
 * until something else does, and FlyBackStateFlow waits for the camera before it goes to IDLE. The
 * others tell signals or services what happened and choose the next state at once, without
 * waiting.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>The run is loaded: the player is in.</summary>
public sealed class FirstFtueStateFlow(ExpeditionStateModel stateModel, IExpeditionLogger logger) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => FIRST_FTUE;

    public override ExpeditionState[] SupportedTransitionsTo => [CHAPTER_ENTERED, END_EVENT_CLOSE_GAME];

    protected override Task Work(StateVisit visit)
    {
        // The signal goes out before the state changes, so the entry is announced ahead of
        // anything CHAPTER_ENTERED does.
        SignalBus.Get<ExpeditionEnterSuccessSignal>().Invoke();
        StateModel.ChangeState(CHAPTER_ENTERED);
        return Task.CompletedTask;
    }
}

/// <summary>The player sees a chapter.</summary>
public class ChapterEnteredStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IGameStateManager gameState, IExpeditionDataProvider data,
    IExpeditionBonusKeysInventoryViewController bonusKeys) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => CHAPTER_ENTERED;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, PAUSED, END_EVENT_CLOSE_GAME];

    protected override Task Work(StateVisit visit)
    {
        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("chapter_entered", data.CurrentChapterId));
        SignalBus.Get<ExpeditionChapterEnteredSignal>().Invoke();
        bonusKeys.RefreshView();
        // A chapter can be entered while the player is in a level. The expedition then goes to
        // PAUSED instead of IDLE, so both must stay among the supported transitions.
        StateModel.ChangeState(gameState.IsInLevel ? PAUSED : IDLE);
        return Task.CompletedTask;
    }
}

/// <summary>The same for a chapter that is new to the player.</summary>
public sealed class NextChapterEnteredStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IGameStateManager gameState, IExpeditionDataProvider data,
    IExpeditionBonusKeysInventoryViewController bonusKeys) : ChapterEnteredStateFlow(stateModel, logger, gameState, data, bonusKeys)
{
    /// <summary>
    /// Only the state differs. Work and the supported transitions are inherited, and the separate
    /// value gives this flow its own entry in the register, which keys flows by state.
    /// </summary>
    public override ExpeditionState State => NEXT_CHAPTER_ENTERED;
}

/// <summary>Hides the expedition until somebody asks for it again.</summary>
public sealed class PausedStateFlow(ExpeditionStateModel stateModel, IExpeditionLogger logger, ExpeditionPauseService pause)
    : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => PAUSED;

    public override ExpeditionState[] SupportedTransitionsTo => [UNPAUSED, END_EVENT_CLOSE_GAME];

    /// <summary>
    /// No state is chosen here, so the run rests in PAUSED until UNPAUSED or END_EVENT_CLOSE_GAME
    /// is set from elsewhere.
    /// </summary>
    protected override Task Work(StateVisit visit)
    {
        pause.Pause();
        return Task.CompletedTask;
    }
}

/// <summary>
/// Goes to IDLE directly and not through CHAPTER_ENTERED, so a return from a pause doesn't report
/// the chapter as entered again.
/// </summary>
public sealed class UnpausedStateFlow(ExpeditionStateModel stateModel, IExpeditionLogger logger, ExpeditionPauseService pause)
    : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => UNPAUSED;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, END_EVENT_CLOSE_GAME];

    protected override Task Work(StateVisit visit)
    {
        // Unpausing comes first, so that IDLE begins with the expedition already resumed.
        pause.Unpause();
        StateModel.ChangeState(IDLE);
        return Task.CompletedTask;
    }
}

/// <summary>Brings the camera back to the character.</summary>
public sealed class FlyBackStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, INonLinearChapterInputController camera, INonLinearInteractionTooltipController tooltip)
    : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => FLY_BACK;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, END_EVENT_CLOSE_GAME];

    protected override async Task Work(StateVisit visit)
    {
        // The tooltip goes without its animation, before the camera starts to move.
        tooltip.TryCloseTooltip(shouldPlayCloseAnimation: false);
        LockMap(true);
        // If the run leaves the state during the flight, Until throws and the IDLE below can't
        // overwrite the newer state.
        await visit.Until(camera.StartCameraFlyBack());
        StateModel.ChangeState(IDLE);
    }
}
