namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Runs scenarios that may be missing or destroyed: then nothing happens and the task is over at once.</summary>
public static class ScenarioUtil
{
    public static void ExecuteSafe(this ScenarioBase? scenario)
    {
        if (scenario.Exists())
            scenario.Execute();
    }

    public static Task ExecuteCommandsSafe(this ScenarioBase? scenario) =>
        scenario.Exists() ? scenario.ExecuteCommands() : Task.CompletedTask;

    /// <summary>Plays a scenario ahead of its real use, without sound and haptics, so that what it needs is ready.</summary>
    public static Task ExecuteCommandsForWarmupSafe(this ScenarioBase? scenario)
    {
        if (!scenario.Exists())
            return Task.CompletedTask;
        scenario.MuteWarmUpIgnoreCommands();
        return scenario.ExecuteCommands();
    }

    public static void CancelExecutionSafe(this ScenarioBase? scenario)
    {
        if (scenario.Exists())
            scenario.CancelExecution();
    }

    /// <summary>Plays until the end or until the token is cancelled, which cancels the scenario too; ends normally either way.</summary>
    public static async Task ExecuteScenarioWithToken(this ScenarioBase? scenario, CancellationToken token)
    {
        try
        {
            token.ThrowIfCancellationRequested();
            await scenario.ExecuteCommandsSafe().WaitAsync(token);
        }
        catch (OperationCanceledException)
        {
            scenario?.CancelExecution();
        }
    }
}

/// <summary>A scenario by a key; a view plays the first one whose key is asked for.</summary>
public sealed record KeyScenarioMap(string ScenarioKey, ScenarioBase Scenario);
