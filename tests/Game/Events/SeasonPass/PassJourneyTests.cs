using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.Tutorials;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Tests.Events.SeasonPass;

/// <summary>A pass from its start to its end, by its real buttons on the real backend.</summary>
public sealed class PassJourneyTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 30, Prepare = () => PlayerData.Coin = 0 };

    private bool _isClosing;

    private string Id => _game.Pass()!.EventId;

    private int Waiting => _game.Get<IQiroPassIconService>().IconControllers[Id].GetUnclaimedRewardsCount();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Missions_are_won_shown_and_claimed_once_on_both_sides()
    {
        Begin(wins: 9);
        Assert.Equal((3, 45, 3), (_game.Pass()!.State!.MissionIndex, _game.Pass()!.State!.CurrentAmount, Waiting));
        _game.OpenPass();
        _game.RunUntil(() => _game.Text("Mission bar") == "15/30");
        _game.Run(3);
        PressReward("Free", mission: 2);
        _game.Press("Mission 2/Free reward");
        Assert.Equal((3, 2), (PlayerData.Coin, Waiting));

        _game.BuyPass();
        Assert.Equal((103, 4), (PlayerData.Coin, Waiting));
        Assert.True(_game.Get<IPerksService>().IsPerkActive(PerkType.IncreaseLivesRefillTo8));
        PressReward("Paid", mission: 2);
        Assert.Equal((403, 3), (PlayerData.Coin, Waiting));

        _game.ClosePass();
        _game.OpenPass();
        Assert.Equal("15/30", _game.Text("Mission bar"));
        _game.Restart();
        _game.Run(3);
        Assert.Equal((403, 3), (PlayerData.Coin, Waiting));
    }

    [Fact]
    public void The_second_half_of_a_double_click_on_a_claim_does_not_stand_in_the_way_of_the_next_one()
    {
        Begin(wins: 9);
        _game.OpenPass();
        _game.Run(4);
        _game.PressWhenReady(Reward("Free", mission: 1));
        _game.Run(0.2);
        _game.Press("Mission 1/Free reward");
        _game.Run(0.3);
        _game.Press(Reward("Free", mission: 2));
        Assert.Equal(2 + 3, PlayerData.Coin);
    }

    [Fact]
    public void The_first_visit_explains_the_pass()
    {
        _game.Toggles[QiroPassLiveOpConst.FtueKey] = true;
        _game.WithPass().StartPass();
        _game.RunUntil(() => _game.IsVisible("Pass lesson"));
        _game.Run(1);
        _game.Press("Claim Free");
        for (var tap = 0; tap < 2; tap++)
        {
            _game.Run(1.5);
            _game.PressAt(560, 200);
        }

        _game.RunUntil(() => _game.CanPress("Activate"));
        Assert.Equal((50, true), (PlayerData.Coin, _game.Get<TutorialsDataModel>().IsSeenFtue(QiroPassLiveOpConst.SeasonalPass)));
    }

    [Fact]
    public void A_page_that_closes_before_its_lesson_stands_takes_it_along()
    {
        _game.Toggles[QiroPassLiveOpConst.FtueKey] = true;
        _game.WithPass().Start();
        _game.PressWhenReady("Pass start/Continue");
        using var visit = new Subscriptions().On(SignalBus.Get<ShowQiroPassFtueSignal>(), _ => _game.Find("Pass")!.GetBelow<CloseButton>()!.Click());
        _game.RunUntil(() => _game.IsVisible("Pass"));
        _game.RunUntil(() => _game.IsVisible("Pass lesson") || !_game.IsVisible("Pass"));
        for (var looks = 0; looks < 60; looks++)
        {
            Assert.False(_game.IsVisible("Pass lesson"));
            _game.Step();
        }
    }

    [Theory]
    [InlineData(true, 50, 15)]
    [InlineData(false, 0, 70)]
    public void An_ended_pass_pays_the_vault_and_all_that_is_left_before_the_next_begins(bool allowsPartialVault, int vault, int days)
    {
        Begin(wins: 17, entry => entry["data"]!["settings"]!["allowPartialVaultCollection"] = allowsPartialVault);
        Buy();
        _game.Skip(TimeSpan.FromDays(days));
        EndPass();
        if (allowsPartialVault)
            _game.PressWhenReady("Claim vault");
        _game.PressWhenReady("Claim rewards");
        _game.PressWhenReady("Pass start/Continue");
        _game.WaitForPath();
        Assert.Equal(100 + vault + (1 + 2 + 3 + 4) + (200 + 300), PlayerData.Coin);
        Assert.False(_game.Get<IPerksService>().IsPerkActive(PerkType.IncreaseLivesRefillTo8));
        Assert.Equal((0, "0/10"), (_game.Pass()!.State!.CurrentAmount, _game.Text("Mission bar")));
    }

    [Fact]
    public void Only_a_buyer_ends_a_completed_pass_early()
    {
        Begin(wins: 20);
        Assert.False(_game.IsVisible("Pass end"));
        Buy();
        EndPass();
        _game.PressWhenReady("Claim vault");
        _game.PressWhenReady("Claim rewards");
        Assert.Equal(100 + 120 + 10 + 500, PlayerData.Coin);
    }

    public enum Moment { Thanks, Perks, Claim }

    [Theory]
    [InlineData(Moment.Thanks)]
    [InlineData(Moment.Perks)]
    [InlineData(Moment.Claim)]
    public void A_buyer_whose_game_is_killed_gets_everything_once_at_the_next_start(Moment killedAt)
    {
        Begin(wins: 20);
        _game.OpenPass();
        _game.OpenOffer();
        _game.PayForPass();
        if (killedAt != Moment.Thanks)
        {
            _game.PressWhenReady("CONTINUE");
            _game.RunUntil(() => _game.CanPress("Claim perks"));
        }

        if (killedAt == Moment.Claim)
        {
            _game.Press("Claim perks");
            _game.RunUntil(() => PlayerData.Coin > 0);
            _game.Run(0.1);
        }

        _game.Kill();
        _game.Start();
        if (killedAt != Moment.Claim)
            _game.PressWhenReady("Claim perks");
        EndPass();
        _game.RunUntil(() => _game.CanPress("Claim vault"));
        _game.Run(1);
        Assert.Equal(100, PlayerData.Coin);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    [InlineData(12)]
    public void Who_closes_the_window_while_the_receipt_is_checked_has_the_pass_afterwards(int framesUntilAnswer)
    {
        Begin(wins: 0);
        _game.OpenPass();
        _game.OpenOffer();
        _game.Network.Delays = request => request.Address.AbsolutePath.Contains("verify", StringComparison.OrdinalIgnoreCase) && (!_isClosing || framesUntilAnswer-- > 0);
        _game.Press("Pass offer/Buy");
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(0.5);
        _isClosing = true;
        _game.Restart();
        _game.Run(1);
        Assert.True(_game.Get<QiroPassBalanceData>().GetOrCreate(Id).Purchased);
    }

    [Fact]
    public void A_reward_whose_claim_is_cut_short_was_paid_once()
    {
        Begin(wins: 3);
        _game.OpenPass();
        _game.Run(4);
        _game.Press(Reward("Free", mission: 1));
        _game.Step();
        _game.Kill();
        _game.Start();
        Assert.Equal((2, 1), (PlayerData.Coin, Waiting));
        _game.OpenPass();
        Assert.False(_game.IsVisible(Reward("Free", mission: 1)));
    }

    [Fact]
    public void A_pass_that_ended_long_ago_pays_nothing_again_to_a_game_that_starts_offline()
    {
        Begin(wins: 3);
        _game.OpenPass();
        PressReward("Free", mission: 0);
        PressReward("Free", mission: 1);
        _game.ClosePass();
        Assert.Equal(0, Waiting);
        _game.LoseConnection();
        _game.Run(20);
        _game.Skip(TimeSpan.FromDays(30));
        _game.Restart();
        _game.PressWhenReady("WELCOME_BACK_CLAIM");
        _game.RegainConnection();
        _game.PressWhenReady("Pass end/Continue");
        _game.Run(3);
        Assert.False(_game.IsVisible("Claim rewards"));
    }

    [Fact]
    public void A_pass_that_ends_before_an_offline_start_pays_what_was_won_since_the_last_list()
    {
        Begin(wins: 0);
        Buy();
        _game.ReportWins(9);
        _game.Close();
        _game.Network.IsConnected = false;
        _game.Skip(TimeSpan.FromDays(15));
        _game.Start();
        _game.Run(3);
        _game.RegainConnection();
        EndPass();
        _game.PressWhenReady("Claim rewards");
        Assert.Equal(100 + (1 + 2 + 3) + (200 + 300), PlayerData.Coin);
    }

    [Fact]
    public void A_clock_that_runs_ahead_offline_does_not_end_the_pass()
    {
        Begin(wins: 3);
        Buy();
        _game.LoseConnection();
        _game.Run(20);
        _game.Clock.UtcNow += TimeSpan.FromDays(15);
        _game.Restart();
        _game.Run(3);
        _game.Clock.UtcNow -= TimeSpan.FromDays(15);
        _game.RegainConnection();
        _game.Run(30);
        Assert.False(_game.IsVisible("Pass end"));
        _game.OpenPass();
        Assert.Equal((15, "Activated"), (_game.Pass()!.State!.CurrentAmount, _game.Text("Activate")));
        Assert.True(_game.Get<IPerksService>().IsPerkActive(PerkType.IncreaseLivesRefillTo8));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pass_that_ends_in_a_level_or_offline_tells_so_as_soon_as_it_can(bool isInLevel)
    {
        Begin(wins: 3);
        if (isInLevel)
            _game.EnterLevel();
        else
            _game.LoseConnection();
        _game.Run(20);
        _game.Skip(TimeSpan.FromDays(15));
        _game.Run(3);
        Assert.False(_game.IsVisible("Pass end"));

        if (isInLevel)
            _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        else
            _game.RegainConnection();
        EndPass();
        _game.PressWhenReady("Claim rewards");
        Assert.Equal(1 + 2, PlayerData.Coin);
    }

    [Fact]
    public void Two_passes_at_once_keep_apart()
    {
        _game.WithShortPass();
        _game.Backend.Edit("calendar", calendar =>
        {
            var second = calendar["events"]!["season-pass"]!.DeepClone().AsObject();
            second.Remove("lane");
            second["data"]!["path"]!["pointsPerWin"] = 10;
            calendar["events"]!["second-pass"] = second;
        });
        _game.StartPass().ClosePass();
        _game.PressWhenReady("Pass start/Continue");
        _game.WaitForPath();
        _game.ClosePass();
        _game.ReportWins(2);
        Buy();
        var passes = _game.Get<IQiroPassEventsManager>();
        Assert.Equal(
            ["season-pass 10 True", "second-pass 20 False"],
            passes.GetAllEvents().Select(pass => pass.QiroPassLiveOpData).Select(pass =>
                $"{pass.EventId[..11]} {pass.State!.CurrentAmount} {_game.Get<IQiroPassBalanceDataProvider>().TryGetPurchased(pass.EventId, out var purchased) && purchased}"));
        Assert.StartsWith("second-pass", passes.GetMostPriorityPurchasableEventData()!.EventId);
    }

    [Fact]
    public void A_new_pass_whose_turn_comes_without_a_connection_is_announced_when_that_is_back()
    {
        _game.WithShortPass(edit: entry => entry["fromLevel"] = 99).Start();
        _game.Screens.OpenScreen("SettingsPopUpLifeSystem");
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["season-pass"]!["fromLevel"] = 25);
        _game.RunUntil(() => _game.Pass() != null);
        _game.LoseConnection();
        _game.Run(20);
        _game.Screens.CloseScreenNow("SettingsPopUpLifeSystem");
        _game.Run(1);
        _game.RegainConnection();
        _game.PressWhenReady("Pass start/Continue");
    }

    [Fact]
    public void The_pass_can_be_opened_again_after_the_connection_was_lost_while_it_waited()
    {
        Begin(wins: 1);
        _game.LoseConnection();
        _game.Run(20);
        SignalBus.Get<QiroPassShowMainPopupSignal>().Invoke(Id, "test");
        _game.Run(1);
        Assert.False(_game.IsVisible("Missions"));
        _game.RegainConnection();
        _game.Run(10);
        _game.OpenPass();
    }

    [Fact]
    public void A_pass_that_is_bought_below_a_lost_level_rescues_it_and_opens_its_paid_side_at_home()
    {
        RescueLevel();
        Assert.Equal(LevelState.InLevel, _game.Get<GameStateManager>().LevelState);

        _game.WinLevel();
        _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        _game.WaitForPath();
        _game.RunUntil(() => _game.Text("Activate") == "Activated");
        _game.Run(2);
        Assert.False(_game.Get<IQiroPassBalanceDataProvider>().TryGetEligibleForPurchaseAnimation(Id, out var isDue) && isDue);
    }

    [Fact]
    public void A_rescued_level_that_is_lost_again_while_the_rewards_fly_can_still_be_left()
    {
        RescueLevel();
        _game.LoseLevel();
        _game.Run(5);
        Assert.True(_game.CanPress("GIVE_UP"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pass_that_is_bought_in_the_store_or_without_lives_opens_its_paid_side(bool isInStore)
    {
        _game.Toggles["single_promotion_banners"] = true;
        Begin(wins: 3);
        if (isInStore)
        {
            _game.PressWhenReady("TAB_STORE");
        }
        else
        {
            for (var life = 0; life < 5; life++)
                LifeSystemData.LooseLife();
            new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: false, "level_start").Execute();
        }

        _game.OpenOffer("Buy pass");
        _game.PayForPass();
        Assert.False(_game.IsVisible("Buy pass"));
        _game.PressWhenReady("CONTINUE");
        _game.PressWhenReady("Claim perks");
        _game.WaitForPath();
        _game.RunUntil(() => _game.CanPress("Mission 1/Claim Paid"));
        Assert.Equal(100, PlayerData.Coin);
    }

    [Fact]
    public void A_sale_sells_the_cheaper_product_until_its_window_closes()
    {
        _game.WithShortPass(day: 7).StartPass().OpenOffer();
        Assert.Equal(("$6.99", "$9.99", false), (_game.Text("Buy on sale"), _game.Text("Old price"), _game.IsVisible("Pass offer/Buy")));
        _game.Press("Buy on sale");
        _game.WaitForScreen("PlatformPurchasePopUp");
        Assert.Contains("$6.99", _game.Text("PlatformPurchasePopUp/Frame/Panel/Column/Column/Price"));
        _game.Press("PlatformPurchasePopUp/Close");
        _game.PressWhenReady("PurchaseFailedPopUp/OK");
        _game.Run(1);

        _game.Skip(TimeSpan.FromHours(25));
        _game.Run(1);
        Assert.Equal(("$9.99", false), (_game.Text("Pass offer/Buy"), _game.IsVisible("Buy on sale")));
        _game.PayForPass();
    }

    [Fact]
    public void A_payment_that_arrives_after_the_end_of_its_pass_stays_with_the_store()
    {
        bool IsAwaited() => _game.Get<IQiroPassPurchaseService>().IsQueuedForRestore("qiro.match.qiropass1", out _);

        Begin(wins: 0);
        _game.OpenPass();
        _game.OpenOffer();
        _game.Press("Pass offer/Buy");
        _game.WaitForScreen("PlatformPurchasePopUp");
        _game.Press("PlatformPurchasePopUp/Close");
        _game.PressWhenReady("PurchaseFailedPopUp/OK");
        Assert.True(IsAwaited());

        _game.Skip(TimeSpan.FromDays(15));
        EndPass();
        _game.PressWhenReady("Claim rewards");
        _game.Run(2);
        Assert.False(IsAwaited());
    }

    [Fact]
    public void An_offer_that_is_open_at_the_end_of_its_pass_sells_it_no_longer()
    {
        Begin(wins: 0);
        _game.OpenPass();
        _game.OpenOffer();
        _game.Skip(TimeSpan.FromDays(15));
        _game.RunUntil(() => _game.CanPress("Pass end/Continue"));
        SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(Id, new("store", "store", ItemsList: null));
        _game.Run(1);
        Assert.False(_game.IsVisible("Pass offer"));
    }

    [Fact]
    public void A_theme_that_lacks_a_bundle_costs_only_its_pass()
    {
        _game.WithPass(edit: entry => entry["runs"]![0]!["data"]!["theme"]!["clientAssets"]!.AsArray().RemoveAt(0));
        _game.ExpectError("some of the configured assets are missing for event season-pass-20270106");
        _game.Start().Run(2);
        Assert.Null(_game.Pass());
    }

    [Fact]
    public void Reports_tell_the_place_on_the_path_and_what_waits()
    {
        Begin(wins: 3);
        _game.OpenPass();
        _game.OpenOffer();
        _game.SendReports();

        var activated = _game.Events("special_event_activated").Single(sent => $"{sent["event_id"]}" == Id);
        Assert.Equal("10 partial 5 season-pass", $"{activated["first_mission_target"]} {activated["vault_collect"]} {activated["multiplier_coeff"]} {activated["name"]}");
        Assert.Equal(
            "{\n  \"vault_indexes\": '2',\n  \"vaultRewardIntervalPoints\": '20',\n  \"vaultCoinsEachInterval\": '50',\n  \"vaultMaxCoins\": '120'\n}", $"{activated["vault_configuration"]}");
        Assert.Equal("badge_clicked", _game.Events("special_event_popup_displayed").Last(shown => $"{shown["page_name"]}" == "main_popup")["source"]);
        var click = _game.Events("special_event_popup_clicked").Last();
        Assert.Equal("main_popup activate_click 2 2 15 5", string.Join(' ', new[]
            { "page_name", "clicked_button", "current_mission_index", "collectable_rewards", "points_balance_total", "points_balance" }.Select(name => click[name])));
        Assert.Equal(("qiro.match.qiropass1", "2"), ($"{click["key_sku_1"]}", $"{_game.Events("badge_clicked").Single()["collectable_rewards"]}"));
        Assert.Single(_game.Metrics("client_qiro_pass"));
    }

    [Fact]
    public void The_offer_in_a_lost_level_goes_when_the_pass_ends()
    {
        _game.Toggles["are_you_sure_new_logic"] = true;
        Begin(wins: 1);
        _game.LoseLevel();
        _game.RunUntil(() => _game.CanPress("See pass"));
        _game.Skip(TimeSpan.FromDays(15));
        _game.RunUntil(() => !_game.IsVisible("See pass"));
    }

    private static string Reward(string side, int mission) => $"Mission {mission}/Claim {side}";

    private void RescueLevel()
    {
        _game.Toggles["are_you_sure_new_logic"] = true;
        Begin(wins: 1);
        _game.LoseLevel();
        _game.Run(1);
        _game.OpenOffer("See pass");
        _game.PayForPass();
        _game.PressWhenReady("CONTINUE");
        _game.PressWhenReady("Claim perks");
        _game.RunUntil(() => !_game.IsVisible("PLAY_ON"));
    }

    private void PressReward(string side, int mission)
    {
        _game.PressWhenReady(Reward(side, mission));
        _game.Run(2);
    }

    private void Begin(int wins, Action<JsonObject>? edit = null)
    {
        _game.WithShortPass(edit: edit).StartPass().ClosePass();
        _game.ReportWins(wins);
    }

    // A tap that follows another at once is not meant for the next pop-up.
    private void EndPass()
    {
        _game.PressWhenReady("Pass end/Continue");
        _game.Run(0.6);
    }

    private void Buy()
    {
        _game.OpenPass();
        _game.BuyPass();
        if (_game.IsVisible("Missions"))
            _game.ClosePass();
    }
}
