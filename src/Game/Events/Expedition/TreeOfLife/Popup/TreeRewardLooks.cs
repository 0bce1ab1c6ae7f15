using Oravine.Game.Economy.Rewards.Views.Generic;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>How the seed and the watering cans look wherever rewards are shown.</summary>
internal static class TreeRewardLooks
{
    [Template(RewardLooks.Folder + "tree_seed")]
    private static SceneObject Seed() => RewardLooks.Currency("icons/seed");

    [Template(RewardLooks.Folder + "tree_can")]
    private static SceneObject Can() => RewardLooks.Currency("icons/watering-can");
}
