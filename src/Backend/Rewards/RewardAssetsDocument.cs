using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.Rewards;

/// <summary>For each reward id, where its pictures are and whether the reward multiplier applies to it.</summary>
internal sealed class RewardAssetsDocument(BackendOptions options) : Document<JsonObject>(options, "reward-assets")
{
    protected override JsonObject Read(Member root)
    {
        foreach (var reward in root.Members())
        {
            reward.AllowOnly("ChestAsset", "ApplyRewardMultiplier");
            reward["ChestAsset"].Text();
            reward["ApplyRewardMultiplier"].IfPresent?.Flag();
        }

        return root.Object();
    }
}
