/*
 * Carries the settings for lives, fixed once created; whatever its creator leaves out reads as
 * false or 0.
 */
namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>What the configuration says about lives.</summary>
public sealed record RootFieldsLives
{
    public bool IsLife { get; init; }

    public int LifeRefillDurationInSeconds { get; init; }

    public int MaxLifeCount { get; init; }

    public int FirstLimitlessLifeDurationAsSeconds { get; init; }

    public int LimitlessLifeDuration { get; init; }
}
