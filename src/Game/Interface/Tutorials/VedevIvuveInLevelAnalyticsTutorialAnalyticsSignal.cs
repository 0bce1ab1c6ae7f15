using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>A step of an in-level tutorial asks for an event of this name.</summary>
public sealed class VedevIvuveInLevelAnalyticsTutorialAnalyticsSignal : Signal<string, IReadOnlyList<VedevIvuveTutorialAnalyticsProperty>>;

public sealed record VedevIvuveTutorialAnalyticsProperty(string PropertyName, string PropertyValue);
