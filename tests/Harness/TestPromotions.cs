using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;

namespace Oravine.Harness;

/// <summary>Leads tests and pictures to the shipped promotions.</summary>
public static class TestPromotions
{
    // The last day of each one's first run; 1 March 2027 is a day 1 of the calendar.
    private static readonly Dictionary<string, int> LastDays = new() { ["garden"] = 3, ["orchard"] = 4, ["pond"] = 7, ["picnic"] = 7, ["toys"] = 11, ["workshop"] = 14, ["partners"] = 1 };

    /// <summary>Before the start: lets this promotion run, alone and without its triggers, for a player who is far enough.</summary>
    /// <param name="edit">Changes its configuration.</param>
    public static TestGame WithPromotion(this TestGame game, string name, Action<JsonObject>? edit = null)
    {
        (game.HasPromotions, game.Level, game.Date) = (true, Math.Max(game.Level, 21), new DateTime(2027, 3, LastDays[name], 9, 0, 0));
        game.Backend.Edit("calendar", calendar =>
        {
            var all = calendar["promotions"]!.AsObject();
            foreach (var other in all.Select(entry => entry.Key).Where(key => key != name && !key.StartsWith("booster-")).ToList())
                all.Remove(other);
            all[name]!.AsObject().Remove("fromLevel");
            var data = all[name]!["data"]!.AsObject();
            data["displayTriggers"] = new JsonArray();
            edit?.Invoke(data);
        });
        return game;
    }

    /// <summary>An edit that lets every mission begin with so much progress.</summary>
    public static Action<JsonObject> Progress(int progress) => data =>
    {
        foreach (var offer in data["offers"]!.AsArray())
            offer!["mission"]?["progress"] = progress;
    };

    /// <summary>Tells the game of an event about partners that has no offers and no pop-up.</summary>
    public static void AnnouncePartners(this TestGame game, bool hasButton)
    {
        var config = Json.Read<PromotionLiveOpConfig>($$"""{ "type": "invite_partner", "endDate": {{long.MaxValue}}, "config": { "buttonEnable": {{(hasButton ? "true" : "false")}} } }""")!;
        SignalBus.Get<PromotionRegisterSignal>().Invoke(config.Type, new(config, "spring"));
        game.Run(0.1);
    }

    public static PromotionLiveOp? Promotion(this TestGame game, string name) =>
        game.Get<ILiveOpsService>().GetActiveEvents<PromotionLiveOp>().FirstOrDefault(promotion => promotion.Id.StartsWith(name));

    public static PromotionPopupView? PromotionPopUp(this TestGame game) => game.Get<IPopupService>().PopupsContainer?.GetBelow<PromotionPopupView>();

    /// <summary>Presses the badge, and runs until the pop-up has come in.</summary>
    public static TestGame OpenPromotion(this TestGame game)
    {
        game.PressWhenReady("Promotion icon");
        game.RunUntil(() => game.PromotionPopUp() != null);
        game.Run(1.2);
        return game;
    }

    /// <summary>Presses an offer, pays if the store asks, and lets the claim play.</summary>
    public static void TakeOffer(this TestGame game, string offerId)
    {
        // A price ignores presses in its first moments on the screen.
        game.RunUntil(() => game.CanPress($"Offer {offerId}"));
        game.Run(0.6);
        game.Press($"Offer {offerId}");
        game.Run(0.6);
        if (game.IsVisible("PLATFORM_BUY"))
        {
            game.PressWhenReady("PLATFORM_BUY");
            game.WaitForScreen("PurchaseCompletedPopUp");
            game.PressWhenReady("CONTINUE");
            game.Run(0.6);
        }

        game.Run(1.2);
    }
}
