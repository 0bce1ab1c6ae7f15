using System.Text.Json;

namespace Oravine.Backend.States;

/// <summary>A feature that reads along in a domain that the game owns.</summary>
internal interface IStateListener : IService
{
    string Domain { get; }

    /// <summary>Called before the state is replaced.</summary>
    /// <param name="state">Outside input: nobody has looked at its form.</param>
    void OnState(string playerId, JsonElement state);
}
