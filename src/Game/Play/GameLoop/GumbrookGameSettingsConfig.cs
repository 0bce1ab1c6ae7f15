using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The puzzle's part of the configuration.</summary>
public sealed class GumbrookGameSettingsConfig
{
    /// <summary>What a streak of wins brings, by helper.</summary>
    public Dictionary<PreBoosterKind, GenericBubbleStreakConfig>? BubbleStreak { get; set; }
}

public sealed class GenericBubbleStreakConfig
{
    public string? Name { get; set; }

    public int UnlockLevel { get; set; }

    public Dictionary<string, object?>? Metadata { get; set; }
}
