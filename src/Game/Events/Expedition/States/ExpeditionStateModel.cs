using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>The states of a run. Each but the first has a flow that does its work.</summary>
public enum ExpeditionState
{
    NOT_IN_GAME = 0,
    ENTER_TO_GAME = 1,
    FIRST_FTUE = 2,
    IDLE = 3,
    COMPLETED = 4,
    ABORTED = 5,
    CLOSE_GAME = 6,
    END_EVENT_CLOSE_GAME = 7,
    FLY_BACK = 8,
    INTERACTION = 9,
    NEXT_CHAPTER = 10,
    CHAPTER_ENTERED = 11,
    WORLD_MAP = 12,
    ENTERED_CHILD_FEATURE = 13,
    EXITED_CHILD_FEATURE = 14,
    NEXT_CHAPTER_ENTERED = 15,
    NAVIGATE_TO_INTERACTION = 16,
    TELEPORT_GATE = 17,
    TELEPORT_FAILED = 18,
    CHAPTER_TRANSITION = 19,
    PAUSED = 20,
    UNPAUSED = 21,
}

/// <summary>Where the run stands. Asking it for a state starts that state's flow, if the run may go there.</summary>
public sealed class ExpeditionStateModel(ILogger logger) : MiniGameModel<ExpeditionState>(logger)
{
    /// <summary>False from the moment in which the player leaves, for whatever reason.</summary>
    public bool InGame =>
        CurrentState is not (ExpeditionState.NOT_IN_GAME or ExpeditionState.ABORTED or ExpeditionState.CLOSE_GAME or ExpeditionState.END_EVENT_CLOSE_GAME);

    /// <summary>The present stay in a state.</summary>
    public StateVisit Visit { get; private set; } = new();

    /// <summary>Sends the camera to what was looked up, unless it is on its way already.</summary>
    public void NavigateToInteraction()
    {
        if (CurrentState != ExpeditionState.NAVIGATE_TO_INTERACTION)
            ChangeState(ExpeditionState.NAVIGATE_TO_INTERACTION);
    }

    /// <summary>The run has come into a state, maybe the same one again.</summary>
    internal void BeginVisit(CancellationToken game)
    {
        Visit.End();
        Visit = new(game);
    }
}
