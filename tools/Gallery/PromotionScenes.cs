using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Lives;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>The shipped promotions, with their offers in all the states that they can be in.</summary>
internal static class PromotionScenes
{
    [PlayedScene("promotion/picnic")]
    private static void Picnic(TestGame game) => Open(game, "picnic");

    [PlayedScene("promotion/picnic-info")]
    private static void Info(TestGame game) => Open(game, "picnic").Press("Info");

    [PlayedScene("promotion/picnic-banner")]
    private static void Banner(TestGame game)
    {
        game.Toggles["single_promotion_banners"] = true;
        game.Defaults["banner_single_promotion_priority"] = "-1";
        game.WithPromotion("picnic").Start().Run(1);
        LifeSystemData.LooseLife();
        game.Screens.OpenScreen(NoLifesleftPopupScreen.Name);
    }

    [PlayedScene("promotion/orchard")]
    private static void Orchard(TestGame game)
    {
        game.Prepare = () => PlayerData.Coin = 1000;
        Open(game, "orchard");
        foreach (var step in (string[])["step1", "step2", "step3"])
            game.TakeOffer(step);
    }

    [PlayedScene("promotion/toys")]
    private static void Toys(TestGame game) => Open(game, "toys");

    [PlayedScene("promotion/pond")]
    private static void Pond(TestGame game) => Open(game, "pond", TestPromotions.Progress(3)).TakeOffer("pond1");

    [PlayedScene("promotion/garden")]
    private static void Garden(TestGame game)
    {
        game.WithPromotion("garden", TestPromotions.Progress(3)).Date -= TimeSpan.FromDays(1);
        game.Start().OpenPromotion().Run(3);
    }

    [PlayedScene("promotion/workshop")]
    private static void Workshop(TestGame game) => Open(game, "workshop", TestPromotions.Progress(6)).TakeOffer("free1");

    /// <summary>An album adds its packs to the rewards.</summary>
    [PlayedScene("promotion/workshop-packs")]
    private static void WorkshopPacks(TestGame game) => game.WithPromotion("workshop", TestPromotions.Progress(6)).StartWithAlbum().OpenPromotion();

    [PlayedScene("promotion/workshop-bought")]
    private static void WorkshopBought(TestGame game) => Open(game, "workshop", TestPromotions.Progress(6)).TakeOffer("golden");

    /// <summary>The lanes' second badge, after they have opened by themselves.</summary>
    [PlayedScene("promotion/workshop-on-map")]
    private static void WorkshopOnMap(TestGame game)
    {
        game.WithExpedition().WithPromotion("workshop", TestPromotions.Progress(3)).EnterExpedition();
        game.RunUntil(() => game.PromotionPopUp() != null);
        game.Run(1.2);
        game.Press("Close");
        game.RunUntil(() => game.PromotionPopUp() == null);
    }

    [PlayedScene("promotion/groups")]
    private static void Groups(TestGame game)
    {
        game.WithPromotion("pond", data =>
        {
            TestPromotions.Progress(3)(data);
            data["theme"] = JsonNode.Parse("""{ "localPath": "Promotions/Groups" }""");
            data["offersGroups"] = JsonNode.Parse("""[{ "id": "a", "offersIndex": [3, 4, 5], "type": "removedGroup" }, { "id": "b", "index": 1, "offersIndex": [0, 1, 2] }]""");
        }).Start().Run(1);
        SignalBus.Get<SettingBadgeButtonClickSignal>().Invoke(game.Promotion("pond")!.Id);
    }

    [PlayedScene("promotion/badges")]
    private static void Badges(TestGame game)
    {
        (game.HasPromotions, game.Level, game.Date) = (true, 21, new DateTime(2027, 3, 2, 9, 0, 0));
        game.Start();
    }

    [PlayedScene("promotion/booster")]
    private static void Booster(TestGame game)
    {
        game.WithPromotion("toys").Start().EnterLevel();
        game.Get<BoosterManager>().TriggerInLevelBoosterPurchasePopupBasedOnBoosterType(BoosterType.Claw);
    }

    private static TestGame Open(TestGame game, string name, Action<JsonObject>? edit = null) => game.WithPromotion(name, edit).Start().OpenPromotion();
}
