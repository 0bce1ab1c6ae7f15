/*
 * Carries one script through its life: Start builds the environment, links the host's dispatches
 * to it and evaluates the game's code and then the bootstrap call; Tick renews the budget and
 * advances the script's clock; Dispose unlinks and clears both fields. A failed start disposes
 * what it built, and after any disposal Start may be called again.
 */
using Oravine.Game.Events.MiniGames.Scripted.Host;

namespace Oravine.Game.Events.MiniGames.Scripted.Runtime;

public interface IDynamicMiniGameRuntime
{
    void Start(string code, string sourceName, DynamicMiniGameHostBridge host);

    void Tick();
}

/// <summary>Starts a game's script, and gives it a turn in each frame.</summary>
public sealed class DynamicMiniGameRuntime(int budgetMilliseconds) : IDynamicMiniGameRuntime, IDisposable
{
    public const int DefaultBudgetMilliseconds = 300;

    private const int HeapMegabytes = 64;
    private const int StartBudgetMilliseconds = 5000;
    private const string Bootstrap = "DynamicMiniGameBundle.start(__miniGameNative);";

    /// <summary>
    /// A budget below 1 counts as not set: 0 or -5 becomes 300.
    /// </summary>
    private readonly int _budgetMilliseconds = budgetMilliseconds < 1 ? DefaultBudgetMilliseconds : budgetMilliseconds;
    private ScriptRuntime? _environment;
    private DynamicMiniGameHostBridge? _host;

    /// <summary>Throws what went wrong, also what the script itself has reported, and leaves nothing running then.</summary>
    public void Start(string code, string sourceName, DynamicMiniGameHostBridge host)
    {
        if (_environment != null)
            throw new InvalidOperationException("DynamicMiniGame runtime is already started.");
        _host = host;
        try
        {
            _environment = new(host, HeapMegabytes);
            host.SetDispatch((view, name, json) => _environment?.Dispatch(view, name, json));
            host.SetUpdateDispatch((view, seconds) => _environment?.Update(view, seconds));
            _environment.Evaluate(code, sourceName, StartBudgetMilliseconds);
            // The code just evaluated can call back into the host, and a Dispose from there leaves
            // the field null.
            _environment?.Evaluate(Bootstrap, "minigame-bootstrap.js", StartBudgetMilliseconds);
            // An error that the script reports through the host lets Evaluate return normally, so
            // it has to be looked up here.
            if (host.HasFailed)
                throw new InvalidOperationException(host.Failure);
            // Events dispatched before the first Tick run on a frame's budget, no longer on the
            // start's.
            _environment?.BeginFrame(_budgetMilliseconds);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public void Tick()
    {
        _environment?.BeginFrame(_budgetMilliseconds);
        if (_host?.IsExpired == false)
            _environment?.Tick(Stage.Clock.UnscaledDelta);
    }

    public void Dispose()
    {
        // The host is unlinked before its target is disposed.
        _host?.ClearDispatch();
        _environment?.Dispose();
        (_host, _environment) = (null, null);
    }
}
