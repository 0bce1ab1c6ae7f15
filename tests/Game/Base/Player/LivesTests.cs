/*
 * Tests how lives are lost, refilled by time, made limitless and received from team members. The
 * constructor sets the clock to a fixed moment and loads the lives, which start at five. Tests
 * then move Clock.UtcNow forwards or backwards and check the count, the wait and the start of the
 * wait. A life takes 1800 s, and time left over from one life counts towards the next.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

public sealed class LivesTests : IDisposable
{
    private static readonly DateTime Ten = new(2026, 3, 2, 10, 0, 0, DateTimeKind.Utc);

    private readonly HeadlessHost _host = new();

    public LivesTests()
    {
        _host.Clock.UtcNow = Ten;
        LifeSystemData.LoadData();
    }

    public void Dispose() => _host.Dispose();

    // The wait began at 10:00 with two lives of five; one takes half an hour.
    [Theory]
    [InlineData(1799, 2, 0, 1)]
    [InlineData(4200, 4, 3600, 1200)]
    [InlineData(5400, 5, 5400, 1800)]
    [InlineData(60 * 60 * 24 * 365 * 30, 5, 60 * 60 * 24 * 365 * 30, 1800)]
    [InlineData(-60, 2, 0, 1860)]
    [InlineData(-61, 0, -61, 1800)]
    public void Passed_time_turns_into_lives(int later, int lives, int waitFrom, int next)
    {
        LifeSystemData.Instance.model.RefillStartTime = Ten;
        LifeSystemData.CurrentLifeCount = 2;
        _host.Clock.UtcNow = Ten.AddSeconds(later);

        // After 4200 s two lives are due: the start moves on by 3600 s and 600 s are already
        // waited, so 1200 remain. Once the lives are full, the start moves to the present at 5400
        // s as after thirty years. A clock up to 60 s behind is tolerated and lengthens the wait
        // to 1860 s; at 61 s the count drops to 0 and the wait starts anew.
        LifeSystemData.ClaimPassedTime();
        Assert.Equal((lives, Ten.AddSeconds(waitFrom), next), (LifeSystemData.CurrentLifeCount, LifeSystemData.RefillStartTime, LifeSystemData.GetTimeLeftForClaimLife()));
    }

    [Fact]
    public void A_clock_set_back_costs_no_more_than_a_full_wait()
    {
        LifeSystemData.LooseLife(4);
        LifeSystemData.Instance.model.RefillStartTime = Ten;
        // The last life goes before the clock is set back, so the wait is the only thing left to
        // lose: five lives of 1800 s make 9000 s.
        LifeSystemData.LooseLife();
        _host.Clock.UtcNow -= TimeSpan.FromDays(2);
        Assert.Equal((1800, 9000), (LifeSystemData.GetTimeLeftForClaimLife(), LifeSystemData.GetRemainingSecondsToFullLives()));

        _host.Clock.UtcNow += TimeSpan.FromSeconds(1801);
        Assert.Equal((1799, 1), (LifeSystemData.GetTimeLeftForClaimLife(), LifeSystemData.CurrentLifeCount));
        // Together with the 1801 s before, 9001 s have passed, just enough for all five lives.
        _host.Clock.UtcNow += TimeSpan.FromSeconds(7200);
        Assert.Equal(0, LifeSystemData.GetRemainingSecondsToFullLives());
    }

    [Fact]
    public void A_journey_and_summer_time_give_and_take_nothing()
    {
        LifeSystemData.LooseLife();
        LifeSystemData.LooseLife();
        _host.Clock.UtcNow += TimeSpan.FromMinutes(10);
        foreach (var zone in new[] { "Asia/Tokyo", "America/Los_Angeles", "Europe/Berlin" })
        {
            _host.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
            // Loading in each zone reads the stored start again; a start kept in local time would
            // shift the 1200 s by hours.
            LifeSystemData.LoadData();
            Assert.Equal(1200, LifeSystemData.GetTimeLeftForClaimLife());
        }

        // In this night Berlin's clocks jump from 3:00 back to 2:00.
        _host.Clock.UtcNow = new DateTime(2026, 10, 25, 0, 50, 0, DateTimeKind.Utc);
        // Berlin is the last zone of the loop and still set. From 0:50 to 1:10 UTC the local time
        // goes from 2:50 to 2:10, but 20 minutes have passed and 600 s remain.
        LifeSystemData.GrantMaxLifeAmount();
        LifeSystemData.LooseLife();
        _host.Clock.UtcNow += TimeSpan.FromMinutes(20);
        Assert.Equal((600, 4), (LifeSystemData.GetRemainingSecondsToFullLives(), LifeSystemData.CurrentLifeCount));
    }

    [Fact]
    public void Limitless_lives_cost_nothing_and_add_up()
    {
        Assert.False(LifeSystemData.IsInLimitlessLife());
        LifeSystemData.LooseLife(3);
        LifeSystemData.AddToLifeQueue(1800);
        LifeSystemData.ClaimLifeQueue();
        // The queue is emptied by the first claim, so the second adds nothing.
        LifeSystemData.ClaimLifeQueue();
        _host.Clock.UtcNow += TimeSpan.FromSeconds(600);
        LifeSystemData.AddToLimitlessLifeAsSeconds(3600);
        LifeSystemData.AddToLimitlessLifeAsSeconds(60);
        // 1800 - 600 + 3600 + 60 = 4860 s: new time is added to what is left, not started from the
        // present.
        Assert.Equal((4860, 5), (LifeSystemData.GetTimeLeftForLimitlessLife(), LifeSystemData.CurrentLifeCount));

        LifeSystemData.LooseLife();
        LifeSystemData.LooseLifeOnGameStart(Ten);
        Assert.Equal(5, LifeSystemData.CurrentLifeCount);
        LifeSystemData.LooseLife(7);
        // More lives are taken than there are, so the count is empty; playing is still allowed
        // because limitless time is running.
        Assert.True(LifeSystemData.IsLiveEmpty() && LifeSystemData.CanUseLives());

        _host.Clock.UtcNow += TimeSpan.FromSeconds(4860);
        Assert.False(LifeSystemData.IsInLimitlessLife());
        LifeSystemData.AddToLimitlessLifeAsSeconds(60);
        // With the clock a day back, the end lies a day and a minute ahead. That must not become a
        // day of limitless lives, so the time counts as over.
        _host.Clock.UtcNow -= TimeSpan.FromDays(1);
        Assert.False(LifeSystemData.IsInLimitlessLife() || LifeSystemData.GetTimeLeftForLimitlessLife() > 0);
    }

    [Fact]
    public void Donated_lives_fill_the_gaps_and_are_taken_once()
    {
        // The donation d comes twice but counts once; otherwise it would fill both gaps and c
        // would be left over.
        var state = new TeamLivesState { Donations = [Life("a", 1), Life("b", 2), Life("c", 3), Life("d", 4), Life("d", 4)] };
        LifeSystemData.MergeTeamsLives("me", state);
        LifeSystemData.LooseLife(2);
        Assert.Equal(0, LifeSystemData.CollectTeamLives("another"));
        // Two lives are missing, so only the two newest donations, d and c, are taken; b and a
        // stay in the bank.
        Assert.Equal(2, LifeSystemData.CollectTeamLives("me"));
        Assert.Equal(5, LifeSystemData.CurrentLifeCount);

        // The same state arrives again, but d and c are remembered in CollectedIds and don't
        // return.
        LifeSystemData.MergeTeamsLives("me", state);
        Assert.Equal(["b", "a"], LifeSystemData.TeamsBank.Donations.Select(donation => donation.Id));
        LifeSystemData.LooseLife(2);
        Assert.Equal(1, LifeSystemData.CollectTeamLives("me", "a"));
        // Collected were d, c and a. An acknowledged id no longer needs remembering, so only c is
        // left.
        LifeSystemData.AcknowledgeTeamLives("me", ["a", "d"]);
        Assert.Equal(["c"], LifeSystemData.TeamsBank.CollectedIds);
    }

    private static TeamLifeDonation Life(string id, long createdAt) => new() { Id = id, CreatedAt = createdAt };
}
