using System.Numerics;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Lobby;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Shows how bought coins reach their counter: at home they fly there, in a level the counter takes them at once.</summary>
internal static class ShowStorePurchaseRewardsCommand
{
    public static async Task ReturnHomeAndPlayRewards()
    {
        if (UIContainer.Instance is not { } root)
            return;
        if (ServiceLocator.Get<IGameStateManager>() is { IsInLevel: true })
        {
            PlayerData.ClaimCoinQue();
            EventManager.InvokeCoinArrived();
            return;
        }

        if (!root.MenuManager.IsInMainScreen)
            root.MenuManager.OpenPageSlowly(MenuManager.MainScreenIndex);
        await Wait.NextFrame();
        root.CurrencyVisualizerContainer.CollectCoins(Vector3.Zero);
    }
}
