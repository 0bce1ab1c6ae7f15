/*
 * Plays, joins and cancels a view's scenarios by key, and sets their parameters from script
 * arguments. PlayScenario enters a task in _running and starts RunScenario, which executes the
 * commands and settles that task. After a cancellation the key stays in _running while the
 * commands wind down, though the caller has been told already. _scenarioCancellation holds the
 * source through which CancelScenario ends the wait.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

public sealed partial class DynamicMiniGameBehaviour
{
    private readonly Dictionary<string, Task> _running = [];
    private readonly Dictionary<string, CancellationTokenSource> _scenarioCancellation = [];

    /// <summary>Until then a spawned view can't be used again.</summary>
    public bool HasRunningScenarios => _running.Count > 0;

    /// <summary>Ends with the scenario. One that plays already is joined, not started anew.</summary>
    public Task PlayScenario(string? key)
    {
        if (IsDetached)
            return Task.FromCanceled(new(canceled: true));
        key ??= "";
        if (_running.TryGetValue(key, out var running))
            return running;
        var completion = new TaskCompletionSource<bool>();
        // Entered before the start, because RunScenario runs synchronously up to its first real
        // wait. A scenario that ends at once removes its key there; entered afterwards, the key
        // would stay and HasRunningScenarios would remain true.
        _running[key] = completion.Task;
        RunScenario(key, completion).Forget();
        return completion.Task;
    }

    public void CancelScenario(string? key)
    {
        // Ends the wait in RunScenario if the key is playing. The stop below runs in either case,
        // and an unknown key throws.
        _scenarioCancellation.GetValueOrDefault(key ?? "")?.Cancel();
        StopScenario(Scenario(key));
    }

    private ScenarioBase Scenario(string? key) =>
        _scenarios.GetValueOrDefault(key ?? "") is { } scenario && scenario.Exists() ? scenario : throw new ArgumentException($"Missing DynamicMiniGame scenario: {key}");

    // Its outcome reaches the caller only through the completion.
    private async Task RunScenario(string key, TaskCompletionSource<bool> completion)
    {
        CancellationTokenSource? cancellation = null;
        Exception? failure = null;
        try
        {
            var scenario = Scenario(key);
            scenario.RestoreCancelToken();
            // Linked to the view's lifetime, so detaching ends the wait just as CancelScenario
            // does.
            _scenarioCancellation[key] = cancellation = CancellationTokenSource.CreateLinkedTokenSource(LifetimeToken);
            var execution = scenario.ExecuteCommands();
            try
            {
                // WaitAsync gives up only the waiting; the commands go on until StopScenario ends
                // them. That is why the handler below still awaits the execution itself.
                await execution.WaitAsync(cancellation.Token);
            }
            catch (OperationCanceledException)
            {
                StopScenario(scenario);
                completion.TrySetCanceled();

                // The view can't be used again before its commands have wound down.
                await execution.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            }
        }
        catch (Exception e)
        {
            failure = e;
        }

        // This comes first: whoever waits may start it again at once.
        _scenarioCancellation.Remove(key);
        _running.Remove(key);
        cancellation?.Dispose();
        // After a cancellation the completion is settled already, so TrySetResult changes nothing
        // and the caller keeps the cancelled outcome.
        if (failure == null)
            completion.TrySetResult(true);
        else
            completion.TrySetException(failure);
    }

    private static void StopScenario(ScenarioBase? scenario)
    {
        if (!scenario.Exists())
            return;
        scenario.CancelExecution();
        foreach (var command in scenario.Commands)
            command?.Stop();
    }

    private void SetScenarioParameter(string? key, JObject args)
    {
        var scenario = Scenario(key);
        // The kind picks the SetParameter overload: {"kind": "bool", "value": true} passes a bool.
        // A missing kind ends in the default case and throws.
        switch ((string?)args["kind"])
        {
            case "int":
                scenario.SetParameter((int)Required(args, "value"));
                break;
            case "float":
                scenario.SetParameter(Number(args, "value"));
                break;
            case "bool":
                scenario.SetParameter(Flag(args, "value"));
                break;
            case "string":
                scenario.SetParameter((string?)args["value"] ?? "");
                break;
            case "transform":
                scenario.SetParameter(GetBinding<SceneObject>((string?)args["value"]));
                break;
            default:
                throw new ArgumentException("Unsupported scenario parameter type.");
        }
    }
}
