/*
 * Checks the timer texts and the moments at which timers report their end. The format handlers are
 * called directly with a number of seconds. The two running timers are put on the stage with a
 * label, and the host's clock is moved past their end while the test counts the reports.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class TimerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Label _label = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0, "00:00", "00:00", "00:00")]
    [InlineData(-5, "00:00", "00:00", null)]
    [InlineData(59, "00:59", "00:59", "00:59")]
    [InlineData(429, "07:09", "7:09", "07:09")]
    [InlineData(3599, "59:59", "59:59", "59:59")]
    [InlineData(3600, "1h 0m", "1:00:00", "60:00")]
    [InlineData(3725, "1h 2m", "1:02:05", "62:05")]
    [InlineData(86399, "23h 59m", "23:59:59", "1439:59")]
    [InlineData(86400, "1d 0h", "1d 0h", "1440:00")]
    public void Seconds_are_written_in_each_format(int seconds, string words, string tickets, string? digital)
    {
        // 3725 seconds are 1 hour, 2 minutes and 5 seconds. The default format drops the seconds
        // from one hour on, Tickets keeps them until a full day, and the digital one goes on
        // counting minutes: 62:05.
        new SecondsToWatchFormatHandler(_label).Update(seconds);
        Assert.Equal(words, _label.Shown);
        new SecondsToWatchFormatHandler(_label).Update(seconds, WatchFormatType.Tickets);
        Assert.Equal(tickets, _label.Shown);
        // Null marks a value for which the digital format is not checked.
        if (digital == null)
            return;
        // The fraction is cut off and not rounded: 429.9 still reads 07:09.
        new SecondsToDigitalWatchFormatHandler(_label).Update(seconds + 0.9);
        Assert.Equal(digital, _label.Shown);
    }

    [Fact]
    public void The_end_is_told_once_a_full_second_after_it_and_again_after_a_new_date()
    {
        var updater = new TimerEndDateTimeUpdater();
        var ends = 0;
        updater.EndDateTimeTimeOutAction += () => ends++;
        Stage.Add(new Slot { Content = [_label, new SecondsToWatchTimerUI(_label), updater] });
        updater.Initialize(ServerClock.Current.LosAngeles.AddSeconds(7201.5));
        Assert.Equal("2h 0m", _label.Shown);
        // 7201.5 - 3 leaves 7198.5 seconds, just under two hours.
        _host.Run(3);
        Assert.Equal("1h 59m", _label.Shown);

        updater.SetEndTime(ServerClock.Current.LosAngeles.AddSeconds(1));
        // The end passed 0.9 seconds ago: the label is at zero, but the report waits for the full
        // second.
        _host.Run(1.9);
        Assert.Equal(("00:00", 0), (_label.Shown, ends));
        _host.Run(5);
        Assert.Equal(("Finished", 1), (_label.Shown, ends));

        updater.SetEndTime(ServerClock.Current.LosAngeles.AddSeconds(1));
        _host.Run(5);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void A_countdown_in_game_time_ends_once()
    {
        var ended = new List<CountDownController>();
        CountDownController.TimeIsDone += ended.Add;
        var countdown = new CountDownController(_label);
        Stage.Add(new Slot { Content = [_label, countdown] });
        countdown.Activate(125.4f);
        _host.Run(0.1);
        Assert.Equal("02:05", _label.Shown);
        // Activating again replaces the running time, so the first 125 seconds must not bring a
        // report of their own.
        countdown.Activate(3);
        _host.Run(5);
        // The event is static and would keep the list alive. Delegates with the same target and
        // method are equal, so this removes the one added above.
        CountDownController.TimeIsDone -= ended.Add;
        Assert.Equal("00:00", _label.Shown);
        Assert.Same(countdown, Assert.Single(ended));
    }
}
