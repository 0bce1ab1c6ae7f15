using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>A helper was chosen for the coming level: its kind, and whether that happened without the player's tap.</summary>
public sealed class PreboosterSelectedSignal : Signal<PreBoosterKind, bool>;

/// <summary>The player leaves a counted helper here after all.</summary>
public sealed class PreboosterUnSelectedSignal : Signal<PreBoosterKind>;

/// <summary>One was taken into a level, or its free time began or grew.</summary>
public sealed class PreboosterSpentFromTheInventorySignal : Signal<PreboosterSpentFromTheInventorySignal.Payload>
{
    /// <param name="TimeLeft">In seconds; 0 for a counted one.</param>
    public sealed record Payload(string AnalyticName, int TimeLeft);
}

/// <summary>The player has come to the level that brings a helper.</summary>
public sealed class PreboosterUnlockedSignal : Signal<PreboosterUnlockedSignal.Payload>
{
    /// <param name="IsDefault">The backend names no level for it.</param>
    public sealed record Payload(string PreboosterName, int MinLevel, bool IsDefault);
}

/// <summary>A helper's free time has begun.</summary>
public sealed class TimeLimitedPreboosterActivated : Signal<TimeLimitedPreboosterActivated.Payload>
{
    /// <param name="Duration">In seconds.</param>
    public sealed record Payload(string Type, float Duration);
}

/// <summary>A level stands in which the helper of this tutorial id costs nothing, whether it was taken along or not.</summary>
public sealed class PreboosterFreeUsedSignal : Signal<string>;

/// <summary>How many of one kind a level begins with; the bubble is the level win streak.</summary>
public readonly record struct NumberOfPreboosterWhenStartingTheLevelPayload(int TotalActive, int FromBubble, int FromInventory);

/// <summary>What the level begins with whose start is being reported.</summary>
public sealed class NumberOfPreboosterWhenStartingTheLevel : Signal<IReadOnlyDictionary<PreBoosterKind, NumberOfPreboosterWhenStartingTheLevelPayload>>;
