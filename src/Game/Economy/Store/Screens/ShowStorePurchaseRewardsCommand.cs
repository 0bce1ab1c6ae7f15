using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Lets what was bought fly to its place on the lobby's home page.</summary>
public sealed class ShowStorePurchaseRewardsCommand : ICommand
{
    public static async Task ReturnHomeAndPlayRewards()
    {
        if (UIContainer.Instance is not { } root)
            return;

        if (!root.MenuManager.IsInMainScreen)
            root.MenuManager.OpenPage(MenuManager.MainScreenIndex);
        await Wait.NextFrame();
        CollectibleAnimationManager.Instance.GiveAllUnseenGifts();
    }

    public void Execute() => ReturnHomeAndPlayRewards().Forget(ErrorTags.IAP);
}

/// <summary>What follows when the player has read the thanks for a purchase in the store.</summary>
internal static class StorePurchaseClaim
{
    /// <param name="hasPendingRewardsAnimation">The goods were queued, and have still to fly.</param>
    /// <param name="isDynamic">Only a pack of the dynamic store counts as claimed; after any other product the promotions still hear of a want of coins.</param>
    public static void Finish(bool hasPendingRewardsAnimation, bool isDynamic = false)
    {
        if (isDynamic)
            SignalBus.Get<StorePurchaseClaimedSignal>().Invoke();
        Close();
        if (hasPendingRewardsAnimation)
            new ShowStorePurchaseRewardsCommand().Execute();
    }

    /// <summary>What waited for lives behind the store goes on when it closes, and must find them.</summary>
    public static void Close()
    {
        LifeSystemData.ClaimLifeQueue();
        new CloseStoreCommand(CloseStoreReason.Purchase).Execute();
    }
}
