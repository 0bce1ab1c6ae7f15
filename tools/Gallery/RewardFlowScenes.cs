using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Tools.Gallery;

/// <summary>The pop-ups that hand over the rewards of features.</summary>
internal static class RewardFlowScenes
{
    private static List<GenericRewardData> Gifts => RewardsUtil.CreateGenericRewardsListFromGiftsList(
        [new(250, 0, GiftType.Coin), new(1800, 0, GiftType.LimitlessLife), new(2, 1, GiftType.Booster), new(1, 2, GiftType.Booster), new(900, 0, GiftType.MultiplierBy2)]);

    [PlayedScene("gifts/held")]
    private static void Held(TestGame game)
    {
        GiftScenes.EnterLobby(game);
        game.Get<IPopupService>().ShowAsync(
            new ResourceAsset(AccumulatedRewardsPopupView.Folder + AccumulatedRewardsPopupView.Name), new GenericRewardsPayloadData { GenericRewardsData = [.. Gifts] });
        game.Run(1);
    }

    [PlayedScene("gifts/unclaimed")]
    private static void Unclaimed(TestGame game)
    {
        GiftScenes.EnterLobby(game);
        var chests = Enumerable.Repeat<string[]>(["chest_red", "chest_blue", "chest_green"], 3).SelectMany(names => names)
            .Select(name => new GenericRewardChestData(RewardTypes.Chest, name, [.. Gifts]));
        SignalBus.Get<ShowUnclaimedRewardsSignal>().Invoke(new(
            new("e", "achievements", "", 0, game.Get<UnclaimedRewardsDataProvider>().achievementKeys), InventoryUpdateReason.MiniGame, "e",
            [new(new([.. Gifts, .. chests]))], SequenceKind.Lobby));
        game.Run(1);
    }
}
