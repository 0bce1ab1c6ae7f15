using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

public sealed class TicketTests : IDisposable
{
    private static readonly DateTime Ten = new(2026, 3, 2, 10, 0, 0, DateTimeKind.Utc);

    private readonly HeadlessHost _host = new();

    public TicketTests()
    {
        _host.Clock.UtcNow = Ten;
        BlueHeartsSystemData.LoadData();
        BlueHeartsSystemData.MaxBlueLifeCount = 5;
    }

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(59, 2, 1)]
    [InlineData(130, 4, 50)]
    [InlineData(60 * 60 * 24 * 365, 5, 0)]
    public void Passed_time_turns_into_tickets(int later, int tickets, int next)
    {
        StartWaiting(with: 2);
        Pass(later);
        Assert.Equal((next, tickets), (BlueHeartsSystemData.GetTimeLeftForClaimBlueLife(), BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void The_devices_clock_brings_no_tickets()
    {
        ServerClock.Current.OnServerTimeUpdated(new DateTimeOffset(Ten).ToUnixTimeSeconds());
        StartWaiting(with: 0);
        _host.Clock.UtcNow += TimeSpan.FromDays(2);
        Assert.Equal(60, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife());
        _host.Clock.UtcNow -= TimeSpan.FromDays(9);
        BlueHeartsSystemData.LoadData();
        Assert.Equal((60, 0), (BlueHeartsSystemData.GetTimeLeftForClaimBlueLife(), BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    // The server tells whole seconds, so its next answer may be a little behind what was estimated.
    [Theory]
    [InlineData(-1, 4)]
    [InlineData(-3600, 0)]
    public void Only_a_clock_that_was_turned_back_takes_the_tickets(int answer, int left)
    {
        BlueHeartsSystemData.ClaimPassedTime();
        BlueHeartsSystemData.LooseBlueLife();
        ServerClock.Current.OnServerTimeUpdated(new DateTimeOffset(Ten).ToUnixTimeSeconds() + answer);
        Assert.True(BlueHeartsSystemData.GetTimeLeftForClaimBlueLife() > 0);
        Assert.Equal(4, BlueHeartsSystemData.CurrentBlueLifeCount);
        BlueHeartsSystemData.ClaimPassedTime();
        Assert.Equal(left, BlueHeartsSystemData.CurrentBlueLifeCount);
    }

    [Fact]
    public void The_wait_begins_with_the_first_ticket_spent()
    {
        BlueHeartsSystemData.ClaimPassedTime();
        Assert.Equal((5, 0), (BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife()));
        Pass(100);
        BlueHeartsSystemData.LooseBlueLife();
        Pass(10);
        BlueHeartsSystemData.LooseBlueLife();
        Assert.Equal((3, 50), (BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife()));
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(21_600, 100)]
    [InlineData(21_601, 80)]
    [InlineData(13 * 3600, 60)]
    [InlineData(86_399, 40)]
    public void Skipping_gets_cheaper_while_one_waits(int later, int price)
    {
        BlueHeartsSystemData.InitializeSettingConfig(new DailyPuzzleSettings
        {
            TimeToRefill = 1440, TotalNumberOfDpLives = 5, Intervals = 360, IntervalReduction = 20,
            MaxCostForSkippingCooldown = 100, MinCostForSkippingCooldown = 20,
        });
        StartWaiting(with: 0);
        Pass(later);
        Assert.Equal(price, BlueHeartsSystemData.CalculatePrice());

        PlayerData.Coin = 100;
        Assert.True(PlayerData.TryUseCoin(price));
        BlueHeartsSystemData.IncreaseBlueHeartCount(InventoryUpdateReason.SkipCooldown, 1);
        BlueHeartsSystemData.UpdateRefillTime();
        Assert.Equal((1, 100, 100 - price), (BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.CalculatePrice(), PlayerData.Coin));
    }

    [Fact]
    public void Who_has_no_ticket_does_not_wait_for_a_clock_that_ran_ahead()
    {
        StartWaiting(with: 0);
        ServerClock.Current.OnServerTimeUpdated(new DateTimeOffset(Ten).ToUnixTimeSeconds() - 3 * 24 * 3600);
        Assert.Equal(60, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife());
        var positive = false;
        void Hear() => positive = BlueHeartsSystemData.IsAmountOfTicketChangedToPositive;
        SignalBus.Get<OnAmountOfTicketChangeToPositiveSignal>().Subscribe(Hear);
        Pass(60);
        Assert.Equal(60, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife());
        SignalBus.Get<OnAmountOfTicketChangeToPositiveSignal>().Unsubscribe(Hear);
        Assert.Equal((1, true, false), (BlueHeartsSystemData.CurrentBlueLifeCount, positive, BlueHeartsSystemData.IsAmountOfTicketChangedToPositive));
    }

    [Fact]
    public void An_ad_shortens_the_wait_or_ends_it()
    {
        BlueHeartsSystemData.InitializeSettingConfig(new DailyPuzzleSettings { TimeToRefill = 60, TotalNumberOfDpLives = 5 });
        StartWaiting(with: 0);
        BlueHeartsSystemData.ReduceTimeToRefill(40);
        Assert.Equal(1200, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife());
        BlueHeartsSystemData.ReduceTimeToRefill(40);
        Assert.Equal((3600, 1), (BlueHeartsSystemData.GetTimeLeftForClaimBlueLife(), BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void A_perk_makes_room_for_one_more()
    {
        var config = new DailyPuzzleSettings { TimeToRefill = 60, TotalNumberOfDpLives = 3 };
        BlueHeartsSystemData.InitializeSettingConfig(config);
        BlueHeartsSystemData.InitializeSettingConfig(config);
        var told = new List<int>();
        SignalBus.Get<OnAmountOfTicketChangedSignal>().Subscribe(told.Add);

        BlueHeartsSystemData.CurrentBlueLifeCount = 3;
        SignalBus.Get<PerkActivatedSignal>().Invoke(PerkType.AdditionalTicketDailyPuzzle);
        BlueHeartsSystemData.IncreaseBlueHeart(4);
        SignalBus.Get<PerkDeactivatedSignal>().Invoke(PerkType.AdditionalTicketDailyPuzzle);
        SignalBus.Get<OnAmountOfTicketChangedSignal>().Unsubscribe(told.Add);
        Assert.Equal([3, 4, 3], told);
    }

    [Fact]
    public void Tickets_that_are_held_back_count_only_once_they_are_granted()
    {
        BlueHeartsSystemData.Last5SecondsToRefill();
        Assert.Equal((1, 5), (BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife()));
        BlueHeartsSystemData.AddToLifeQueue(9);
        BlueHeartsSystemData.GetFromLifeQueue(2);
        Assert.Equal((1, 7), (BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.Instance.model.blueHeartsQueue));
        BlueHeartsSystemData.ClaimLifeQueue();
        BlueHeartsSystemData.ClaimLifeCounts(7);
        Assert.Equal((5, 0), (BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.Instance.model.blueHeartsQueue));
    }

    private static void StartWaiting(int with)
    {
        BlueHeartsSystemData.CurrentBlueLifeCount = with;
        BlueHeartsSystemData.UpdateRefillTime();
    }

    // On the server's clock, which counts on steadily.
    private void Pass(int seconds) => _host.Clock.Steady += TimeSpan.FromSeconds(seconds);
}
