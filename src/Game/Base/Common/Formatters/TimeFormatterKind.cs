namespace Oravine.Game.Base.Common.Formatters;

/// <summary>The formatters among which a view's data can choose.</summary>
public enum TimeFormatterKind
{
    CountdownFormatter = 0,
    DurationFormatter = 1,
    LegacyDurationFormatter = 2,
    LimitedTimeBoosterFormatter = 3,
    CooldownFormatter = 4,
    LevelDurationFormatter = 5,
}
