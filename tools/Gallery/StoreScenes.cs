using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Tools.Gallery;

/// <summary>The coin store in all its states.</summary>
internal static class StoreScenes
{
    [Template("store/pop-up")]
    private static SceneObject PopUp() => Store(Open);

    [Template("store/offline")]
    private static SceneObject Offline() => Store(Open, isOnline: false);

    [Template("store/sale")]
    private static SceneObject Sale()
    {
        Stage.Clock.UtcNow = new(2026, 1, 10, 9, 30, 0, DateTimeKind.Utc);
        return Store(Open);
    }

    /// <summary>As a page of the lobby, with everything that is for sale.</summary>
    [Template("store/page")]
    private static SceneObject Page() => Store(static () =>
    {
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        UIContainer.Instance.MenuManager.OpenPage(0);
    });

    [Template("store/question")]
    private static SceneObject Question() => Store(static () =>
    {
        Open();
        Buy("qiro.bundle2");
    });

    [Template("store/waiting")]
    private static SceneObject Waiting() => Store(static () =>
    {
        Open();
        QiroApplication.RootContainer.Resolve<InAppManager>().ActivateLoadingBar();
    });

    [Template("store/bought")]
    private static SceneObject Bought() => Store(static () =>
    {
        Open();
        UIContainer.Instance!.ScreenManager.OpenScreen("PurchaseCompletedPopUp", new PurchaseCompletedScreenArguments(coinSprite: 3)
        {
            Goods = StoreData.GoodsOf(StoreData.NewInAppModels["qiro.bundle2"]),
        });
    });

    private static void Open() => new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute();

    private static void Buy(string id) => QiroApplication.RootContainer.Resolve<InAppController>().BuyProduct(new(id));

    private static SceneObject Store(Action open, bool isOnline = true)
    {
        QiroApplication.StartServices();
        PlayerData.Coin = 1250;
        if (isOnline)
            SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();
        return new Slot("Game") { Inset = default, Content = [Templates.Create(UIContainer.Template), new Later(open, 0.1f)] };
    }
}
