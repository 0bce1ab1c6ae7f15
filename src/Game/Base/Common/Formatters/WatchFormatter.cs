using Oravine.Game.Base.Localization;

namespace Oravine.Game.Base.Common.Formatters;

/// <summary>The two largest units in words, 2d 5h or 5h 7m, but 07:09 below one hour.</summary>
public sealed class WatchFormatter(ILocalizationService localization) : TimeFormatter
{
    public override string FormatTimeSpan(TimeSpan span)
    {
        if (span.TotalDays >= 1)
            return $"{span.Days}{Unit("DAY_SHORT", "d")} {span.Hours}{Unit("HOUR_SHORT", "h")}";
        if (span.TotalHours >= 1)
            return $"{span.Hours}{Unit("HOUR_SHORT", "h")} {span.Minutes}{Unit("MINUTE_SHORT", "m")}";
        return span > TimeSpan.Zero ? $"{span.Minutes:D2}:{span.Seconds:D2}" : "00:00";
    }

    private string Unit(string key, string name) => localization.GetTranslationOrDefault(key, name, fixForRtl: false);
}
