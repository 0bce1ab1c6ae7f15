using System.Globalization;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Base.Common.Formatters;

/// <summary>Hours and minutes in words: 51h 3m. Here a whole number means seconds too.</summary>
public class DurationFormatter(ILocalizationService localization, bool shouldRoundDownMinutes = false) : TimeFormatter
{
    public override string Format(int seconds) => FormatTimeSpan(TimeSpan.FromSeconds(seconds));

    public sealed override string FormatTimeSpan(TimeSpan span)
    {
        var hours = span.Days * 24 + span.Hours;
        var hoursText = hours.ToString(CultureInfo.InvariantCulture);
        var minutesText = span.Minutes.ToString(CultureInfo.InvariantCulture);

        if (hours == 0)
            return localization.GetTranslationOrDefault("remaining_minutes", "{0}m", true, minutesText);
        if ((shouldRoundDownMinutes && hours > 0) || span.Minutes < 1)
            return localization.GetTranslationOrDefault("remaining_hours", "{0}h", true, hoursText);
        return localization.GetTranslationOrDefault("remaining_hours_minutes", "{0}h {1}m", true, hoursText, minutesText);
    }
}

/// <summary>The same words for a number of minutes.</summary>
public sealed class DurationFormatterFromMinute(ILocalizationService localization, bool shouldRoundDownMinutes = false)
    : DurationFormatter(localization, shouldRoundDownMinutes)
{
    public override string Format(int minutes) => FormatTimeSpan(TimeSpan.FromMinutes(minutes));
}
