using System.Text.Json.Nodes;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.MassComp;

namespace Oravine.Game.Tests.LiveOps;

public sealed class CompensationTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 12 };

    private string Player => _game.Backend.Server.Office.Players[0];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("nothing")]
    [InlineData("kill before")]
    [InlineData("kill after")]
    [InlineData("lost connection")]
    public void A_compensation_is_paid_once_whatever_happens_around_its_claim(string trouble)
    {
        _game.AllowErrors("Acknowledge rewards is failed");
        Compensate("""{ "outage": { "title": "We were away", "gifts": [{ "subType": 4, "amount": 300 }] } }""");
        _game.Start().RunUntil(() => _game.CanPress("CLAIM"));
        var coins = PlayerData.Coin;
        if (trouble == "kill before")
        {
            _game.Kill();
            _game.Start().RunUntil(() => _game.CanPress("CLAIM"));
        }

        Assert.Equal("We were away", _game.Text("Headline"));
        if (trouble == "lost connection")
            _game.LoseConnection();
        _game.Press("CLAIM");
        _game.RunUntil(() => !_game.IsVisible(MassCompPopupView.PopupName));
        _game.Run(trouble == "kill after" ? 0.1 : 4);
        _game.Kill();
        _game.Network.IsConnected = true;

        _game.Start().Run(6);
        Assert.Equal((coins + 300, false), (PlayerData.Coin, _game.IsVisible(MassCompPopupView.PopupName)));
        Assert.Empty(_game.Backend.Server.Office.HeldRewardIds(Player));
    }

    [Fact]
    public void Each_player_gets_each_compensation_in_its_own_pop_up_unless_they_came_later()
    {
        Compensate("""
            { "one": { "gifts": [{ "subType": 4, "amount": 1 }] }, "two": { "gifts": [{ "subType": 4, "amount": 20 }] },
              "old": { "joinedBefore": "2020-01-01", "gifts": [{ "subType": 4, "amount": 300 }] } }
            """);
        _game.Start();
        ClaimBoth();
        _game.SendReports();
        Assert.Equal(
            [("mass-comp-one", 1, "Sorry!"), ("mass-comp-two", 20, "Sorry!")],
            _game.Events("mass_comp_popup_shown").Select(shown => ((string)shown["reward_id"]!, (int)shown["reward_coins"]!, (string)shown["title"]!)));
        Assert.Equal(2, _game.Events("mass_comp_button_click").Count);

        _game.SwitchTo("second");
        ClaimBoth();

        void ClaimBoth()
        {
            var coins = PlayerData.Coin;
            for (var i = 0; i < 2; i++)
            {
                _game.PressWhenReady("CLAIM");
                _game.Run(4);
            }

            Assert.Equal((coins + 21, false), (PlayerData.Coin, _game.IsVisible("CLAIM")));
        }
    }

    [Fact]
    public void Analytics_of_the_backend_that_name_a_reward_do_not_stop_the_claim()
    {
        var coins = StartHolding(Held("r", 50, """ "type": "mass-comp", "analytics": { "reward_coins": "many" }, "data": {} """));
        _game.PressWhenReady("CLAIM");
        _game.Run(4);
        Assert.Equal(coins + 50, PlayerData.Coin);
    }

    [Fact]
    public void The_rewards_of_ended_events_come_in_one_pop_up_and_those_of_a_running_one_wait()
    {
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["sale"] = JsonNode.Parse("""{ "type": "sale", "repeat": "never" }"""));
        var coins = StartHolding(OfEvent("a", 10, "race-1"), OfEvent("b", 200, "sale-20260105"), OfEvent("c", 30, "race-2"));
        _game.PressWhenReady("CLAIM");
        _game.Run(4);
        Assert.Equal((coins + 40, false), (PlayerData.Coin, _game.IsVisible("CLAIM")));

        var claim = _game.Get<ILiveOpsRewardsService>().ClaimAllRewardsOfEvent("sale-20260105");
        _game.PressWhenReady("CLAIM");
        _game.Finish(claim);
        Assert.Equal(coins + 240, PlayerData.Coin);

        static string OfEvent(string id, int coins, string eventId) => Held(id, coins, $$""" "type": "race", "data": { "eventId": "{{eventId}}" } """);
    }

    private static string Held(string id, int coins, string source) =>
        $$"""{ "id": "{{id}}", "gifts": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": {{coins}} }], "source": { {{source}} } }""";

    private int StartHolding(params string[] rewards)
    {
        _game.Start().Close();
        _game.Backend.Server.Office.HoldRewards(Player, $"[{string.Join(',', rewards)}]");
        _game.Start();
        return PlayerData.Coin;
    }

    private void Compensate(string json) => _game.Backend.Edit("compensations", all =>
    {
        foreach (var (name, entry) in JsonNode.Parse(json)!.AsObject())
            all[name] = entry!.DeepClone();
    });
}
