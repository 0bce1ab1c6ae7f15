using System.Text.Json.Nodes;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.WeeklyPass;

namespace Oravine.Game.Tests.Events.WeeklyPass;

/// <summary>The rules of a week, on the real game.</summary>
public sealed class WeeklyPassTests : IDisposable
{
    private readonly TestGame _game = new();

    private QiroPassController Pass => _game.WeeklyPass();

    private QiroPassUserHistory Progress => Pass.QiroPassWeeklyUserHistory.qiroPassUserHistory;

    private DateTime Now => _game.Clock.UtcNow.AddHours(-8);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void As_shipped_there_is_no_pass()
    {
        _game.Level = 25;
        _game.Start();
        Assert.Equal(QiroPassState.NotActive, Pass.GetLastInfo().qiroPassState);
        Assert.Equal(0, Pass.TryClaimCups(3, Now));
        Assert.False(_game.IsVisible("Weekly pass"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void A_week_begins_at_eight_in_summer_too(int month)
    {
        _game.WithWeeklyPass().Date = new(2027, month, month == 1 ? 4 : 5, 9, 0, 0);
        _game.Start();
        var week = Pass.QiroPassWeeklyUserHistory.schedule;
        Assert.Equal((DayOfWeek.Monday, 8), (week.startDateTime.DayOfWeek, week.startDateTime.AddHours(8).Hour));
        Assert.Equal(QiroPassState.JoinState, Pass.GetLastInfo().qiroPassState);
    }

    [Fact]
    public void Every_event_tells_how_far_the_player_is()
    {
        Play(Small);
        Pass.TryClaimCups(14, Now);
        _game.Get<LiveEventAnalyticsService>().SendQiroPassLobbyButtonClickedStat();
        _game.SendReports();
        var sent = Assert.Single(_game.Events("OnQiroPassLobbyIconClick"));
        Assert.Equal((1, 4, "weekly"), ((int)sent["qiro_pass_step"]!, (int)sent["qiro_pass_cups"]!, (string?)sent["qiro_pass_configuration_id"]));
        Assert.Equal(Pass.GetStoredQiroPassId(), (string?)sent["qiro_pass_event_id"]);
    }

    [Fact]
    public void Cups_fill_the_steps_and_then_the_bank()
    {
        Play(Small);
        for (var win = 0; win < 28; win++)
            Assert.Equal(3, Pass.TryClaimCups(QiroPassController.GetClaimableCupsAccordingToRetryCountInLevel(1), Now));
        Assert.Equal(1, Pass.TryClaimCups(QiroPassController.GetClaimableCupsAccordingToRetryCountInLevel(3), Now));

        Assert.True(Progress.stepsCompleted);
        Assert.Equal(20, Progress.GetQiroBankCoinAmount(Pass.OldQiroPassConfigDataModel.qiroPassBank));
        Assert.Equal(new(QiroPassStepProgressType.QIROPASSBANK, 2, 5, 20), Pass.QiroPassStepProgressInfoHandler.GetInfo());

        Assert.Equal(55, Pass.TryClaimCups(60, Now));
        Assert.False(Pass.IsAvailableToClaimCups());
    }

    [Fact]
    public void The_bank_is_paid_once_and_only_when_the_week_is_over()
    {
        Play(Small);
        Pass.TryClaimCups(85, Now);
        var coins = PlayerData.Coin;

        CollectAll();
        Assert.Equal(coins, PlayerData.Coin);

        _game.Skip(TimeSpan.FromHours(24));
        Assert.Equal(QiroPassState.ResultState, Pass.QiroPassStateInfoHandler.GetInfo().qiroPassState);
        Assert.True(IsDue());
        CollectAll();
        CollectAll();
        Assert.Equal(coins + 20, PlayerData.Coin);
        Assert.False(IsDue());

        bool IsDue() => Pass.QiroPassDisplayerHandler.LiveEventDisplayer.ShouldDisplayAtLobbyReturn(willTryDisplayAutomatically: true);
    }

    [Fact]
    public void The_pass_rests_while_the_clock_is_set_back()
    {
        Play(Small);
        Restart(-1);
        Pass.UpdateInfo();
        Assert.Equal((QiroPassState.NotActive, 0), (Pass.GetLastInfo().qiroPassState, Pass.TryClaimCups(3, Now)));

        Restart(1);
        Pass.UpdateInfo();
        Assert.Equal((QiroPassState.Active, 3), (Pass.GetLastInfo().qiroPassState, Pass.TryClaimCups(3, Now)));

        void Restart(double hoursLater)
        {
            _game.Close();
            _game.Date = _game.Date.AddHours(hoursLater);
            _game.Start();
        }
    }

    [Fact]
    public void Asking_whether_the_pass_is_due_counts_no_show()
    {
        Play(Small, config => config["nTimesShowAtLobbyReturnPerEvent"] = 1);
        Pass.TryClaimCups(15, Now);
        var action = new QiroPassGameAction(0, RequestFrom.ReturnToLobby);
        _game.Services.Inject(action);

        Assert.True(action.ShouldBlockFlow && action.ShouldBlockFlow);
        Assert.True(Pass.QiroPassDisplayerHandler.LiveEventDisplayer.ShouldDisplayAtLobbyReturn(willTryDisplayAutomatically: true));
        Assert.False(action.ShouldBlockFlow);
    }

    [Fact]
    public void With_only_the_premium_pass_for_sale_a_paid_step_is_granted()
    {
        _game.Toggles["only_premium_qiro_pass"] = true;
        Play(Small);
        Pass.TryClaimCups(40, Now);
        Assert.Equal([0, 1, 2], Pass.GetAllUnClaimedStepIndexes());

        var coins = PlayerData.Coin;
        Pass.ClaimStepReward(1, isFree: false);
        Assert.Equal([0, 2], Pass.GetAllUnClaimedStepIndexes());
        Assert.Equal(coins + 70, PlayerData.Coin);
    }

    [Fact]
    public void The_next_week_begins_without_the_premium_bank()
    {
        Play(Small);
        Pass.TryClaimCups(70, Now);
        _game.Get<PremiumPassPurchaseService>().PurchasePremium();
        Assert.Equal((45, 150), (Progress.qiroPassBankUserHistory.totalEarnedCups, Pass.OldQiroPassConfigDataModel.qiroPassBank.maxClaimableCups));
        Assert.Equal(PremiumPassRepository.PremiumFrame, _game.Get<IPlayerCredentialsService>().GetPlayerFrameIndex());

        _game.Skip(TimeSpan.FromDays(7));
        _game.Run(3);
        CollectAll();
        Assert.Equal((QiroPassState.JoinState, 100), (Pass.GetLastInfo().qiroPassState, Pass.OldQiroPassConfigDataModel.qiroPassBank.maxClaimableCups));
        Assert.Equal(0, _game.Get<IPlayerCredentialsService>().GetPlayerFrameIndex());
        Assert.False(Pass.IsPremiumPassPurchased());
    }

    [Fact]
    public void A_new_week_takes_the_premium_frame_off_although_nobody_collected_the_old_one()
    {
        Play(Small);
        _game.Get<PremiumPassPurchaseService>().PurchasePremium();
        Pass.AttemptToResetQiroPass();
        Assert.Equal(0, _game.Get<IPlayerCredentialsService>().GetPlayerFrameIndex());
    }

    [Fact]
    public void More_lives_come_once_and_no_start_adds_any()
    {
        Play(Small);
        _game.Get<PremiumPassPurchaseService>().PurchasePremium();
        _game.Services.Create<GivePremiumPassGiftIfPurchasedCommand>().Execute();
        Assert.Equal((10, 10), (LifeSystemData.MaxLifeCount, LifeSystemData.CurrentLifeCount));

        LifeSystemData.LooseLife(6);
        for (var start = 0; start < 2; start++)
        {
            _game.Close();
            _game.Start();
            Assert.Equal((10, 4, 1200), (LifeSystemData.MaxLifeCount, LifeSystemData.CurrentLifeCount, LifeSystemData.LifeRefillDurationInSeconds));
        }
    }

    private static void Small(JsonObject config)
    {
        config["durationInHours"] = 24;
        config["qiroPassSteps"] = JsonNode.Parse("""
            [
              { "neededCupPerStep": 10, "isFree": true, "rewardInfo": { "giftDataList": [{ "amount": 50, "type": 0, "giftType": 4 }] } },
              { "neededCupPerStep": 20, "isFree": false, "rewardInfo": { "giftDataList": [{ "amount": 70, "type": 0, "giftType": 4 }] } },
              { "neededCupPerStep": 10, "isFree": true, "rewardInfo": { "giftDataList": [{ "amount": 90, "type": 0, "giftType": 4 }] } }
            ]
            """);
        config["qiroPassBank"] = JsonNode.Parse("""{ "neededCupPerStep": 20, "maxClaimableCups": 100, "coinByStep": 10 }""");
    }

    private void Play(Action<JsonObject> config, Action<JsonObject>? more = null)
    {
        _game.WithWeeklyPass(config + more, premium => premium["premiumBank"] = JsonNode.Parse("""{ "neededCupPerStep": 20, "maxClaimableCups": 150, "coinByStep": 30 }"""));
        _game.Start();
        Pass.Join();
    }

    private void CollectAll()
    {
        Pass.ClaimBankStepReward();
        Pass.Complete();
    }
}
