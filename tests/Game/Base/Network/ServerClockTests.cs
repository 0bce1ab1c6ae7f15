/*
 * Tests how ServerClock combines the device's time, the times reported by the server and the time
 * that has run since. The host's Clock plays the device: UtcNow can be set at will, while Run lets
 * time pass. Pause signals reach the clock through SignalBus.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Tests.Base.Network;

public sealed class ServerClockTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_device_can_not_set_the_servers_time()
    {
        var clock = ServerClock.Current;
        Assert.Equal(_host.Clock.UtcNow, clock.ServerTimeDate);

        clock.OnServerTimeUpdated(1_700_000_000);
        _host.Run(20);
        _host.Clock.UtcNow = DateTime.UnixEpoch;
        Assert.Equal(1_700_000_020_000, clock.ServerTimeInMilliseconds, 5.0);
        clock.OnServerTimeUpdated(1_699_999_990);
        Assert.Equal(1_700_000_020_000, clock.ServerTimeInMilliseconds, 5.0);
        // This is 10 s behind the running time but newer than the last accepted report,
        // 1_700_000_000, so it sets the clock back; 1_699_999_990 was older than that report and
        // was ignored.
        clock.OnServerTimeUpdated(1_700_000_010);
        Assert.Equal(1_700_000_010_000, clock.ServerTimeInMilliseconds);
        // The time is 22:13:30 UTC on 14 November; the offset of one day in milliseconds leads to
        // the start of the 15th.
        Assert.Equal(new DateTime(2023, 11, 15), DateTime.UnixEpoch.AddMilliseconds(clock.GetServerTimeStartOfDay(86_400_000)));
    }

    [Theory, InlineData(999_999_999_999_999), InlineData(long.MaxValue), InlineData(253_402_300_799), InlineData(-1)]
    public void An_impossible_time_is_ignored(long seconds)
    {
        ServerClock.Current.OnServerTimeUpdated(seconds);
        Assert.Equal(_host.Clock.UtcNow, ServerClock.Current.ServerTimeDate);

        // A rejected value must not be remembered as the newest report, or this smaller one would
        // be dropped as outdated.
        ServerClock.Current.OnServerTimeUpdated(1_700_000_000);
        Assert.Equal(1_700_000_000_000, ServerClock.Current.ServerTimeInMilliseconds);
    }

    [Fact]
    public async Task Only_the_foreground_counts_as_run_time()
    {
        var clock = ServerClock.Current;
        await clock.InitializeAsync();
        _host.Run(2);
        SignalBus.Get<OnApplicationPauseSignal>().Invoke(true);
        _host.Run(5);
        SignalBus.Get<OnApplicationPauseSignal>().Invoke(false);
        _host.Run(1);
        await clock.DeinitializeAsync();
        // 2 s before the pause and 1 s after it count; the 5 s between do not.
        Assert.Equal(3, clock.AppRunTime, 2);
    }
}
