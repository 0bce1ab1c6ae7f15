/*
 * Plays a season pass through a whole TestGame: wins are reported to it, signals open its pop-ups,
 * and their buttons are pressed in the order in which a player meets them. Begin starts the game
 * with a fake pass and adds wins, and Buy joins OpenOffer and PayForOffer and then claims the
 * first paid rewards. The tests go on to check coins, perks, windows and reports. A win on the
 * fake pass is worth 5 points.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events.SeasonPass;

/// <summary>A pass from its start to its end, on the real backend, with pop-ups that only report their buttons.</summary>
public sealed class PassLogicTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each has its own game. Coins begin at
    /// zero, which lets a test compare the balance with the plain sum of what was paid.
    /// </summary>
    private readonly TestGame _game = new() { Level = 30, Prepare = () => PlayerData.Coin = 0 };

    private int Waiting => _game.Get<IQiroPassIconService>().IconControllers[_game.Pass()!.EventId].GetUnclaimedRewardsCount();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Nine wins make 45 points and leave three rewards waiting. The purchase pays 100 coins at
    /// once and adds two paid rewards of completed missions, so five wait. A restart must change
    /// neither number.
    /// </summary>
    [Fact]
    public void A_buyer_gets_the_first_rewards_once_and_the_paid_ones_of_completed_missions()
    {
        Begin(wins: 9);
        Assert.Equal((3, 45, 3), (_game.Pass()!.State!.MissionIndex, _game.Pass()!.State!.CurrentAmount, Waiting));

        Buy();
        Assert.Equal((100, 5), (PlayerData.Coin, Waiting));
        Assert.True(_game.Get<IPerksService>().IsPerkActive(PerkType.IncreaseLivesRefillTo8));
        _game.Restart();
        _game.Run(3);
        Assert.Equal((100, 5), (PlayerData.Coin, Waiting));
    }

    /// <summary>
    /// Seventeen wins make 85 points. The buyer gets 100 at the purchase, 10 from the free rewards,
    /// 500 from the paid ones and, where a partial vault may be collected, 50 more: 660 coins, or
    /// 610 without it.
    /// </summary>
    [Theory]
    [InlineData(true, 50)]
    [InlineData(false, 0)]
    public void An_ended_pass_pays_the_vault_and_all_that_is_left_before_it_goes(bool allowsPartialVault, int vault)
    {
        Begin(wins: 17, entry => entry["data"]!["settings"]!["allowPartialVaultCollection"] = allowsPartialVault);
        Buy();
        _game.Skip(TimeSpan.FromDays(15));
        _game.PressPass<QiroPassEventPopupViewData>();
        if (allowsPartialVault)
            _game.PressPass<QiroPassVaultPopupViewData>();
        _game.PressPass<QiroPassEndEventRewardsPopupViewData>();
        // A start later than this belongs to the next run, not to the pass that has just ended.
        // While there is no pass, the comparison with null is false and the wait goes on.
        _game.RunUntil(() => _game.Pass()?.StartDate > new DateTimeOffset(2027, 1, 7, 0, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds());
        Assert.Equal(100 + vault + (1 + 2 + 3 + 4) + (200 + 300), PlayerData.Coin);
        Assert.False(_game.Get<IPerksService>().IsPerkActive(PerkType.IncreaseLivesRefillTo8));
        Assert.Equal(0, _game.Pass()!.State!.CurrentAmount);
    }

    /// <summary>
    /// Twenty wins make 100 points and complete the pass. Without a purchase no event pop-up opens;
    /// with it the end comes with no time skipped. The sum is 100 at the purchase, 120 from the
    /// vault, its configured maximum, then 10 and 500: 730.
    /// </summary>
    [Fact]
    public void Only_a_buyer_ends_a_completed_pass_early()
    {
        Begin(wins: 20);
        Assert.Null(_game.Open<QiroPassEventPopupViewData>());
        Buy();
        _game.PressPass<QiroPassEventPopupViewData>();
        _game.PressPass<QiroPassVaultPopupViewData>();
        _game.PressPass<QiroPassEndEventRewardsPopupViewData>();
        Assert.Equal(100 + 120 + 10 + 500, PlayerData.Coin);
    }

    public enum Moment { Thanks, Perks, Claim }

    /// <summary>
    /// The balance must be 100 after the restart in each case: less would mean a lost purchase, 200
    /// a second payment. The vault and the other rewards are not in the sum, as their windows are
    /// still unanswered.
    /// </summary>
    [Theory]
    [InlineData(Moment.Thanks)]
    [InlineData(Moment.Perks)]
    [InlineData(Moment.Claim)]
    public void A_buyer_whose_game_is_killed_gets_everything_once_at_the_next_start(Moment killedAt)
    {
        Begin(wins: 20);
        OpenOffer();
        _game.PressPass<QiroPassOfferPopupViewData>();
        _game.PressWhenReady("PLATFORM_BUY");
        _game.WaitForScreen("PurchaseCompletedPopUp");
        if (killedAt != Moment.Thanks)
        {
            _game.PressWhenReady("CONTINUE");
            _game.RunUntil(() => _game.Open<QiroPassPerksPopupViewData>() != null);
            _game.Run(0.5);
        }

        if (killedAt == Moment.Claim)
        {
            _game.Open<QiroPassPerksPopupViewData>()!.Press();
            _game.Run(0.1);
        }

        _game.Kill();
        _game.Start();
        // Killed before the claim, the game still owes the buyer the perks window and shows it at
        // the start. Once its button was pressed, the event's window comes next.
        if (killedAt != Moment.Claim)
            _game.PressPass<QiroPassPerksPopupViewData>();
        _game.PressPass<QiroPassEventPopupViewData>();
        Assert.Equal(100, PlayerData.Coin);
    }

    /// <summary>
    /// Three wins make 15 points, and the two rewards then waiting hold 1 and 2 coins. Nothing was
    /// bought, so no vault window comes in between.
    /// </summary>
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
        // The pass is over by now, but its window has to wait, and must not be dropped, until the
        // player is home or online.
        Assert.Null(_game.Open<QiroPassEventPopupViewData>());

        if (isInLevel)
            _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        else
            _game.RegainConnection();
        _game.PressPass<QiroPassEventPopupViewData>();
        _game.PressPass<QiroPassEndEventRewardsPopupViewData>();
        Assert.Equal(1 + 2, PlayerData.Coin);
    }

    [Fact]
    public void Two_passes_at_once_keep_apart()
    {
        _game.WithFakePass();
        _game.Backend.Edit("calendar", calendar =>
        {
            // A JSON node can have only one parent, so the entry must be cloned before it is put
            // under a second name.
            var second = calendar["events"]!["season-pass"]!.DeepClone().AsObject();
            second.Remove("lane");
            second["data"]!["path"]!["pointsPerWin"] = 10;
            calendar["events"]!["second-pass"] = second;
        });
        _game.Start();
        _game.PressPass<QiroPassEventPopupViewData>();
        _game.PressPass<QiroPassEventPopupViewData>();
        _game.ReportWins(2);
        Buy();
        var passes = _game.Get<IQiroPassEventsManager>();
        // Two wins give 10 points at 5 each and 20 at 10 each, so points that went to the wrong
        // pass would show. Ids are cut to 11 characters, the length of both names.
        Assert.Equal(
            ["season-pass 10 True", "second-pass 20 False"],
            passes.GetAllEvents().Select(pass => pass.QiroPassLiveOpData).Select(pass =>
                $"{pass.EventId[..11]} {pass.State!.CurrentAmount} {_game.Get<IQiroPassBalanceDataProvider>().TryGetPurchased(pass.EventId, out var purchased) && purchased}"));
        Assert.StartsWith("second-pass", passes.GetMostPriorityPurchasableEventData()!.EventId);
    }

    /// <summary>
    /// A request made offline opens nothing, and must not block a later one: the same signal has to
    /// work once the connection is back.
    /// </summary>
    [Fact]
    public void The_pass_can_be_opened_again_after_the_connection_was_lost_while_it_waited()
    {
        Begin(wins: 1);
        var id = _game.Pass()!.EventId;
        _game.LoseConnection();
        _game.Run(20);
        SignalBus.Get<QiroPassShowMainPopupSignal>().Invoke(id, "test");
        _game.Run(1);
        Assert.Null(_game.Open<QiroPassMainPopupViewData>());
        _game.RegainConnection();
        _game.Run(10);
        SignalBus.Get<QiroPassShowMainPopupSignal>().Invoke(id, "test");
        _game.RunUntil(() => _game.Open<QiroPassMainPopupViewData>() != null);
    }

    [Fact]
    public void A_pass_that_is_bought_below_a_lost_level_rescues_it_and_opens_its_paid_side_at_home()
    {
        _game.Toggles["are_you_sure_new_logic"] = true;
        Begin(wins: 1);
        _game.LoseLevel();
        _game.PressWhenReady("Pass banner button");
        // The offer is reached from the banner of the lost level, so PayForOffer is used without
        // OpenOffer, which would open the main window first.
        PayForOffer();
        _game.PressPass<QiroPassPerksPopupViewData>();
        _game.RunUntil(() => !_game.IsVisible("PLAY_ON"));
        Assert.Equal(LevelState.InLevel, _game.Get<GameStateManager>().LevelState);

        _game.WinLevel();
        _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        // No signal is sent here: the main window must open by itself in the lobby. The purchase
        // animation must no longer be due afterwards, or it would play again.
        _game.RunUntil(() => _game.Open<QiroPassMainPopupViewData>() != null);
        _game.Run(2);
        Assert.False(_game.Get<IQiroPassBalanceDataProvider>().TryGetEligibleForPurchaseAnimation(_game.Pass()!.EventId, out var isDue) && isDue);
    }

    [Fact]
    public void A_sale_sells_the_cheaper_product_until_its_window_closes()
    {
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["season-pass-sale"]!["fromLevel"] = 1);
        _game.WithFakePass();
        _game.Date = new(2027, 1, 13, 9, 0, 0);
        _game.Start();
        _game.PressPass<QiroPassEventPopupViewData>();
        var sales = _game.Get<QiroPassSaleResolver>();
        _game.RunUntil(() => sales.Resolve(_game.Pass()).IsOnSale);
        var sale = sales.Resolve(_game.Pass()).Display!;
        // The discount agrees with the two prices: 1 - 6.99 / 9.99 is about 0.3003, so 30 percent.
        Assert.Equal(("qiro.match.qiropass2", "$6.99", "$9.99", 30), (sale.Sku, sale.Price, sale.OriginalPrice, sale.DiscountPercent));

        SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(_game.Pass()!.EventId, new("test", "test"));
        _game.RunUntil(() => _game.Open<QiroPassOfferPopupViewData>() != null);
        // The view data is kept while time passes, so that the check after the skip sees the open
        // window lose its sale.
        var shown = (QiroPassOfferPopupViewData)_game.Open<QiroPassOfferPopupViewData>()!.Data;
        Assert.Equal((sale.Sku, true), (shown.Sale!.Sku, shown.SaleTimeLeft.Value > TimeSpan.Zero));

        _game.Skip(TimeSpan.FromHours(25));
        Assert.Null(shown.Sale);
        // The click below carries the sale as it was when shown. It must be refused with a reason,
        // and the window must still lead to a purchase afterwards.
        _game.ExpectError("is no longer offered");
        SignalBus.Get<QiroPassOfferPurchaseClickedSignal>().Invoke(_game.Pass()!.EventId, new("test", "test", Sku: sale.Sku, Sale: sale));
        _game.SendReports();
        Assert.Equal("sale_ended", $"{_game.Events("purchase_fail").Single()["reason"]}");
        _game.PressPass<QiroPassOfferPopupViewData>();
        Assert.True(_game.IsVisible("PLATFORM_BUY"));
    }

    [Fact]
    public void A_theme_that_lacks_a_bundle_costs_only_its_pass()
    {
        _game.WithFakePass(entry => entry["runs"]![0]!["data"]!["theme"]!["clientAssets"]!.AsArray().RemoveAt(0));
        _game.ExpectError("some of the configured assets are missing for event season-pass-20270106");
        _game.Start().Run(2);
        Assert.Null(_game.Pass());
    }

    /// <summary>
    /// Three wins make 15 points. The first mission takes 10 of them, which leaves a balance of 5,
    /// and two rewards wait.
    /// </summary>
    [Fact]
    public void Reports_tell_the_place_on_the_path_and_what_waits()
    {
        Begin(wins: 3);
        var id = _game.Pass()!.EventId;
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(id, QiroPassAnalyticsType.MainPopupClicked, "lobby", ClickSource: "x"));
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(id, QiroPassAnalyticsType.BadgeClicked));
        // A click for an unknown id must send no report; otherwise Single would find two of them
        // below.
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new("another pass", QiroPassAnalyticsType.MainPopupClicked));
        _game.SendReports();

        var activated = _game.Events("special_event_activated").Single(sent => $"{sent["event_id"]}" == id);
        Assert.Equal("10 partial 5 season-pass", $"{activated["first_mission_target"]} {activated["vault_collect"]} {activated["multiplier_coeff"]} {activated["name"]}");
        Assert.Equal(
            "{\n  \"vault_indexes\": '2',\n  \"vaultRewardIntervalPoints\": '20',\n  \"vaultCoinsEachInterval\": '50',\n  \"vaultMaxCoins\": '120'\n}", $"{activated["vault_configuration"]}");
        var click = _game.Events("special_event_popup_clicked").Single();
        Assert.Equal("main_popup x 2 2 15 5", string.Join(' ', new[]
            { "page_name", "clicked_button", "current_mission_index", "collectable_rewards", "points_balance_total", "points_balance" }.Select(name => click[name])));
        Assert.Equal(("qiro.match.qiropass1", "2"), ($"{click["key_sku_1"]}", $"{_game.Events("badge_clicked").Single()["collectable_rewards"]}"));
        Assert.Single(_game.Metrics("client_qiro_pass"));
    }

    /// <summary>
    /// The first event pop-up is answered here, so one that a test sees later has a new cause. The
    /// edit changes the calendar entry before the game starts.
    /// </summary>
    private void Begin(int wins, Action<JsonObject>? edit = null)
    {
        _game.WithFakePass(edit).Start();
        _game.PressPass<QiroPassEventPopupViewData>();
        _game.ReportWins(wins);
    }

    /// <summary>
    /// The offer is asked for once the main window is open. This method does not wait for the offer
    /// itself; the caller's next press deals with it.
    /// </summary>
    private void OpenOffer()
    {
        SignalBus.Get<QiroPassShowMainPopupSignal>().Invoke(_game.Pass()!.EventId, "test");
        _game.RunUntil(() => _game.Open<QiroPassMainPopupViewData>() != null);
        SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(_game.Pass()!.EventId, new("test", "test"));
    }

    private void PayForOffer()
    {
        _game.PressPass<QiroPassOfferPopupViewData>();
        _game.PressWhenReady("PLATFORM_BUY");
        _game.WaitForScreen("PurchaseCompletedPopUp");
        _game.PressWhenReady("CONTINUE");
    }

    /// <summary>
    /// The run at the end gives the claim time to reach the balance before a test reads it.
    /// </summary>
    private void Buy()
    {
        OpenOffer();
        PayForOffer();
        _game.PressPass<QiroPassPerksPopupViewData>();
        _game.Run(3);
    }
}
