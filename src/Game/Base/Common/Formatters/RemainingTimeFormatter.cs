using Oravine.Game.Base.Localization;

namespace Oravine.Game.Base.Common.Formatters;

/// <summary>A clock that turns into days and hours when much time is left. The kinds differ below one hour.</summary>
public abstract class RemainingTimeFormatter(ILocalizationService localization) : TimeFormatter
{
    private const int SecondsPerMinute = 60;
    private const int SecondsPerHour = 3600;
    private const int SecondsPerDay = 86400;

    public sealed override string FormatTimeSpan(TimeSpan span)
    {
        var seconds = Math.Max(0, (long)span.TotalSeconds);
        if (seconds >= SecondsPerDay)
        {
            return localization.GetTranslationOrDefault(
                "remaining_days_hours", "{0}d {1}h", true, seconds / SecondsPerDay, seconds % SecondsPerDay / SecondsPerHour);
        }

        var (minutes, rest) = (seconds % SecondsPerHour / SecondsPerMinute, seconds % SecondsPerMinute);
        return seconds >= SecondsPerHour ? $"{seconds / SecondsPerHour}:{minutes:D2}:{rest:D2}" : FormatBelowHour(minutes, rest);
    }

    protected abstract string FormatBelowHour(long minutes, long seconds);
}

/// <summary>9:05, and 0:05 below one minute.</summary>
public sealed class LevelDurationFormatter(ILocalizationService localization) : RemainingTimeFormatter(localization)
{
    protected override string FormatBelowHour(long minutes, long seconds) => $"{minutes}:{seconds:D2}";
}

/// <summary>9:05, but 00:05 below one minute.</summary>
public sealed class TimeLimitedBoosterFormatter(ILocalizationService localization) : RemainingTimeFormatter(localization)
{
    protected override string FormatBelowHour(long minutes, long seconds) => minutes == 0 ? $"00:{seconds:D2}" : $"{minutes}:{seconds:D2}";
}

/// <summary>09:05.</summary>
public sealed class TimeCooldownFormatter(ILocalizationService localization) : RemainingTimeFormatter(localization)
{
    protected override string FormatBelowHour(long minutes, long seconds) => $"{minutes:D2}:{seconds:D2}";
}
