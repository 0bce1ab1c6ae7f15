using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.LiveOps.Progress;

// A lone text, and the first of two values, is the id of the track's event.
public sealed class GenericProgressIconShownSignal : Signal<string>;

public sealed class GenericProgressIconClickedSignal : Signal<string>;

public sealed class GenericProgressActivatedSignal : Signal<string>;

public sealed record GenericProgressActivatedFailedPayload(string EventId, string? Error);

public sealed class GenericProgressActivatedFailedSignal : Signal<GenericProgressActivatedFailedPayload>;

public sealed class GenericProgressDeactivatedSignal : Signal<string>;

public sealed class GenericProgressFtueShownSignal : Signal<string>;

public sealed class GenericProgressInfoButtonClickedSignal : Signal<string>;

public sealed class GenericProgressAreYouSurePopupShownSignal : Signal<string>;

public sealed record GenericProgressPopupShownPayload(string Id, string? Impression, string? PageName);

public sealed class GenericProgressPopupShownSignal : Signal<GenericProgressPopupShownPayload>;

public sealed record GenericProgressPopupClosePayload(string Id, string? Impression, string? PageName);

public sealed class GenericProgressPopupCloseSignal : Signal<GenericProgressPopupClosePayload>;

public sealed record GenericProgressPopupClickedPayload(string Id, string? Impression, string? PageName, string? ButtonSource);

public sealed class GenericProgressPopupClickedSignal : Signal<GenericProgressPopupClickedPayload>;

/// <summary>So many points were seen to arrive.</summary>
public sealed class GenericProgressAccumulationShownSignal : Signal<string, int>;

/// <summary>The mission of this index was seen to end.</summary>
public sealed class GenericProgressMissionCompletedShownSignal : Signal<string, int>;

/// <summary>The prize of the mission of this index was claimed.</summary>
public sealed class GenericProgressMissionClaimClickedSignal : Signal<string, int>;

public sealed class GenericProgressStatesDataUpdatedSignal : Signal<GenericProgressServerStatesData>;

/// <summary>A track has a newer state; the service still holds the former one.</summary>
public sealed class GenericProgressDataUpdatedSignal : Signal<GenericProgressStateData>;

/// <summary>The view of this type has played its steps.</summary>
public sealed class GenericProgressShownSignal : Signal<string, string>;

/// <summary>These missions of a track have prizes that wait.</summary>
public sealed class GenericProgressUnclaimedMissionsChangeSignal : Signal<string, List<int>>;

/// <summary>The player takes these prizes. They are granted before the raise returns.</summary>
public sealed class GenericProgressClaimButtonClickedSignal : Signal<List<GenericRewardsPayloadData>>;

/// <summary>A track's badge has come into sight.</summary>
public sealed class GenericProgressIconViewEnableSignal : Signal<string>;
