using Oravine.Game.Base.Localization;

namespace Oravine.Game.Base.Common.Formatters;

/// <summary>Makes the formatter that a view's data names.</summary>
public sealed class TimeFormatterFactory(ILocalizationService localization)
{
    public IFormatter<double> Create(TimeFormatterKind param) => param switch
    {
        TimeFormatterKind.CountdownFormatter => new TotalHoursFormatter(),
        TimeFormatterKind.DurationFormatter => new DurationFormatter(localization),
        TimeFormatterKind.LegacyDurationFormatter => new WatchFormatter(localization),
        TimeFormatterKind.LimitedTimeBoosterFormatter => new TimeLimitedBoosterFormatter(localization),
        TimeFormatterKind.CooldownFormatter => new TimeCooldownFormatter(localization),
        TimeFormatterKind.LevelDurationFormatter => new LevelDurationFormatter(localization),
        _ => throw new ArgumentOutOfRangeException(nameof(param), param, null),
    };
}
