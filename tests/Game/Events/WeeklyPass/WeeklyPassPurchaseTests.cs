using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events.WeeklyPass;

/// <summary>The pass and its premium tier, bought by the real buttons.</summary>
public sealed class WeeklyPassPurchaseTests : IDisposable
{
    private readonly TestGame _game = new();

    private QiroPassController Pass => _game.WeeklyPass();

    private int Tickets => QiroPassData.Instance.model.qiroPassLoyaltyPromotionSystem.earnedTickets;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_pass_unlocks_all_steps_and_brings_lives_and_a_ticket()
    {
        Join();
        Open(isQiroPassItem: true);
        Pay("Buy weekly pass");
        _game.PressWhenReady("CONTINUE");
        _game.Run(1);

        Assert.Equal((true, false, 8, 1), (Pass.IsPurchasedAndLive(), Pass.IsPremiumPassPurchased(), LifeSystemData.MaxLifeCount, Tickets));
        Assert.All(Pass.QiroPassWeeklyUserHistory.qiroPassUserHistory.qiroPassStepsUserHistory, step => Assert.True(step.isUnlocked));
        Assert.False(_game.Screens.IsScreenActive(PurchasePopUps.Pass));
    }

    [Fact]
    public void A_premium_pass_that_was_paid_for_comes_once_although_the_game_dies_before_the_thanks()
    {
        Join();
        Open();
        Pay("Buy premium pass");
        Assert.False(Pass.IsPremiumPassPurchased());

        for (var start = 0; start < 2; start++)
        {
            _game.Kill();
            _game.Start();
            Assert.Equal((true, true, 10, 1), (Pass.IsPremiumPassPurchased(), Pass.IsPurchasedAndLive(), LifeSystemData.MaxLifeCount, Tickets));
            Assert.True(_game.Get<PremiumPassRepository>().GetPremiumPassUserHistoryForStep(0).isUnlocked);
        }
    }

    [Fact]
    public void What_is_paid_for_between_two_weeks_counts_for_the_next()
    {
        _game.WithWeeklyPass(pass => pass["durationInHours"] = 24).Date = TestWeeklyPass.FirstHour.AddDays(2);
        _game.Start();
        _game.Get<PassReceipts>().Restore("qiro.match.qiropassweekly");
        Assert.False(Pass.IsPurchased());

        _game.Date = TestWeeklyPass.FirstHour.AddDays(7);
        _game.Close();
        _game.Start();
        Assert.False(Pass.IsPurchased());
        _game.PressWhenReady("QiroPassStartedPopUp/Join");
        Assert.Equal((true, 1), (Pass.IsPurchasedAndLive(), Tickets));
    }

    [Fact]
    public void A_second_payment_in_one_week_counts_for_the_next()
    {
        Join();
        var receipts = _game.Get<PassReceipts>();
        receipts.Restore("qiro.match.qiropassweekly");
        receipts.Restore("qiro.match.qiropassweekly");
        Assert.Equal((true, 1), (Pass.IsPurchased(), Tickets));

        _game.Skip(TimeSpan.FromDays(7));
        _game.Run(3);
        Pass.Complete();
        receipts.Redeem();
        Assert.False(Pass.IsPurchased());
        Pass.Join();
        receipts.Redeem();
        Assert.Equal((true, 2), (Pass.IsPurchased(), Tickets));
    }

    [Fact]
    public void A_won_level_brings_three_cups_and_the_lobby_shows_them()
    {
        // Level 25 ends with a gem of the league.
        _game.Level = 27;
        Join();
        _game.EnterLevel();
        _game.WinLevel();
        Assert.Equal(3, Pass.QiroPassWeeklyUserHistory.GetTotalCollectedCupCount());
        _game.GoHome();
        _game.Run(3);
        Assert.False(Stage.Find<QiroPassLobbyButtonProgressController>()!.CanShowAccumulationAnimation());
    }

    [Fact]
    public void Enough_tickets_pay_for_the_pass()
    {
        Join();
        Pass.AttemptToClaimLoyaltyTickets(9);
        Open(isQiroPassItem: true);
        _game.Press("Buy weekly pass");
        _game.Run(1);

        Assert.Equal((true, 0), (Pass.IsPurchasedAndLive(), Tickets));
    }

    [Fact]
    public void Tickets_buy_no_premium_pass_for_a_week_that_was_collected()
    {
        _game.Toggles["only_premium_qiro_pass"] = true;
        _game.WithWeeklyPass(pass => (pass["durationInHours"], pass["nTimesShowAtSessionStartPerEvent"]) = (24, 0)).Start();
        Pass.Join();
        Pass.AttemptToClaimLoyaltyTickets(9);
        _game.Skip(TimeSpan.FromHours(24));
        Pass.Complete();

        Open();
        _game.Press("Buy premium pass");
        _game.Run(1);
        Assert.Equal((false, 4), (Pass.IsPremiumPassPurchased(), Tickets));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lost_level_goes_on_with_the_pass(bool hasNewPopUp)
    {
        _game.Toggles["are_you_sure_new_logic"] = hasNewPopUp;
        Join();
        _game.LoseLevel();
        if (!hasNewPopUp)
            _game.Press("GIVE_UP");
        _game.Run(1.5);
        _game.PressWhenReady("ACTIVATE");
        _game.Run(1.5);
        Pay("Buy weekly pass");
        _game.PressWhenReady("CONTINUE");
        _game.Run(2);

        Assert.Equal((true, LevelState.InLevel), (Pass.IsPurchasedAndLive(), _game.Get<GameStateManager>().LevelState));
    }

    private void Join()
    {
        _game.WithWeeklyPass(pass => (pass["nTimesShowAtSessionStartPerEvent"], pass["nTimesShowAtLobbyReturnPerEvent"]) = (0, 0)).Start();
        Pass.Join();
    }

    private void Open(bool isQiroPassItem = false)
    {
        new OpenQiroPassPurchasePopUpCommand(null, QiroPassPurchasePopUpOpenReason.Store, null, isQiroPassItem: isQiroPassItem).Execute();
        _game.Run(1.5);
    }

    private void Pay(string button)
    {
        _game.Press(button);
        _game.PressWhenReady("PLATFORM_BUY");
        _game.WaitForScreen("PurchaseCompletedPopUp");
        _game.Run(0.5);
    }
}
