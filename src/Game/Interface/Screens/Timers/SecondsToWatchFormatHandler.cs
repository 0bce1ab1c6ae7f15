using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Interface.Screens.Timers;

/// <summary>How a countdown is written. The numbers are stored in views' data.</summary>
public enum WatchFormatType
{
    /// <summary>2d 5h, 5h 7m, 07:09.</summary>
    Default = 0,
    NoSpace = 1,

    /// <summary>1d 3h, 5:07:09, 7:09, 00:09.</summary>
    TimeLimitedBooster = 2,
    Tickets = 3,
}

/// <summary>Writes a number of seconds on a text, and only when it has changed.</summary>
public sealed class SecondsToWatchFormatHandler(ITextHolder? text = null) : IFormatter<double>
{
    private static readonly TimeFormatter Words = new WatchFormatter(new LocalizationService());
    private static readonly TimeFormatter Clock = new TimeLimitedBoosterFormatter(new LocalizationService());

    private int _shown = -1;

    public static string Format(int seconds, WatchFormatType type) =>
        (type is WatchFormatType.Tickets or WatchFormatType.TimeLimitedBooster ? Clock : Words).FormatTimeSpan(TimeSpan.FromSeconds(seconds));

    public string Format(double seconds) => Format((int)seconds, WatchFormatType.Default);

    public void Update(int restingTime, WatchFormatType type = WatchFormatType.Default)
    {
        var seconds = Math.Max(restingTime, 0);
        if (seconds == _shown || text == null)
            return;
        _shown = seconds;
        text.Text = Format(seconds, type);
    }
}

/// <summary>Writes minutes and seconds on a text, however many minutes: 62:05.</summary>
public sealed class SecondsToDigitalWatchFormatHandler(ITextHolder text)
{
    private static readonly CountdownTimerFormatter Formatter = new();

    private int _shown = -1;

    public static string Format(int seconds) => Formatter.FormatTimeSpan(TimeSpan.FromSeconds(seconds));

    public void Update(double restingTime) => Update((int)restingTime);

    public void Update(int restingTime)
    {
        if (restingTime == _shown)
            return;
        _shown = restingTime;
        text.Text = Format(restingTime);
    }
}
