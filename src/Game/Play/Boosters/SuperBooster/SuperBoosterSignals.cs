using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>The player has come far enough for it.</summary>
public sealed class SuperBoosterUnlockedSignal : Signal<SuperBoosterUnlockedSignal.Payload>
{
    public sealed record Payload(int MinLevel, string SuperBoosterName);
}

/// <summary>It is charged, or was lost.</summary>
public sealed class SuperBoosterEnabledSignal : Signal<SuperBoosterEnabledSignal.Payload>
{
    public sealed record Payload(bool IsEnabled, string SuperBoosterName);
}

/// <summary>It is announced; tells the level with which it opens.</summary>
public sealed class SuperBoosterShowLockedStateSignal : Signal<int>;

public sealed class FeatureActivatedPopupImpressionSignal : Signal<string>;

public sealed class FeatureActivatedPopupClickSignal : Signal<string>;

public sealed class FeatureActivatedPopupClosedSignal : Signal<string>;

public sealed class FeatureInfoPopupImpressionSignal : Signal<string>;

public sealed class FeatureInfoPopupClickSignal : Signal<string>;

public sealed class FeatureInfoPopupClosedSignal : Signal<string>;
