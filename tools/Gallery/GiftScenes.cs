/*
 * Shows gifts flying to their counters and a chest being opened, both from the same made-up gifts
 * and both in the lobby that EnterLobby brings up.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Claiming;
using Oravine.Game.Economy.Rewards.Collectibles;

namespace Oravine.Tools.Gallery;

/// <summary>Gifts on their way to the player.</summary>
internal static class GiftScenes
{
    /// <summary>
    /// Builds a new list at each read, so the scenes share no gift objects.
    /// </summary>
    private static List<GiftData> Gifts => [new(250, 0, GiftType.Coin), new(5400, 0, GiftType.LimitlessLife), new(2, 1, GiftType.Booster)];

    [PlayedScene("gifts/flight")]
    private static void Flight(TestGame game)
    {
        EnterLobby(game);
        foreach (var gift in Gifts)
            GiftManager.QueueGiftData(gift, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Collection));
        CollectibleAnimationManager.Instance.StartToAnimate();
        game.Run(0.95);
        // Stops the flight after 0.95, so the scene holds still with the gifts under way.
        foreach (var tween in Tweens.Playing)
            tween.Pause();
    }

    [PlayedScene("gifts/chest-opening")]
    private static void ChestOpening(TestGame game)
    {
        EnterLobby(game);
        // The chest holds the three gifts as rewards and a second, empty chest.
        var chest = new GenericRewardChestData(
            RewardTypes.Chest, "chest_violet", [.. RewardsUtil.CreateGenericRewardsListFromGiftsList(Gifts), new GenericRewardChestData(RewardTypes.Chest, "inner", [])]);
        game.Get<IChestClaimStrategyFactory>().Create("chest").InitializeClaimChestFlow(chest, 0, claimChestSilently: false);
        game.Run(1);
    }

    internal static void EnterLobby(TestGame game)
    {
        game.Level = 12;
        game.Start().Run(2);
    }
}
