namespace Oravine.Game.Events.MiniGames.Scripted.Runtime;

/// <summary>Answers what a script asks. A failure goes back to the script as an error that it can catch.</summary>
public interface IScriptHost
{
    /// <param name="payload">The arguments as JSON.</param>
    /// <returns>JSON.</returns>
    string Call(string? operation, string? payload);

    /// <param name="complete">To be called once, later, with a result or an error.</param>
    void StartOperation(string? operation, string? payload, Action<string?, string?> complete);

    /// <summary>The script gives itself up.</summary>
    void ReportError(string? error);

    /// <param name="elementType">1 bytes, 2 32-bit integers, 3 32-bit floats.</param>
    string Binary(string? operation, string? payload, ScriptBinaryData bytes, int elementType);
}
