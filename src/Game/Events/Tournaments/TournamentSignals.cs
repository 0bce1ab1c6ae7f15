using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;

namespace Oravine.Game.Events.Tournaments;

// The key of every keyed signal is the event's id, so that events which run together never hear each other's.

/// <summary>Ends the event for good.</summary>
public sealed class TournamentEndEventSignal : IdentitySignal<string>;

public sealed class TournamentLiveOpDataChangedSignal : IdentitySignal<string, TournamentLiveOpData>;

/// <summary>Only a prize can be left. It is raised in every frame from then on.</summary>
public sealed class TournamentPendingRewardsPeriodSignal : IdentitySignal<string>;

public sealed class TournamentCooldownStartedSignal : IdentitySignal<string>;

public sealed class TournamentCooldownExpiredSignal : IdentitySignal<string>;

// A new state of the table, in the order in which these are raised.
public sealed record TournamentOnStatusArrivedPayload(string EventId, string? EventType, LeaderboardUserStatus Status);

public sealed class TournamentOnStatusArrivedSignal : Signal<TournamentOnStatusArrivedPayload>;

/// <param name="LeaderboardUserStateData">The player's own.</param>
public sealed record TournamentPushReceivedPayload(LeaderboardUserStateData LeaderboardUserStateData, LeaderboardStateData LeaderboardStateData, string? EventSubType);

public sealed class TournamentPushReceivedSignal : IdentitySignal<string, TournamentPushReceivedPayload>;

public sealed class TournamentLeaderboardUpdatedSignal : IdentitySignal<string>;

/// <summary>Whether the player is on the path of a streak quest.</summary>
public sealed class CrocBoardBackgroundStatusSignal : IdentitySignal<string, bool>;

/// <summary>The player has points enough to enter the table.</summary>
public sealed class TournamentUserPassedThresholdSignal : IdentitySignal<string>;

/// <summary>The player is enrolled, and not in the table yet.</summary>
public sealed class UserEnrolledToTournamentRoundSignal : IdentitySignal<string>;

/// <summary>The player is enrolled, and in the table at once.</summary>
public sealed class TournamentForceJoinedSignal : IdentitySignal<string, LeaderboardStateData>;

/// <summary>A finished round has made way for the next.</summary>
public sealed class TournamentResetEndRoundSignal : IdentitySignal<string>;

public sealed class TournamentUserScoreChanged : IdentitySignal<string>;

// Joining and claiming. A text beside the key says from where.
public sealed class TournamentPopupSentEnroll : IdentitySignal<string, string>;

public sealed class TournamentLeaderboardClaimReward : IdentitySignal<string, string>;

/// <summary>The player has taken the result of the round.</summary>
public sealed class TournamentRoundRewardsClaimedSignal : IdentitySignal<string>;

/// <summary>The same in a race that was won.</summary>
public sealed class TournamentUserEndRound : IdentitySignal<string>;

public sealed class TournamentUserLostRound : IdentitySignal<string>;

/// <summary>The prize on the player's lane was tapped.</summary>
public sealed class TournamentUserClaimedRoundReward : IdentitySignal<string>;

public sealed class TournamentLeaderboardOpenedLoseStateSignal : IdentitySignal<string>;

// The badge and the pop-ups.
public sealed class TournamentBadgeClickedSignal : IdentitySignal<string>;

public sealed class TournamentIconViewEnableSignal : IdentitySignal<string>;

public sealed class TournamentIconFinishedStatusDisplayedSignal : IdentitySignal<string>;

public sealed class TournamentInfoButtonClickedSignal : IdentitySignal<string>;

/// <summary>Acts as the display trigger of this name.</summary>
public sealed class TournamentInvokePopupSignal : IdentitySignal<string, string>;

public sealed record TournamentShowLeaderboardSignalPayload(string Source);

public sealed class TournamentShowLeaderboardSignal : IdentitySignal<string, TournamentShowLeaderboardSignalPayload>;

public sealed class TournamentLeaderboardPopupShownSignal : IdentitySignal<string>;

public sealed class TournamentLeaderboardEntryClickedSignal : Signal<LeaderboardEntryModel>;

/// <summary>The view of this event and type has shown its steps.</summary>
public sealed class TournamentShownSignal : Signal<string, string>;

public sealed record TournamentFtueTriggerPayload(string Source);

/// <summary>Asks for the explanation of a first visit.</summary>
public sealed class TournamentFtueTriggerSignal : IdentitySignal<string, TournamentFtueTriggerPayload>;
