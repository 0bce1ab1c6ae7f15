using Oravine.Game.Base.Common.Formatters;

namespace Oravine.Game.Tests.Base.Common;

public sealed class FormatterTests
{
    private static readonly DefaultTexts Texts = new("de-DE");

    [Theory]
    [InlineData(-5, "00:00", "0:00", "00:00", "00:00")]
    [InlineData(0.9996, "00:01", "0:01", "00:01", "00:01")]
    [InlineData(59, "00:59", "0:59", "00:59", "00:59")]
    [InlineData(61, "01:01", "1:01", "1:01", "01:01")]
    [InlineData(600, "10:00", "10:00", "10:00", "10:00")]
    [InlineData(3661, "61:01", "1:01:01", "1:01:01", "1:01:01")]
    [InlineData(86399, "1439:59", "23:59:59", "23:59:59", "23:59:59")]
    [InlineData(93784, "1563:04", "1d 2h", "1d 2h", "1d 2h")]
    public void Clocks(double seconds, string countdown, string level, string booster, string cooldown)
    {
        Assert.Equal(countdown, new CountdownTimerFormatter().Format(seconds));
        Assert.Equal(level, new LevelDurationFormatter(Texts).Format(seconds));
        Assert.Equal(booster, new TimeLimitedBoosterFormatter(Texts).Format(seconds));
        Assert.Equal(cooldown, new TimeCooldownFormatter(Texts).Format(seconds));
    }

    [Theory]
    [InlineData(59, "0m", "0m")]
    [InlineData(3600, "1h", "1h")]
    [InlineData(3660, "1h 1m", "1h")]
    [InlineData(183600, "51h", "51h")]
    [InlineData(93784, "26h 3m", "26h")]
    public void Durations(int seconds, string words, string roundedDown)
    {
        Assert.Equal(words, new DurationFormatter(Texts).Format(seconds));
        Assert.Equal(words, new DurationFormatter(Texts).Format((double)seconds));
        Assert.Equal(roundedDown, new DurationFormatter(Texts, shouldRoundDownMinutes: true).Format(seconds));
        Assert.Equal(words, new DurationFormatterFromMinute(Texts).Format(seconds / 60));
    }

    [Fact]
    public void Hours_are_counted_through()
    {
        Assert.Equal("26:03:04", new TotalHoursFormatter().Format(93784.0));
        Assert.Equal("00:00:59", new TotalHoursFormatter(null).Format(59.0));
        Assert.Equal("in 00:59", new TotalHoursFormatter("in {0}") { ForceShowHours = false }.Format(59.0));
    }

    [Theory]
    [InlineData(429, "07:09")]
    [InlineData(3600, "1h 0m")]
    [InlineData(190800, "2d 5h")]
    public void Watches(double seconds, string text) =>
        Assert.Equal(text, new TimeFormatterFactory(Texts).Create(TimeFormatterKind.LegacyDurationFormatter).Format(seconds));

    [Fact]
    public void Coins_are_grouped_as_the_language_does_it() =>
        Assert.Equal("1.234.567", new CoinFormatter(Texts).Format(1234567));
}
