using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.LiveOps;
using Oravine.Game.Tests.Base.Configuration.States;

namespace Oravine.Game.Tests.Events.SeasonPass;

public sealed class PassDataTests
{
    [Theory]
    [InlineData(2, 300, 100, 2, 0, -50, 0, false)]
    [InlineData(3, 450, 0, 3, 1, -200, 0, false)]
    [InlineData(4, 650, 0, 3, 1, -400, 50, false)]
    [InlineData(4, 700, 0, 3, 1, -450, 120, true)]
    [InlineData(9, 900, 0, 3, 1, -650, 120, true)]
    public void Everything_about_a_pass_follows_from_its_missions_and_the_points(
        int mission, int points, int toEnd, int shownMission, int isInVault, int toMission1, int vault, bool isCompleted)
    {
        var pass = Pass(new() { MissionIndex = mission, CurrentAmount = points });
        Assert.Equal(
            (toEnd, shownMission, isInVault, toMission1, vault, isCompleted),
            (pass.GetRequiredPointsForEventComplete(), pass.GetMissionIndex(), pass.GetLastMissionInd(), pass.GetRequiredPointsForMissionComplete(1),
                pass.GetAccumulatedBonusVault(), pass.IsQiroPassCompleted()));
    }

    [Fact]
    public void A_months_grace_for_rewards_is_no_overflow()
    {
        var pass = new QiroPassLiveOpData { EndDate = 1000, Settings = new() { RewardsExpirationDays = 30 } };
        Assert.Equal(1000 + 30L * 86_400_000, pass.GetRewardsTtl());
    }

    [Fact]
    public void The_balance_travels_to_the_backend_and_back_and_forgets_what_has_expired()
    {
        using var game = new TestGame { Level = 30 }.Start();
        var balance = game.Get<IQiroPassBalanceDataProvider>();
        var now = game.Get<ITimeProvider>().ServerTimeInMilliseconds;
        balance.SetPurchased("pass", true);
        balance.SetTtl("pass", now + 100_000);
        balance.SetPerks("perks", ["goldenFrameAndName", "additionalTicketDailyPuzzle"]);
        balance.SetTtl("perks", now + 50_000);
        game.Run(2);
        game.Settle();

        game.Reinstall();
        balance = game.Get<IQiroPassBalanceDataProvider>();
        Assert.True(balance.TryGetPurchased("pass", out var purchased) && purchased);
        Assert.True(game.Get<IPerksService>().IsPerkActive(PerkType.AdditionalTicketDailyPuzzle));
        game.Get<QiroPassBalanceData>().ClearExpiredData(now + 50_000);
        Assert.True(balance.TryGetPerks("perks", out _));
        game.Get<QiroPassBalanceData>().ClearExpiredData(now + 50_001);
        Assert.Equal((false, true, false), (balance.TryGetPerks("perks", out _), balance.TryGetTtl("pass", out _), game.Get<IPerksService>().IsPerkActive(PerkType.GoldenFrameAndName)));
    }

    [Fact]
    public void A_clock_that_runs_ahead_offline_takes_no_bought_pass()
    {
        using var game = new TestGame { Level = 30 }.Start();
        game.Get<IQiroPassBalanceDataProvider>().SetPurchased("pass", true);
        game.Get<IQiroPassBalanceDataProvider>().SetTtl("pass", game.Get<ITimeProvider>().ServerTimeInMilliseconds + 100_000);
        game.Run(20);
        game.LoseConnection();
        game.Skip(TimeSpan.FromDays(1));
        game.Restart();
        game.Run(3);
        Assert.True(game.Get<IQiroPassBalanceDataProvider>().TryGetPurchased("pass", out _));
        game.RegainConnection();
        game.RunUntil(() => !game.Get<IQiroPassBalanceDataProvider>().TryGetPurchased("pass", out _));
    }

    [Fact]
    public void Of_several_passes_the_first_by_priority_that_is_not_bought_is_for_sale()
    {
        using var game = new TestGame { Level = 30 }.Start();
        var (passes, balance) = (game.Get<IQiroPassEventsManager>(), game.Get<IQiroPassBalanceDataProvider>());
        foreach (var (id, priority) in new[] { ("later", 1202), ("first", 1201) })
        {
            passes.RegisterEvent(new() { EventId = id, Priority = priority, EndDate = long.MaxValue }, PassAssets.Of(new AddressableAsset("")));
            Assert.Null(passes.GetMostPriorityPurchasableEventData());
        }

        balance.SetPurchased("first", true);
        balance.SetTtl("later", long.MaxValue);
        Assert.Equal(("first", "later"), (passes.GetMostPriorityEventData()?.EventId, passes.GetMostPriorityPurchasableEventData()?.EventId));
        passes.UpdateEvent(new() { EventId = "later", Priority = 1, EndDate = long.MaxValue, Name = "new" });
        Assert.Equal("new", passes.GetMostPriorityEventData()?.Name);
        passes.UpdateEvent(new() { EventId = "later", Priority = 1, EndDate = 1 });
        Assert.False(passes.IsEligibleForPurchase);
    }

    // Three ordinary missions that end at 100, 250 and 400 points; the vault's two end at 600 and 700.
    private static QiroPassLiveOpData Pass(QiroPassLiveOpState state) => new()
    {
        State = state, Status = LiveOpConst.Active, Settings = new() { VaultFirstMissionIndex = 3 },
        Config = new([.. new[] { (0, 100, 0), (100, 250, 0), (250, 400, 0), (400, 600, 50), (600, 700, 70) }.Select((mission, index) => new QiroPassMission
        {
            MissionIndex = index, StartPoint = mission.Item1, TargetPoint = mission.Item2, IsBonusVault = mission.Item3 > 0, BonusVaultPoints = mission.Item3,
        })]),
    };
}
