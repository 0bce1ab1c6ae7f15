namespace Oravine.Game.Base.Common.Formatters;

/// <summary>Writes times. A number with a fraction means seconds, a whole number minutes, unless a formatter says otherwise.</summary>
public abstract class TimeFormatter : IFormatter<double>, IFormatter<int>
{
    public string Format(double seconds) =>
        FormatTimeSpan(TimeSpan.FromMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero)));

    public virtual string Format(int minutes) => FormatTimeSpan(TimeSpan.FromMinutes(minutes));

    public abstract string FormatTimeSpan(TimeSpan span);
}

/// <summary>Minutes and seconds, however many minutes: 90:00.</summary>
public sealed class CountdownTimerFormatter : TimeFormatter
{
    public override string FormatTimeSpan(TimeSpan span)
    {
        var seconds = Math.Max(0, (long)span.TotalSeconds);
        return $"{seconds / 60:D2}:{seconds % 60:D2}";
    }
}

/// <summary>Hours, minutes and seconds, however many hours: 26:03:04.</summary>
/// <param name="formatString">Stands around the time, which is its only parameter.</param>
public sealed class TotalHoursFormatter(string? formatString = TotalHoursFormatter.DefaultFormatString) : TimeFormatter
{
    public const string DefaultFormatString = "{0}";

    /// <summary>When false, a time below one hour shows only minutes and seconds.</summary>
    public bool ForceShowHours { get; init; } = true;

    public override string FormatTimeSpan(TimeSpan span)
    {
        var hours = span.Days * 24 + span.Hours;
        var time = $"{span.Minutes:D2}:{span.Seconds:D2}";
        return FormatString(ForceShowHours || hours >= 1 ? $"{hours:D2}:{time}" : time);
    }

    public string FormatString(string timeString) =>
        string.IsNullOrEmpty(formatString) ? timeString : string.Format(formatString, timeString);
}
