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

/// <summary>A view could not be shown: who wanted it, and whether it is an "icon" or a "popup".</summary>
public sealed class SuperBoosterViewShowFailedSignal : Signal<string, string>;

/// <summary>The button is "Play", "Info", "X" or "LetsGo".</summary>
public sealed class FeaturePopupClickSignal : Signal<FeaturePopupClickSignal.Payload>
{
    public sealed record Payload(string ButtonType, string SuperBoosterName);
}

public sealed class FeaturePopupClosedSignal : Signal<FeaturePopupClosedSignal.Payload>
{
    public sealed record Payload(string ButtonType, string SuperBoosterName);
}

public sealed class FeaturePopupImpressionSignal : Signal<FeaturePopupImpressionSignal.Payload>
{
    public sealed record Payload(RequestFrom RequestFrom, string SuperBoosterName);
}

public sealed class SuperBoosterBadgeClickedSignal : Signal<string>;

public sealed class SuperBoosterBadgeShownSignal : Signal<string>;

public sealed class RegisterSuperBoosterSignal : Signal<int>;

public sealed class SuperBoosterManuallyActivatedSignal : Signal<int>;

public sealed class SuperBoosterUsedSignal : Signal;

/// <summary>The shown progress is out of date.</summary>
public sealed class UpdateSuperBoosterViewsSignal : Signal;
