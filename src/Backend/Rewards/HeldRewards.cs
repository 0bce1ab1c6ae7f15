using System.Text.Json.Nodes;
using Oravine.Backend.States;

namespace Oravine.Backend.Rewards;

/// <summary>The rewards that wait for a player. Each stays until the game acknowledges it, and each change is pushed.</summary>
internal sealed class HeldRewards(OwnedStates states) : IService
{
    public const string Domain = "rewardsV2";

    /// <summary>Each has "id", "gifts" and "source"; a chest's contents are a reward of their own. One with a held id replaces that.</summary>
    public void Hold(string playerId, IReadOnlyList<JsonObject> rewards)
    {
        var ids = rewards.Select(IdOf).ToHashSet();
        Keep(playerId, [.. Of(playerId).Where(held => !ids.Contains(IdOf(held))), .. rewards]);
    }

    /// <summary>Unknown ids are passed over: the game repeats an acknowledgement until it hears an answer.</summary>
    public void Acknowledge(string playerId, IReadOnlyCollection<string?> ids)
    {
        var held = Of(playerId);
        if (held.RemoveAll(reward => ids.Contains(IdOf(reward))) > 0)
            Keep(playerId, held);
    }

    public List<JsonObject> Of(string playerId) => [.. (states.Kept(playerId, Domain)?["rewards"]?.AsArray() ?? []).OfType<JsonObject>()];

    public static string IdOf(JsonObject reward) => (string?)reward["id"] ?? throw new ArgumentException("A reward has no id");

    private void Keep(string playerId, List<JsonObject> rewards) => states.Keep(playerId, Domain, new { rewards });
}
