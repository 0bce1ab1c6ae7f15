using System.Text.Json.Nodes;

namespace Oravine.Harness;

/// <summary>A calendric win streak in place of the shipped default one.</summary>
public static class CalendricStreaks
{
    public const string EventId = "spring";

    /// <summary>
    /// Before the start: an event runs for two more days, from level 5 on. The second win in a row brings 30 coins, the
    /// third a booster, and the fifth a purple chest with 100 coins and a booster.
    /// </summary>
    public static void RunCalendricStreak(this TestGame game)
    {
        var now = new DateTimeOffset(game.Date);
        game.Backend.Configure("""{ "fortunePathKind": 3 }""");
        game.Backend.Edit("sticky-config", document => document["calendricFortunePathEvents"] = JsonNode.Parse($$"""
            [{
              "id": "{{EventId}}", "firstLevelToShow": 4, "showMaxStreak": true, "showLobbyIcon": true,
              "startDate": {{now.AddDays(-1).ToUnixTimeMilliseconds()}}, "endDate": {{now.AddDays(2).ToUnixTimeMilliseconds()}},
              "calendricFortunePathSteps": [
                { "streakStep": 2, "gifts": [{ "amount": 30, "type": 0, "giftType": 4 }], "chestType": 0 },
                { "streakStep": 3, "gifts": [{ "amount": 1, "type": 1, "giftType": 0 }], "chestType": 0 },
                { "streakStep": 5, "gifts": [{ "amount": 100, "type": 0, "giftType": 4 }, { "amount": 1, "type": 0, "giftType": 0 }], "chestType": 2 }
              ]
            }]
            """));
    }
}
