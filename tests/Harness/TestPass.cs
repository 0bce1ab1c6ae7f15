using System.Text.Json.Nodes;
using Oravine.Game.Events.SeasonPass;

namespace Oravine.Harness;

/// <summary>The shipped season passes, played by their real buttons.</summary>
public static class TestPass
{
    /// <summary>The first day of an orchard pass.</summary>
    private static readonly DateTime FirstDay = new(2027, 1, 6, 9, 0, 0);

    /// <param name="edit">Changes the calendar's entry.</param>
    public static TestGame WithPass(this TestGame game, int day = 0, Action<JsonObject>? edit = null)
    {
        (game.HasPass, game.Level, game.Date) = (true, Math.Max(game.Level, 25), FirstDay.AddDays(day));
        game.Toggles.TryAdd(QiroPassLiveOpConst.FtueKey, game.HasLessons);
        if (edit != null)
            game.Backend.Edit("calendar", calendar => edit(calendar["events"]!["season-pass"]!.AsObject()));
        return game;
    }

    /// <summary>
    /// A short path: its missions end at 0, 10, 30 and 60 points and its vault's at 80 and 100, for 50 and 70 coins. Each win
    /// brings 5 points; the start pays a buyer 100 coins.
    /// </summary>
    public static TestGame WithShortPass(this TestGame game, int day = 0, Action<JsonObject>? edit = null) => game.WithPass(day, entry =>
    {
        entry["data"]!["path"] = JsonNode.Parse("""
            {
              "pointsPerWin": 5,
              "start": { "free": [{ "type": "basic", "subType": 4, "amount": 1 }], "paid": [{ "type": "basic", "subType": 4, "amount": 100 }] },
              "missions": [
                { "points": 10, "free": [{ "type": "basic", "subType": 4, "amount": 2 }], "paid": [{ "type": "basic", "subType": 4, "amount": 200 }] },
                { "points": 20, "free": [{ "type": "basic", "subType": 4, "amount": 3 }], "paid": [{ "type": "basic", "subType": 4, "amount": 300 }] },
                { "points": 30, "free": [{ "type": "basic", "subType": 4, "amount": 4 }] }
              ],
              "vault": [{ "points": 20, "coins": 50 }, { "points": 20, "coins": 70 }]
            }
            """);
        edit?.Invoke(entry);
    });

    /// <summary>Starts before the path, past the pop-up that announces the pass.</summary>
    public static TestGame StartPass(this TestGame game)
    {
        if (game.HasAlbum)
            game.StartWithAlbum();
        else
            game.Start();
        game.PressWhenReady("Pass start/Continue");
        game.WaitForPath();
        return game;
    }

    public static QiroPassLiveOpData? Pass(this TestGame game) => game.Get<IQiroPassEventsManager>().GetMostPriorityEventData();

    public static void OpenPass(this TestGame game)
    {
        game.PressWhenReady($"Badge {game.Pass()!.EventId}");
        game.WaitForPath();
    }

    public static void WaitForPath(this TestGame game)
    {
        game.RunUntil(() => game.IsVisible("Missions"));
        game.Run(0.6);
    }

    public static void ClosePass(this TestGame game)
    {
        game.PressWhenReady("Pass/Close");
        game.RunUntil(() => !game.IsVisible("Missions"));
    }

    /// <summary>Waits until its price can be pressed: a button that costs something ignores early fingers.</summary>
    public static void OpenOffer(this TestGame game, string opener = "Activate")
    {
        game.PressWhenReady(opener);
        game.RunUntil(() => game.IsVisible("Pass offer"));
        game.Run(1);
    }

    /// <summary>Pays in the open offer, and is thanked.</summary>
    public static void PayForPass(this TestGame game, string button = "Buy")
    {
        game.Press($"Pass offer/{button}");
        game.PressWhenReady("PLATFORM_BUY");
        game.WaitForScreen("PurchaseCompletedPopUp");
    }

    /// <summary>Buys the pass from its open path.</summary>
    public static void BuyPass(this TestGame game)
    {
        game.OpenOffer();
        game.PayForPass();
        game.PressWhenReady("CONTINUE");
        game.PressWhenReady("Claim perks");
        game.Run(3);
    }
}
