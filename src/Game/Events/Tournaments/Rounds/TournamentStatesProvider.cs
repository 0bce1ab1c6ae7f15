/*
 * Keeps the newest leaderboard state of one event and the player's entry in it, and tells the rest
 * of the game what changed. Initialize sets the event's identity and registers for live-op data.
 * UpdateData drops states that are foreign, old or without the player, and gives the rest to
 * Accept, which stores them and raises the signals in a fixed order. The properties are computed
 * from the stored entry, so they change with each accepted state. Dispose ends both the observing
 * and the subscription.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Rounds;

/// <summary>Holds the newest table of one event, and turns its changes into signals.</summary>
public interface ITournamentStatesProvider
{
    /// <summary>A state has brought new prizes for this round.</summary>
    event Action<int, TournamentRoundRewardsData>? OnRoundRewardsUpdated;

    /// <summary>The round that is played, or is to be played next.</summary>
    int CurrentRoundIndex { get; }

    int PlayedRounds { get; }

    /// <summary>
    /// 0 while no state has been accepted; the score and the played rounds start the same way.
    /// </summary>
    int CurrentRank { get; }

    long CurrentScore { get; }

    int TargetPoint { get; }

    bool IsEndRound { get; }

    /// <summary>The round's end has been sent; the next state clears it.</summary>
    bool EndRoundInProgress { get; set; }

    bool IsLastRound { get; }

    bool IsInCooldown { get; }

    string? CurrentUserLeaderboardId { get; }

    /// <summary>
    /// Null until a state with the player in it has been accepted.
    /// </summary>
    LeaderboardUserStateData? CurrentUserLeaderboardStateData { get; }

    bool IsBadgeIndicationShowing { get; }

    /// <summary>Takes a state of this event that is newer than the one held and has the player in it.</summary>
    void UpdateData(ILiveOpsData? data);

    LeaderboardStateData? GetLeaderboardStateData();
}

/// <inheritdoc cref="ITournamentStatesProvider"/>
public sealed class TournamentStatesProvider(ITimeProvider timeProvider, ILiveOpsSubject liveOpsSubject, ILogger logger, ITournamentRoundConfigController rounds)
    : ITournamentStatesProvider, ILiveOpsObserver, IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Null until the first accepted state. A comparison with the missing version is false, so the
    /// first state passes as newer.
    /// </summary>
    private LeaderboardStateData? _currentLeaderboardState;
    private string? _eventType;
    private string? _eventSubType;

    public event Action<int, TournamentRoundRewardsData>? OnRoundRewardsUpdated;

    /// <summary>
    /// A plain delegate property and not an event: assigning with = replaces the handlers set
    /// before.
    /// </summary>
    public Action<LeaderboardStateData>? OnStateUpdated { get; set; }

    public string EventId { get; private set; } = "";

    public string? CurrentUserLeaderboardId { get; private set; }

    public LeaderboardUserStateData? CurrentUserLeaderboardStateData { get; private set; }

    public bool EndRoundInProgress { get; set; }

    /// <summary>
    /// Follows the exclamation mark signal of this event and isn't part of the pushed state.
    /// </summary>
    public bool IsBadgeIndicationShowing { get; private set; }

    /// <summary>
    /// NextRound wins unless it is 0: Round 2 with NextRound 3 gives 3, and Round 2 with NextRound
    /// 0 gives 2. Without a player entry it is 0.
    /// </summary>
    public int CurrentRoundIndex => User is { NextRound: not 0 and var next } ? next : User?.Round ?? 0;

    public int PlayedRounds => User?.PlayedRounds ?? 0;

    public int CurrentRank => User?.Rank ?? 0;

    public long CurrentScore => User?.Score ?? 0;

    public int TargetPoint => rounds.GetRoundConfig(CurrentRoundIndex)?.TargetPoint ?? 0;

    public bool IsEndRound => User is { IsFinal: true };

    /// <summary>
    /// Without a player entry this compares with null, which is false, so there is no cooldown.
    /// </summary>
    public bool IsInCooldown => IsStreakQuest && timeProvider.ServerTimeInMilliseconds < User?.CooldownExpireTime;

    /// <summary>
    /// For PreEnroll, 1 is added to Round: Round 2 with NextRound 3 is the last round when
    /// PreEnroll, but not when Started. A race must have reached the number of configured rounds
    /// and be completed.
    /// </summary>
    public bool IsLastRound => User is { } user && _eventType switch
    {
        TournamentLiveOpConst.Tournament or TournamentLiveOpConst.StreakQuest => user.Round + (user.Status == LeaderboardUserStatus.PreEnroll ? 1 : 0) >= user.NextRound,
        TournamentLiveOpConst.Race => user.Round >= rounds.GetAllRoundsConfig().Count && user.Status == LeaderboardUserStatus.Completed,
        _ => false,
    };

    private LeaderboardUserStateData? User => CurrentUserLeaderboardStateData;

    private bool IsStreakQuest => _eventType == TournamentLiveOpConst.StreakQuest;

    public void Initialize(string eventId, string? leaderboardUserId, string? eventType, string? eventSubType)
    {
        (EventId, CurrentUserLeaderboardId, _eventType, _eventSubType) = (eventId, leaderboardUserId, eventType, eventSubType);
        // Registers after the id and types are set, so that an arriving state can be matched
        // against them.
        liveOpsSubject.RegisterObserver(this);
        _subscriptions.On(SignalBus.Get<IconUpdateExclamationMarkSignal>(), eventId, isShowing => IsBadgeIndicationShowing = isShowing);
    }

    public void Dispose()
    {
        liveOpsSubject.RemoveObserver(this);
        _subscriptions.Clear();
    }

    public LeaderboardStateData? GetLeaderboardStateData() => _currentLeaderboardState;

    public void UpdateData(ILiveOpsData? data)
    {
        // An equal version counts as old, so a state delivered twice has no effect the second
        // time.
        if (data is not LeaderboardStateData state || state.EventId != EventId || state.Version <= _currentLeaderboardState?.Version)
            return;

        // Cleared even if the state turns out to lack the player, in which case the held table and
        // entry stay as they were.
        EndRoundInProgress = false;
        if (state.UsersStates is not { } users || state.Find(CurrentUserLeaderboardId) is not { } user)
        {
            var lack = state.UsersStates == null ? "at least one user" : "the state of the user";
            logger.Error($"Leaderboard state must be contain {lack}", TournamentLiveOpConst.Tournament);
            return;
        }

        if (IsStreakQuest)
        {
            // Puts the player first in the state's own list, so whoever holds this state object
            // sees the new order too.
            users.Remove(user);
            users.Insert(0, user);
        }

        Accept(state, user);
    }

    // Listeners rely on this order: the first still sees the former entry, the second the former table.
    private void Accept(LeaderboardStateData state, LeaderboardUserStateData user)
    {
        // Kept because the property is overwritten below, while the old status and score are still
        // needed for the comparisons at the end.
        var former = User;
        SignalBus.Get<TournamentOnStatusArrivedSignal>().Invoke(new(EventId, _eventType, user.Status));
        CurrentUserLeaderboardStateData = user;
        SignalBus.Get<TournamentPushReceivedSignal>().Invoke(EventId, new(user, state, _eventSubType));
        _currentLeaderboardState = state;

        // The player's entry is already the new one, so the prizes are given to the round that the
        // new state points to.
        if (state.RoundRewards != null)
            OnRoundRewardsUpdated?.Invoke(CurrentRoundIndex, state.RoundRewards);
        OnStateUpdated?.Invoke(state);
        SignalBus.Get<TournamentLeaderboardUpdatedSignal>().Invoke(EventId);
        // Raised with false as well, so listeners learn when the quest is not running.
        SignalBus.Get<CrocBoardBackgroundStatusSignal>().Invoke(EventId, IsStreakQuest && user.Status == LeaderboardUserStatus.Started);
        AnnounceChange(former?.Status, user.Status, state);
        if (former != null && former.Score != user.Score)
            SignalBus.Get<TournamentUserScoreChanged>().Invoke(EventId);
        // Doesn't look at the event type, as IsInCooldown does, and is raised with each accepted
        // state while the cooldown runs, so listeners must bear repeats.
        if (timeProvider.ServerTimeInMilliseconds < user.CooldownExpireTime)
            SignalBus.Get<TournamentCooldownStartedSignal>().Invoke(EventId);
    }

    private void AnnounceChange(LeaderboardUserStatus? from, LeaderboardUserStatus to, LeaderboardStateData state)
    {
        // These four steps are the only ones announced. The first state has no former status and
        // matches none of them, and neither does an unchanged status.
        switch (from, to)
        {
            case (LeaderboardUserStatus.BeforeLb, LeaderboardUserStatus.Started):
                SignalBus.Get<TournamentUserPassedThresholdSignal>().Invoke(EventId);
                break;
            case (LeaderboardUserStatus.PreEnroll, LeaderboardUserStatus.BeforeLb):
                SignalBus.Get<UserEnrolledToTournamentRoundSignal>().Invoke(EventId);
                break;
            // Going straight to Started skips BeforeLb, so neither the enrolled nor the threshold
            // signal is raised; this one takes their place and brings the table with it.
            case (LeaderboardUserStatus.PreEnroll, LeaderboardUserStatus.Started):
                SignalBus.Get<TournamentForceJoinedSignal>().Invoke(EventId, state);
                break;
            case (LeaderboardUserStatus.Completed, LeaderboardUserStatus.PreEnroll):
                SignalBus.Get<TournamentResetEndRoundSignal>().Invoke(EventId);
                break;
        }
    }
}
