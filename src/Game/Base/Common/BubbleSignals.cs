using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Bubbles;

namespace Oravine.Game.Base.Common;

/// <summary>Asks for a text bubble.</summary>
public sealed class DisplayBubbleMessageSignal : Signal<BubbleDisplayerInfo>;

/// <summary>Asks for the text bubble of the double reward.</summary>
public sealed class DisplayDynamicX2BubbleMessageSignal : Signal<BubbleDisplayerInfo>;

/// <summary>Asks for a bubble with a chest's contents.</summary>
public sealed class DisplayBubbleChestSignal : Signal<BubbleChestDisplayerInfo, TooltipAnalyticData>;

/// <summary>A chest's bubble opened and showed these gifts.</summary>
public sealed class TooltipOpenEventSignal : Signal<TooltipAnalyticData, IReadOnlyList<GiftData>>;

/// <summary>What analytics want to know of a chest's bubble; the default value is not valid and reports nothing.</summary>
public readonly record struct TooltipAnalyticData(
    string? EventName, string? EventId, int Step, string? RewardChest = null, IReadOnlyDictionary<string, object?>? ExtraAnalytics = null, bool IsValid = true);
