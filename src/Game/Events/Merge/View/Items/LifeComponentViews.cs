using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>An item that a merge has made comes to life.</summary>
public sealed class MergeComponentView(ScenarioBase? introWithScaleScenario) : InitializableComponentView
{
    public override void Initialize()
    {
    }

    public override void Reset() => introWithScaleScenario.CancelExecutionSafe();

    public Task PlayIntroWithScaleScenario() => introWithScaleScenario.PlayAnew();
}

/// <summary>An item goes into a merge, or is collected.</summary>
public sealed class DestroyComponentView(ScenarioBase? destroyScenario) : InitializableComponentView
{
    public override void Initialize()
    {
    }

    public override void Reset()
    {
        if (destroyScenario is { IsInExecution: true })
            destroyScenario.CancelExecutionSafe();
    }

    public Task PlayDestroyScenario() => destroyScenario.PlayAnew();
}

/// <summary>The player throws an item away.</summary>
public sealed class RemovableComponentView(ScenarioBase? removeScenario) : InitializableComponentView
{
    public override void Initialize()
    {
    }

    public override void Reset() => removeScenario.CancelExecutionSafe();

    public Task Remove() => removeScenario.PlayAnew();
}

/// <summary>A spawner lets an item out, or ends with its last one.</summary>
public sealed class SpawnComponentView(ScenarioBase? spawnScenario, ScenarioBase? destroyScenario) : InitializableComponentView
{
    public override void Initialize()
    {
    }

    public override void Reset()
    {
    }

    public Task Spawn() => spawnScenario.ExecuteCommandsSafe();

    public Task PlayDestroyScenario() => destroyScenario.ExecuteCommandsSafe();
}

internal static class Replays
{
    /// <summary>Plays a scenario that may have been cancelled since.</summary>
    public static Task PlayAnew(this ScenarioBase? scenario)
    {
        scenario?.RestoreCancelToken();
        return scenario.ExecuteCommandsSafe();
    }
}
