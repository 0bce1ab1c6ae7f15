using Oravine.Game.Base.Common.Formatters;

namespace Oravine.Game.Events.Expedition.Utilities;

/// <summary>A countdown: 1d 02:03, and 02:03:04 on the last day.</summary>
public sealed class DaysAndHoursFormatter : TimeFormatter
{
    public override string FormatTimeSpan(TimeSpan span) => FormatTime(span);

    public string FormatTime(TimeSpan remainingTime)
    {
        if (remainingTime <= TimeSpan.Zero)
            return "00:00:00";
        return remainingTime.Days >= 1
            ? $"{remainingTime.Days}d {remainingTime.Hours:D2}:{remainingTime.Minutes:D2}"
            : $"{remainingTime.Hours:D2}:{remainingTime.Minutes:D2}:{remainingTime.Seconds:D2}";
    }

    /// <param name="shouldRoundUp">Without effect: the text never promises more time than there is.</param>
    public void FormatTextForTimer(ITextHolder timerText, TimeSpan remainingTime, bool shouldRoundUp) => timerText.Text = FormatTime(remainingTime);
}

/// <summary>How a counter shortens its number. So far none does.</summary>
public enum TextRoundingFormat { None = 0 }

public static class LongExtensions
{
    public static string FormatValue(this long value, TextRoundingFormat format) => $"{value}";
}
