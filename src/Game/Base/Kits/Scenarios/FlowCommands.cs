/*
 * Commands that steer the course of a scenario. The delay and the nested scenario return the task
 * they start, so a scenario can wait for them; the two switches act at once and return a finished
 * task. A switch whose target is missing or destroyed does nothing, while the nested scenario must
 * have been found.
 */
using Newtonsoft.Json;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Waits in game time.</summary>
public sealed class DelayCommand : DelayBasedCommand
{
    /// <summary>
    /// Only a default: properties read from JSON are set after the constructor and can turn it off.
    /// </summary>
    public DelayCommand() => WaitForComplete = true;

    public DelayCommand(float seconds) : this() => SecondsToWait = seconds;

    [JsonProperty("_secondsToWait")]
    public float SecondsToWait { get; set; }

    protected override float DelayValue { get => SecondsToWait; set => SecondsToWait = value; }

    /// <summary>
    /// The seconds are read when the wait begins, so a later change to SecondsToWait counts from
    /// the next execution.
    /// </summary>
    public override Task Execute() => Wait.Seconds(SecondsToWait);
}

/// <summary>Plays another scenario.</summary>
public sealed class PlayAnotherScenario : SpeedBasedCommand
{
    [JsonProperty("_commandContainer")]
    public ProxyObjectSaver<Scenario> CommandContainer { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [CommandContainer];

    /// <summary>
    /// The speed is the other scenario's own TimeScale, so a change here is seen by whoever else
    /// plays it.
    /// </summary>
    protected override float SpeedValue { get => CommandContainer.Value!.TimeScale; set => CommandContainer.Value!.TimeScale = value; }

    public override Task Execute() => CommandContainer.Value!.ExecuteCommands();
}

/// <summary>Switches a component on or off.</summary>
public sealed class SetComponentEnabledCommand : BaseCommand
{
    [JsonProperty("_proxyObjectSaver")]
    public ProxyObjectSaver<Component> Component { get; set; } = new();

    [JsonProperty("_isActive")]
    public bool IsActive { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [Component];

    public override Task Execute()
    {
        if (Component.Value.Exists())
            Component.Value.Enabled = IsActive;
        return Task.CompletedTask;
    }
}

/// <summary>Switches a scene object on or off.</summary>
public sealed class SetSceneObjectActiveCommand : BaseCommand
{
    public SetSceneObjectActiveCommand() { }

    public SetSceneObjectActiveCommand(ProxyObjectSaver<SceneObject> sceneObject, bool isActive) =>
        (SceneObject, IsActive) = (sceneObject, isActive);

    [JsonProperty("_proxyObjectSaver")]
    public ProxyObjectSaver<SceneObject> SceneObject { get; set; } = new();

    [JsonProperty("_isActive")]
    public bool IsActive { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [SceneObject];

    public override Task Execute()
    {
        if (SceneObject.Value.Exists())
            SceneObject.Value.Active = IsActive;
        return Task.CompletedTask;
    }
}
