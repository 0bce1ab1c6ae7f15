using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Utilities;

/// <summary>Adds something of its own to a view, at a moment that the template chooses.</summary>
public abstract class GenericAdditionalBehaviourComponent<TData, TEnum, TConfig>(TEnum behaviourRunType) : Component where TEnum : struct, Enum
{
    public TEnum BehaviourRunType { get; } = behaviourRunType;

    public abstract Task RunBehaviour(TData data, TEnum runType);

    public virtual void Init(TConfig config, IErrorReporter errorReporter, TData data)
    {
    }
}

/// <summary>The moments of a progress bar.</summary>
[Flags]
public enum ProgressSequenceState
{
    None = 0,
    Init = 1,
    Idle = 2,
    Accumulation = 4,
    Progress = 8,
    MissionComplete = 16,
    ProgressBarEmpty = 32,
    PreProgress = 64,
    PostProgress = 128,
    ProgressBarFull = 256,
    ProgressBarOverflow = 512,
    AllMissionsCompleted = 1024,
}
