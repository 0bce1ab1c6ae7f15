using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.StateMachines;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>Asks a mini-game's state machine to go on, and remembers what was asked.</summary>
public class MiniGameModel<TStateType>(ILogger logger) where TStateType : struct, Enum
{
    /// <summary>The owner makes it and fills it with transitions.</summary>
    public EnumDrivenComplexStateMachine<TStateType>? StateMachine { get; set; }

    /// <summary>The state that was asked for last, even if the machine refused it.</summary>
    public TStateType CurrentState { get; private set; }

    public TStateType PreviousState { get; private set; }

    /// <summary>The new state's work begins within this call. A refusal is only logged.</summary>
    public void ChangeState(TStateType newState)
    {
        // Set first, for the transitions ask for it.
        (PreviousState, CurrentState) = (CurrentState, newState);
        if (StateMachine?.TryPerformTransition() != true)
            logger.Error($"[{GetType().FullName}] Failed to change state from {PreviousState} to {newState}", "Expedition");
    }
}
