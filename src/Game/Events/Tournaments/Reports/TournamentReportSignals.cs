/*
 * Defines the messages that pass tournament moments to the reporting services over the signal bus.
 * TournamentLiveOpAnalyticsDispatcher fills the payloads for what the views show and raises them,
 * and TournamentsAnalyticsService turns them into analytics events. TournamentMetricsService hears
 * the activation signals and those that carry a bare event id.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Tournaments.Reports;

/// <summary>What most reports of an event tell.</summary>
public sealed record TournamentAnalyticsCommonPayload(
    string EventId, TournamentLiveOpData TournamentLiveOpData, GenericProgressData? GenericProgressData, LeaderboardUserStateData UserStateData, string Source,
    int CurrentLeaderboardSize, int LeaderboardMaxSize, string PageName);

public sealed record TournamentActivatedPayload(string EventId, TournamentLiveOpData Data);

/// <summary>
/// Heard by both the analytics and the metrics service, so one raise gives two reports.
/// </summary>
public sealed class TournamentActivatedSignal : Signal<TournamentActivatedPayload>;

/// <summary>
/// ShortError goes to the live-op metrics as it is, and may be null.
/// </summary>
public sealed record TournamentActivatedFailedPayload(string EventId, string? ShortError);

public sealed class TournamentActivatedFailedSignal : Signal<TournamentActivatedFailedPayload>;

/// <summary>
/// roundIndex is the round played or due next, which can differ from UserStateData.Round once a
/// next round is set.
/// </summary>
public sealed record TournamentIconShowedPayload(string EventId, TournamentLiveOpData Data, int roundIndex, LeaderboardUserStateData UserStateData, bool isWinner);

public sealed class TournamentIconShownSignal : Signal<TournamentIconShowedPayload>;

/// <summary>
/// Enabled comes from the view data and showing from the states provider, so the two flags can
/// differ.
/// </summary>
public sealed record TournamentIconClickedPayload(
    string EventId, int CurrentLeaderboardSize, TournamentLiveOpData Data, LeaderboardUserStateData UserState, int roundIndex, bool badgeIndicationEnabled,
    bool badgeIndicationShowing);

public sealed class TournamentIconClickedSignal : Signal<TournamentIconClickedPayload>;

/// <param name="RoundRewards">The first prize, in a race.</param>
public sealed record TournamentPopupShownPayload(
    TournamentAnalyticsCommonPayload CommonPayload, string EventId, TournamentLiveOpData Data, bool badgeIndicationEnabled, bool badgeIndicationShowing,
    GenericRewardsData? RoundRewards);

public sealed class TournamentPopupShownSignal : Signal<TournamentPopupShownPayload>;

/// <summary>
/// ButtonSource names the pressed button, such as "play_clicked"; RoundRewards is null outside a
/// race.
/// </summary>
public sealed record TournamentPopupClickedPayload(TournamentAnalyticsCommonPayload CommonPayload, string ButtonSource, GenericRewardsData? RoundRewards);

public sealed class TournamentPopupClickedSignal : Signal<TournamentPopupClickedPayload>;

public sealed record TournamentPopupClosePayload(TournamentAnalyticsCommonPayload CommonPayload, GenericRewardsData? RoundRewards);

public sealed class TournamentPopupCloseSignal : Signal<TournamentPopupClosePayload>;

/// <summary>
/// The dispatcher has replaced Source with a fixed text here, so it doesn't tell where the popup
/// was opened from.
/// </summary>
public sealed class TournamentAreYouSurePopupShownSignal : Signal<TournamentAnalyticsCommonPayload>;

public sealed class TournamentPreLevelBannerPopupShownSignal : Signal<TournamentAnalyticsCommonPayload>;

public sealed class TournamentPreLevelBannerPopupClickedSignal : Signal<TournamentAnalyticsCommonPayload>;

/// <summary>
/// StepName and StepIndex belong together: "hand" goes with 1 and "info" with 2.
/// </summary>
public sealed record TournamentFtueStepStartedPayload(TournamentAnalyticsCommonPayload CommonPayload, string StepName, int StepIndex);

public sealed class TournamentFtueStepStartedSignal : Signal<TournamentFtueStepStartedPayload>;

public sealed record TournamentFtueStepCompletedPayload(TournamentAnalyticsCommonPayload CommonPayload, string StepName, int StepIndex);

public sealed class TournamentFtueStepCompletedSignal : Signal<TournamentFtueStepCompletedPayload>;

// Each of these carries the event's id.
public sealed class TournamentDeactivatedSignal : Signal<string>;

/// <summary>
/// Raised just before the request is sent, since the metrics start their clock on it; raised later,
/// the measured time would come out too short.
/// </summary>
public sealed class TournamentEnrollSentSignal : Signal<string>;

/// <summary>
/// Raised as the end of a round is sent to the backend, and starts the claim's clock in the same
/// way.
/// </summary>
public sealed class TournamentClaimSentSignal : Signal<string>;

public sealed class TournamentFtuePopupShownSignal : Signal<string>;

public sealed class TournamentOnInfoButtonClickedSignal : Signal<string>;
