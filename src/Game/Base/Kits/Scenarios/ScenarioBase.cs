namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>A component with a speed of its own.</summary>
public abstract class TimeScaledComponent : Component
{
    public float TimeScale { get; set; } = 1f;
}

/// <summary>A list of commands that shows something: an entrance, an effect, a tutorial. Views hold their scenarios as this.</summary>
public abstract class ScenarioBase : TimeScaledComponent
{
    /// <summary>True while a command is being started or awaited.</summary>
    public abstract bool IsInExecution { get; set; }

    /// <summary>The commands that were loaded; none before the first run.</summary>
    public abstract IReadOnlyList<BaseCommand> Commands { get; }

    /// <summary>Plays the scenario and waits for nothing.</summary>
    public abstract void Execute();

    /// <summary>Plays the scenario; ends when all awaited commands have ended.</summary>
    public abstract Task ExecuteCommands();

    /// <summary>Mutes what must not be noticed when the scenario is only warmed up: sound and haptics. They stay muted.</summary>
    public abstract void MuteWarmUpIgnoreCommands();

    /// <summary>Hands a value to every loaded command that takes one of exactly this type.</summary>
    public abstract void SetParameter<T>(T parameter);

    /// <summary>Stops before the next command. Later runs play nothing until <see cref="RestoreCancelToken"/>.</summary>
    public abstract void CancelExecution();

    public abstract void RestoreCancelToken();
}
