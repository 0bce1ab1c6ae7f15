/*
 * Checks conversions between kinds of dates, the time taken from the internet, and the grouping of
 * dates into weeks. HeadlessHost supplies the clock's zone and the internet's answers, so the
 * results do not hang on the machine's own settings.
 */
using Oravine.Game.Base.Network;

namespace Oravine.Game.Tests.Base.Network;

public sealed class DateTimeExtensionsTests
{
    [Fact]
    public void Only_dates_in_UTC_are_taken_as_they_stand()
    {
        using var host = new HeadlessHost();
        host.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(2), "here", "here");
        var date = new DateTime(1970, 7, 2, 1, 0, 0);

        // 2 July is 182 days after 1 January 1970, and 01:00 adds an hour. With the zone two hours
        // ahead, the same 01:00 taken as local time is 23:00 UTC the day before, hence the hour
        // less in the next two lines.
        Assert.Equal(182 * 86_400_000L + 3_600_000, DateTime.SpecifyKind(date, DateTimeKind.Utc).ToUnixTimeMilliseconds());
        Assert.Equal(182 * 86_400_000L - 3_600_000, date.ToUnixTimeMilliseconds());
        Assert.Equal(182 * 86_400_000L - 3_600_000, DateTime.SpecifyKind(date, DateTimeKind.Local).ToUnixTimeMilliseconds());
        Assert.Equal(new DateTime(1970, 7, 1, 17, 0, 0), date.UtcToLosAngeles());
    }

    [Fact]
    public void The_internet_tells_the_time_when_it_can_be_reached()
    {
        using var host = new HeadlessHost();
        // An internet that cannot be reached is reported by the flag, not by an exception. A date
        // that arrives but cannot be read throws, as the end of the test shows.
        Assert.Equal(new(DateTime.MinValue, false), host.Finish(DateTimeExtensions.TryGetRemoteDateTime()));

        host.Internet.Answer("", "");
        host.Internet.ReplyHeaders["Date"] = "Sat, 07 Mar 2026 23:05:09 GMT";
        var (date, isSuccessful) = host.Finish(DateTimeExtensions.TryGetRemoteDateTime());
        Assert.True(isSuccessful);
        Assert.Equal((new DateTime(2026, 3, 7, 23, 5, 9), DateTimeKind.Utc), (date, date.Kind));
        // Saturday is day 7, so the count begins with Sunday as 1.
        Assert.Equal(("MONTH_3", "DAY_7_SHORT", "2026"), (date.GetMonthLocalizationKey(), date.GetShortDayLocalizationKey(), date.GetYearLocalizationKey()));

        host.Internet.ReplyHeaders["Date"] = "yesterday";
        Assert.Throws<FormatException>(() => host.Finish(DateTimeExtensions.TryGetRemoteDateTime()));
    }

    /// <summary>
    /// 27 December 2026 is a Sunday: the Saturday before belongs to another week, while the
    /// Saturday after does not, although the year has changed.
    /// </summary>
    [Theory]
    [InlineData("2026-12-26", "2026-12-27", false)]
    [InlineData("2026-12-27", "2027-01-02T23:59", true)]
    [InlineData("1999-12-27", "1999-12-27", false)]
    public void Weeks_begin_on_Sunday(string date, string other, bool isSame) =>
        Assert.Equal(isSame, DateTime.Parse(date).IsDatesAreInTheSameWeek(DateTime.Parse(other)));
}
