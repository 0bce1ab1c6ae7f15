using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Interface.Screens.Bubbles;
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

    [PlayedScene("gifts/lobby-queue")]
    private static void LobbyQueue(TestGame game)
    {
        GiftScenes.EnterLobby(game);
        var queue = game.Get<ILobbyRewardAnimationService>().LobbyRewardQueue;
        queue.AddToQueue(new LimitlessLifeReward(TimeSpan.FromMinutes(30)));
        queue.AddToQueue(new ShuffleTimeReward(TimeSpan.FromMinutes(15)));
        queue.AddToQueue(new CoinReward(64));
        queue.StartToAnimate();
        game.Run(0.62);
        foreach (var tween in Tweens.Playing)
            tween.Pause();
    }

    [PlayedScene("gifts/remote")]
    private static void Remote(TestGame game)
    {
        GiftScenes.EnterLobby(game);
        game.Screens.OpenScreen(RemoteGiftPopUp.Name, new RemoteGiftPopUpArguments(null));
    }

    [PlayedScene("gifts/chest-screen")]
    private static void ChestScreen(TestGame game)
    {
        GiftScenes.EnterLobby(game);
        game.Screens.OpenScreen(
            ChestClaimScreen.Name, new ChestClaimScreenArguments(RewardsUtil.CreateGiftDataListFromGenericRewardsList(Gifts), null, ChestType.CoinChestBlue));
    }

    [PlayedScene("gifts/chest-bubble")]
    private static void ChestBubble(TestGame game)
    {
        GiftScenes.EnterLobby(game);
        SignalBus.Get<DisplayBubbleChestSignal>().Invoke(
            new(RewardsUtil.CreateGiftDataListFromGenericRewardsList(Gifts.Take(3)), default, game.Screens.Peek()!.Owner, new(0, 1), BubbleChestDisplayKind.ChestToolTip), default);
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
