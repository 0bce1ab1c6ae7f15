using System.Text.Json.Nodes;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.WeeklyPass;

namespace Oravine.Game.Tests.Events.WeeklyPass;

/// <summary>A week from its announcement to the next one, by its real buttons.</summary>
public sealed class WeeklyPassJourneyTests : IDisposable
{
    private const string Path = "QiroPassMainPopUp";

    private readonly TestGame _game = new() { Level = 31 };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_joins_wins_claims_buys_and_collects_before_the_next_week(bool diesWhileCollecting)
    {
        _game.WithWeeklyPass(Short, premium => premium["ìsPremiumPassEnable"] = false).Start();
        _game.PressWhenReady("QiroPassStartedPopUp/Join");
        Close();

        // The first attempt brings three cups, which are the first two steps.
        _game.WinLevel();
        _game.GoHome();
        _game.RunUntil(() => _game.CanPress(Path + "/Close"));
        var coins = PlayerData.Coin;
        _game.Press(Path + "/Claim");
        _game.Run(1);
        Assert.Equal(coins + 1, PlayerData.Coin);

        _game.Press(Path + "/Activate");
        _game.Run(1.5);
        _game.Press("Buy weekly pass");
        _game.PressWhenReady("PLATFORM_BUY");
        _game.WaitForScreen("PurchaseCompletedPopUp");
        _game.PressWhenReady("CONTINUE");
        _game.RunUntil(() => _game.CanPress(Path + "/Active ticket"));
        Close();

        _game.Skip(TimeSpan.FromHours(24));
        coins = PlayerData.Coin;
        _game.PressWhenReady("Weekly pass");
        _game.PressWhenReady("Collect all");
        if (diesWhileCollecting)
        {
            _game.Kill();
            _game.Start();
        }

        _game.Run(4);
        Assert.Equal(coins + 10, PlayerData.Coin);
        Assert.False(_game.WeeklyPass().IsPurchasedAndLive());

        _game.Skip(TimeSpan.FromDays(6));
        _game.Restart();
        _game.PressWhenReady("QiroPassStartedPopUp/Join");
        Close();
        Assert.Equal((coins + 10, QiroPassState.Active), (PlayerData.Coin, _game.WeeklyPass().GetLastInfo().qiroPassState));
    }

    // A day long; its steps bring 1, 10 and 100 coins.
    private static void Short(JsonObject config)
    {
        config["durationInHours"] = 24;
        config["qiroPassSteps"] = JsonNode.Parse("""
            [
              { "neededCupPerStep": 1, "isFree": true, "rewardInfo": { "giftDataList": [{ "amount": 1, "type": 0, "giftType": 4 }] } },
              { "neededCupPerStep": 2, "isFree": false, "rewardInfo": { "giftDataList": [{ "amount": 10, "type": 0, "giftType": 4 }] } },
              { "neededCupPerStep": 9, "isFree": false, "rewardInfo": { "giftDataList": [{ "amount": 100, "type": 0, "giftType": 4 }] } }
            ]
            """);
    }

    private void Close()
    {
        _game.PressWhenReady(Path + "/Close");
        _game.Run(1);
    }
}
