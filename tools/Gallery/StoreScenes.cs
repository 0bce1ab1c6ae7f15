using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Tools.Gallery;

/// <summary>The coin store in all its states.</summary>
internal static class StoreScenes
{
    [PlayedScene("store/pop-up")]
    private static void PopUp(TestGame game)
    {
        game.Prepare = () => PlayerData.Coin = 1250;
        game.Start();
        game.PressWhenReady("Coins");
    }

    [PlayedScene("store/offline")]
    private static void Offline(TestGame game)
    {
        game.Start().Close();
        game.LoseConnection();
        game.Start();
        game.PressWhenReady("Coins");
    }

    [PlayedScene("store/sale")]
    private static void Sale(TestGame game)
    {
        game.Date = new(2026, 1, 10, 9, 30, 0);
        PopUp(game);
    }

    /// <summary>As a page of the lobby, with everything that is for sale.</summary>
    [PlayedScene("store/page")]
    private static void Page(TestGame game) => game.Start().PressWhenReady("TAB_STORE");

    [PlayedScene("store/question")]
    private static void Question(TestGame game)
    {
        PopUp(game);
        game.Get<InAppController>().BuyProduct(new("qiro.bundle2"));
    }

    [PlayedScene("store/waiting")]
    private static void Waiting(TestGame game)
    {
        PopUp(game);
        game.Get<InAppManager>().ActivateLoadingBar();
    }

    [PlayedScene("store/bought")]
    private static void Bought(TestGame game)
    {
        Question(game);
        game.PressWhenReady("PLATFORM_BUY");
    }
}
