using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Lets what was bought fly to its place: at home, or where the player is in a level.</summary>
internal static class ShowStorePurchaseRewardsCommand
{
    public static async Task ReturnHomeAndPlayRewards()
    {
        if (UIContainer.Instance is not { } root)
            return;
        var isInLevel = ServiceLocator.Get<IGameStateManager>() is { IsInLevel: true };
        if (!isInLevel && !root.MenuManager.IsInMainScreen)
            root.MenuManager.OpenPageSlowly(MenuManager.MainScreenIndex);
        await Wait.NextFrame();
        if (isInLevel && CoinVisualizer.InSight == null)
            PlayerData.ClaimCoinQue();
        CollectibleAnimationManager.Instance.GiveAllUnseenGifts();
    }
}
