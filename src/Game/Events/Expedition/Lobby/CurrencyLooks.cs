using Oravine.Game.Economy.Rewards.Views.Generic;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>How the expedition's currencies look wherever rewards are shown.</summary>
internal static class CurrencyLooks
{
    [Template(RewardLooks.Folder + "expedition_acorn")]
    private static SceneObject Acorn() => RewardLooks.Currency("icons/acorn");

    [Template(RewardLooks.Folder + "expedition_key")]
    private static SceneObject Key() => RewardLooks.Currency("icons/key");

    [Template(RewardLooks.Folder + "expedition_planks")]
    private static SceneObject Planks() => RewardLooks.Currency("icons/planks");

    [Template(RewardLooks.Folder + "expedition_rope")]
    private static SceneObject Rope() => RewardLooks.Currency("icons/rope");

    [Template(RewardLooks.Folder + "expedition_gear")]
    private static SceneObject Gear() => RewardLooks.Currency("icons/gear");
}
