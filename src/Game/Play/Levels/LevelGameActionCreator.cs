using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Play.Levels;

/// <summary>Makes actions during which the level's clock rests.</summary>
public static class LevelGameActionCreator
{
    public static IActionSequence CreateLevelAction(IAction action)
    {
        var sequence = new ActionSequence { Priority = action.Priority };
        action.Priority = 0;
        sequence.AddAction(new LevelPauseAction(0));
        sequence.AddAction(action);
        sequence.AddAction(new LevelContinueAction(0));
        return sequence;
    }
}

public sealed class LevelPauseAction(int priority) : LevelClockAction<LevelPauseSignal>(priority);

public sealed class LevelContinueAction(int priority) : LevelClockAction<LevelContinueSignal>(priority);

/// <summary>Raises its signal if a normal level is played, and is done.</summary>
public abstract class LevelClockAction<TSignal>(int priority) : GameAction(priority) where TSignal : Signal, new()
{
    public override void Run()
    {
        base.Run();
        if (ServiceLocator.Get<IGameStateManager>()?.GameState == GameState.NORMALSEQUENCE)
            SignalBus.Get<TSignal>().Invoke();
        Complete();
    }
}
