using System.Text.Json.Nodes;
using Oravine.Backend.Rewards;

namespace Oravine.Backend;

public sealed partial class BackOffice
{
    /// <param name="json">An array of rewards, as the game reads them.</param>
    public void HoldRewards(string playerId, string json) =>
        Do((HeldRewards held) => held.Hold(playerId, [.. JsonNode.Parse(json)!.AsArray().Select(reward => reward!.AsObject())]));

    /// <summary>The ids of the rewards that wait for the player.</summary>
    public IReadOnlyList<string> HeldRewardIds(string playerId) => With((HeldRewards held) => held.Of(playerId).ConvertAll(reward => (string)reward["id"]!));
}
