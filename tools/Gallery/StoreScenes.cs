using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Older;
using Oravine.Game.Economy.Store.PiggyBank;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;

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

    /// <summary>The last of the special offers, which also makes a booster free for a while.</summary>
    [PlayedScene("store/third-offer")]
    private static void ThirdOffer(TestGame game)
    {
        game.Start();
        foreach (var bought in (string[])["qiro.starterbundle", "qiro.offer2"])
            StoreData.AddDynamicInAppToBuyHistory(new() { packId = bought, isSpecialOffer = true });
        game.PressWhenReady("TAB_STORE");
    }

    [PlayedScene("store/question")]
    private static void Question(TestGame game)
    {
        PopUp(game);
        game.Get<InAppController>().BuyProduct(new("qiro.match.bundle2"));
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

    [PlayedScene("store/without-revamp")]
    private static void WithoutRevamp(TestGame game)
    {
        game.Toggles["store_rewards_revamp"] = false;
        PopUp(game);
    }

    [PlayedScene("store/newer")]
    private static void Newer(TestGame game)
    {
        game.Toggles["storeV2"] = false;
        WithoutRevamp(game);
    }

    [PlayedScene("store/newer-sale")]
    private static void NewerSale(TestGame game)
    {
        (game.Date, game.Toggles["storeV2"]) = (new(2026, 1, 10, 9, 30, 0), false);
        PopUp(game);
    }

    [PlayedScene("store/older")]
    private static void Older(TestGame game)
    {
        game.Toggles["storeV2"] = false;
        game.Start();
        NewStoreConfigData.Instance.model.isNewStoreEnable = false;
        game.PressWhenReady("Coins");
    }

    [PlayedScene("store/older-all")]
    private static void OlderAll(TestGame game)
    {
        game.Date = new(2026, 1, 10, 9, 30, 0);
        Older(game);
        game.PressWhenReady("More");
    }

    [PlayedScene("store/return-offer")]
    private static void ReturnOffer(TestGame game) => game.Start().Screens.OpenScreen(StoreReturnPopUp.Name);

    /// <summary>The cards of both season passes, the older store's row, and the button of stores that can restore.</summary>
    [PlayedScene("store/passes")]
    private static void Passes(TestGame game)
    {
        game.Toggles["only_premium_qiro_pass"] = true;
        PopUp(game);
        game.Run(1);
        var (older, row) = (QiroPassBundleViewer.Build(), new QiroPassStoreItem(game.Get<StorePasses>()));
        older.InitializeBundle(game.Get<DynamicInAppModelConverterService>().GetCurrentFunnelInAppBundleParam()!, OpenStoreReason.Play, "", isFailScreen: false);
        row.Initialize(new(), default, null, null!);
        var newer = Templates.Create(QiroPassV2BundleView.Template);
        game.Services.InjectTree(newer);
        var shelves = game.Find("DynamicStorePopUp/Rows")!;
        shelves.DestroyChildren();
        shelves.Add(new Column(48) { Content = [older.Card, newer, row, RestoreButtonController.Build()] });
    }

    [PlayedScene("store/piggy-bank")]
    private static void PiggyBank(TestGame game) => OpenPiggyBank(game, coins: 480);

    [PlayedScene("store/piggy-bank-full")]
    private static void FullPiggyBank(TestGame game) => OpenPiggyBank(game, coins: 2400);

    [PlayedScene("store/piggy-bank-screen")]
    private static void Vault(TestGame game) => game.Start().Screens.OpenScreen(PiggyBankScreen.Name);

    [PlayedScene("store/refill-bundle")]
    private static void RefillBundle(TestGame game)
    {
        game.Level = 30;
        game.Start();
        LifeSystemData.LooseLife(5);
        game.PressWhenReady("Lives");
    }

    private static void OpenPiggyBank(TestGame game, int coins)
    {
        game.Start().Run(1);
        PiggyBankData.Coins = coins;
        game.Screens.OpenScreen(PiggyBankPopUp.Name, new PiggyBankPopUpArguments(RequestFrom.UserClick));
    }
}
