/*
 * Runs the greetings a player meets on entering the lobby against a whole simulated game: the
 * daily reward, the gift for coming back, gifts from welcome links and the daily login card. A
 * test builds a TestGame with a level, date and link, starts it, then drives it by waiting for
 * screens, pressing buttons and letting time run. Kill, Close and a new Start stand for sessions,
 * with saved data carried from one to the next. Services are asked for again after a start, and
 * the proof lies in coins, top screen, saved cycle ends and reported events.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.DailyLogin;
using Oravine.Game.Economy.Rewards.Greetings;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.WelcomeBack;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Economy;

public sealed class GreetingTests
{
    private const string Link = "oravine://welcome?gift=valley";

    [Fact]
    public void The_daily_reward_is_paid_once_in_each_cycle_also_over_a_kill_in_mid_flight()
    {
        using var game = new TestGame { Level = 12, HasDailyReward = true, Date = new(2027, 5, 10, 15, 20, 0) }.Start();
        game.WaitForScreen(DailyRewardPopUp.Name);
        // Read once the pop-up is open and before the claim, so the later differences hold only
        // what the claims paid.
        var coins = PlayerData.Coin;

        game.PressWhenReady("Claim");
        // The game is killed 0.3 seconds after the press, while the claim is still being shown.
        // The next start must then find the 50 coins paid and the lobby on top, not the pop-up
        // again.
        game.Run(0.3);
        game.Kill();
        game.Start().Run(2);
        Assert.Equal((coins + 50, MenuManager.LobbyScreen), (PlayerData.Coin, game.TopScreen));
        // What is stored is the end of the claimed cycle and not the moment of the claim: 15:20 on
        // 10 May gives midnight of 11 May.
        Assert.Equal(new(2027, 5, 11), game.Get<ISaveLoadData<DailyRewardDataModel>>().Load().lastClaimedCycleEndDateTime);

        game.Close();
        // Days left out are not made up for: the cycle claimed on 14 May adds 50, for 100 in all,
        // and moves the stored end to 15 May.
        game.Date = new(2027, 5, 14, 10, 0, 0);
        game.Start().WaitForScreen(DailyRewardPopUp.Name);
        game.PressWhenReady("Claim");
        game.RunUntil(() => game.Get<IActionSequencerService>().RunningActionName == null);
        Assert.Equal(coins + 100, PlayerData.Coin);
        Assert.Equal(new(2027, 5, 15), game.Get<ISaveLoadData<DailyRewardDataModel>>().Load().lastClaimedCycleEndDateTime);
    }

    /// <summary>
    /// Days are offsets from 12 May 2027, one session each. In the first row a gift is taken 400
    /// days ahead; back on day 1 nothing is given, and on day 2 gifts go on, so the false clock has
    /// cost one gift instead of 400 days of them.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 400, 1, 2 }, new[] { true, true, false, true })]
    [InlineData(new[] { 0, 3, 1, 1, 2, 3 }, new[] { true, true, false, false, true, true })]
    [InlineData(new[] { 20, 0, 20, 21 }, new[] { true, false, false, true })]
    public void A_wrong_clock_brings_no_gift_and_costs_one_at_most(int[] days, bool[] gifts)
    {
        using var game = new TestGame { Level = 5, HasDailyReward = true, Date = new(2027, 5, 12, 17, 30, 0) }.Start();
        // Select is lazy, so the sessions run one by one as the assertion enumerates them, and
        // each depends on what the earlier ones saved.
        Assert.Equal(gifts, days.Select(day =>
        {
            game.Close();
            game.Date = new DateTime(2027, 5, 12, 17, 30, 0).AddDays(day);
            game.Start();
            var (service, config) = (game.Get<IDailyRewardService>(), game.Get<ISaveLoadData<DailyRewardConfigDataModel>>());
            // Saved again in each session before the question is asked. Level 5 lies above the
            // first level of 4, so a refusal can only come from the clock.
            config.Save(new() { isActive = true, firstLevelToShow = 4, giftDataList = [new(7, 0, GiftType.Coin)] });
            var isEligible = service.IsEligibleToGetReward();
            if (isEligible)
                service.OnClaimReward();
            return isEligible;
        }));
    }

    /// <summary>
    /// In the first row the leap to day 400 brings the pop-up, and after the return to day 1 even
    /// day 800 brings none. In the second the leap to day 10 brought nothing, so it costs nothing,
    /// and day 30 still greets.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 400, 1, 800, 2 }, new[] { false, true, false, false, false })]
    [InlineData(new[] { 0, 10, 1, 30 }, new[] { false, false, false, true })]
    [InlineData(new[] { 30, 5, 6, 31, 60 }, new[] { false, false, false, false, true })]
    public void A_wrong_clock_brings_no_gift_for_coming_back_and_costs_only_what_it_has_brought(int[] days, bool[] gifts)
    {
        using var game = new TestGame { Level = 12 };
        Assert.Equal(gifts, days.Select(day =>
        {
            // The first round has no running game to close; later ones must end the session before
            // the date changes.
            if (game.IsRunning)
                game.Close();
            game.Date = new DateTime(2027, 5, 12).AddDays(day);
            return game.Start().TopScreen == WelcomeBackPopUp.Name;
        }));
    }

    [Fact]
    public void A_cycle_keeps_the_rules_under_which_it_began()
    {
        using var game = new TestGame { Level = 5, HasDailyReward = true, Date = new(2027, 5, 12, 17, 30, 0) }.Start();
        var (service, config) = (game.Get<IDailyRewardService>(), game.Get<ISaveLoadData<DailyRewardConfigDataModel>>());
        Assert.False(service.IsEligibleToGetReward());

        // With cycles of six hours, 17:30 falls into the one from 12:00 to 18:00. The eligibility
        // check on the next line comes before the second save, so this cycle is already under way
        // when the rules change.
        config.Save(new() { isActive = true, firstLevelToShow = 4, rewardCycleInHours = 6, giftDataList = [new(7, 0, GiftType.Coin)] });
        Assert.True(service.IsEligibleToGetReward());
        config.Save(new() { isActive = true, firstLevelToShow = 4, giftDataList = [new(9, 0, GiftType.Coin)] });
        // Both the amount of 7 and the end at 18:00 outlast the new configuration; the 9 appears
        // only once the claim has finished the cycle.
        Assert.Equal((7, new DateTime(2027, 5, 12, 18, 0, 0)), (service.GetGiftDataList()[0].amount, service.GetCurrentSchedule().endDateTime));

        service.OnClaimReward();
        Assert.Equal((false, 9), (service.IsEligibleToGetReward(), service.GetGiftDataList()[0].amount));
    }

    [Fact]
    public void A_welcome_link_pays_once_even_when_another_arrives_meanwhile_and_the_daily_reward_follows()
    {
        using var game = new TestGame { Level = 12, Link = Link, HasDailyReward = true }.Start();
        game.WaitForScreen(WelcomeBackScreen.Name);
        var coins = PlayerData.Coin;

        // Arrives while the window of the first link is open. The report must still name valley,
        // and no mark for the other gift may be left in the preferences.
        Platform.ReceiveLink("oravine://welcome?gift=other");
        game.PressWhenReady("Claim");
        game.WaitForScreen(DailyRewardPopUp.Name);
        game.SendReports();
        Assert.Equal("valley", (string?)Assert.Single(game.Events("WelcomeBackClickedClaimed"))["welcomebackid"]);
        Assert.False(Preferences.Current.Has("welcome_other"));

        // The link stays set on the game across the kill, yet the coins remain at 300 more. The
        // daily reward was not claimed, so its pop-up returns.
        game.Kill();
        game.Start().WaitForScreen(DailyRewardPopUp.Name);
        Assert.Equal(coins + 300, PlayerData.Coin);
    }

    [Fact]
    public void Who_closed_the_window_in_a_level_is_greeted_once_after_it()
    {
        using var game = new TestGame { Level = 12, HasDailyReward = true }.Start();
        // Takes the daily reward of the first day, so that the one met 30 days later belongs to a
        // new cycle.
        game.PressWhenReady("Claim");
        game.EnterLevel();
        game.Close();

        game.Date = game.Date.AddDays(30);
        game.Backend.Edit("compensations", all => all["outage"] = JsonNode.Parse("""{ "gifts": [{ "subType": 4, "amount": 300 }] }"""));
        game.Link = Link;
        game.Start();
        // The window was closed inside a level, and the new session can win that level without
        // entering one first. Greetings are expected only after the return to the lobby.
        game.WinLevel();
        game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        // The order is part of the test: welcome link, coming back, daily reward, one more claim,
        // and then a lobby whose Play button can be pressed.
        game.WaitForScreen(WelcomeBackScreen.Name);
        game.PressWhenReady("Claim");
        game.WaitForScreen(WelcomeBackPopUp.Name);
        game.PressWhenReady("WELCOME_BACK_CLAIM");
        game.WaitForScreen(DailyRewardPopUp.Name);
        game.PressWhenReady("Claim");
        game.PressWhenReady("CLAIM");
        game.PressWhenReady("Play");

        game.WinLevel();
        // A day later the way from the level to the Play button needs no claim in between.
        game.Date = game.Date.AddDays(1);
        game.GoHome();
        game.PressWhenReady("Play");
    }

    /// <summary>
    /// One case for each way to miss: an unknown gift, two gifts, another host, another scheme, and
    /// text that is no valid address.
    /// </summary>
    [Theory]
    [InlineData("oravine://welcome?gift=unknown")]
    [InlineData("oravine://welcome?gift=valley&gift=b")]
    [InlineData("oravine://home?gift=valley")]
    [InlineData("https://welcome?gift=valley")]
    [InlineData("oravine://[?%")]
    public void Other_links_show_nothing(string link)
    {
        using var game = new TestGame { Level = 12, Link = link }.Start();

        game.Run(1);

        // An empty sequencer matters as much as the screen, since an action still running could
        // open a window later.
        Assert.Equal((MenuManager.LobbyScreen, null), (game.TopScreen, game.Get<IActionSequencerService>().RunningActionName));
    }

    [Theory]
    [InlineData(4, 100)]
    [InlineData(7, 250)]
    public void The_card_of_the_day_turns_by_itself_and_pays_at_the_next_tap(int day, int reward)
    {
        using var game = new TestGame { Level = 30 }.Start();
        var (coins, completions) = (PlayerData.Coin, 0);
        var popUp = (DailyLoginPopUp)game.Screens.OpenScreen(DailyLoginPopUp.Name, new DailyLoginScreenArguments(day, () => completions++));
        // After 1.2 seconds the front is hidden without a tap, but the coins have not moved:
        // turning and paying are separate steps.
        game.Run(1.2);
        Assert.Equal((coins, false), (PlayerData.Coin, game.Find($"Day {day}")!.Find("Front")!.Active));

        game.Press("Anywhere");
        // A second tap straight after the first; one reward and one completion show that it is not
        // counted twice.
        popUp.OnFingerDown();
        game.Run(3);

        Assert.Equal((coins + reward, 1, MenuManager.LobbyScreen), (PlayerData.Coin, completions, game.TopScreen));
    }
}
