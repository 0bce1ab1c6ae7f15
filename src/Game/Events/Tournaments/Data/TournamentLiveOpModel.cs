using Oravine.Game.Base.Foundation;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Tournaments.Data;

/// <summary>What the player has seen of one event. A round's key is its number and the number of rounds played.</summary>
public sealed class TournamentLiveOpModelData : LiveOpModelData
{
    public bool HasShownFtue;
    public int LastSeenRank;
    public int LastSeenRound;

    /// <summary>On the badge.</summary>
    public long LastSeenScore;

    /// <summary>On the path of a streak quest.</summary>
    public long LastLeaderboardLastSeenScore;

    public Dictionary<string, long> UsersLastSeenScore = [];
    public Dictionary<string, string> LastSeenWinnerId = [];
    public Dictionary<string, int> LastSeenWinnerRank = [];
    public Dictionary<string, bool> HasSeenWinner = [];
    public Dictionary<string, bool> HasSeenWinnerIdle = [];
    public List<string> LeaderboardAnimationFtueSeen = [];
    public GenericProgressStateData? LastSeenStreakState;

    /// <summary>The player's progress when the end was first noticed.</summary>
    public int LevelAtEndEvent;

    public bool IsBadgeRedIndicatorEnable = true;
    public bool IsFallingAlreadySeen;
}

/// <summary>Keeps <see cref="TournamentLiveOpModelData"/>; each change is saved at once.</summary>
public sealed class TournamentLiveOpModel(ILogger logger) : LiveOpModel<TournamentLiveOpModelData>(logger)
{
    /// <summary>The score of somebody who was never seen.</summary>
    public const long Unseen = -1;

    public int LastSeenRank => _data.LastSeenRank;

    public int LastSeenRound => _data.LastSeenRound;

    public long LastSeenScore => _data.LastSeenScore;

    public long LastLeaderboardSeenScore => _data.LastLeaderboardLastSeenScore;

    public bool IsFallingAlreadySeen => _data.IsFallingAlreadySeen;

    public GenericProgressStateData? LastSeenStreakState => _data.LastSeenStreakState;

    public int UserLevelProgressAtEndEvent => _data.LevelAtEndEvent;

    public bool IsBadgeRedIndicatorEnable => _data.IsBadgeRedIndicatorEnable;

    public void UpdateLastSeenRank(int rank) => Set(ref _data.LastSeenRank, rank);

    public void UpdateLastSeenRound(int round) => Set(ref _data.LastSeenRound, round);

    public void UpdateLastSeenScore(long score) => Set(ref _data.LastSeenScore, score);

    public void ResetLastSeenScore() => UpdateLastSeenScore(0);

    public void UpdateLeaderboardLastSeenScore(long score) => Set(ref _data.LastLeaderboardLastSeenScore, score);

    public void MarkFallingStepSeen(bool isSeen) => Set(ref _data.IsFallingAlreadySeen, isSeen);

    public void UpdateLastSeenStreakState(GenericProgressStateData? state) => Set(ref _data.LastSeenStreakState, state);

    public void UpdateLevelAtEndEvent(int level) => Set(ref _data.LevelAtEndEvent, level);

    public void UpdateBadgeRedIndicator(bool isOn) => Set(ref _data.IsBadgeRedIndicatorEnable, isOn);

    public void MarkFtue(bool isShown) => Set(ref _data.HasShownFtue, isShown);

    public bool GetHasSeenWinner(int round, int playedRounds) => _data.HasSeenWinner.GetValueOrDefault(RoundKey(round, playedRounds));

    public void UpdateHasSeenWinner(int round, int playedRounds, bool seen) => Set(_data.HasSeenWinner, RoundKey(round, playedRounds), seen);

    public bool GetHasSeenWinnerIdle(int round, int playedRounds) => _data.HasSeenWinnerIdle.GetValueOrDefault(RoundKey(round, playedRounds));

    public void UpdateHasSeenWinnerIdle(int round, int playedRounds, bool seen) => Set(_data.HasSeenWinnerIdle, RoundKey(round, playedRounds), seen);

    public string GetLastSeenWinnerId(int round, int playedRounds) => _data.LastSeenWinnerId.GetValueOrDefault(RoundKey(round, playedRounds), "");

    public void UpdateLastSeenWinnerId(int round, int playedRounds, string userId) => Set(_data.LastSeenWinnerId, RoundKey(round, playedRounds), userId);

    public int GetLastSeenWinnerRank(int round, int playedRounds) => _data.LastSeenWinnerRank.GetValueOrDefault(RoundKey(round, playedRounds), 1);

    public void UpdateLastSeenWinnerRank(int round, int playedRounds, int rank) => Set(_data.LastSeenWinnerRank, RoundKey(round, playedRounds), rank);

    public bool IsRoundLeaderboardFtueShowed(int round, int playedRounds) => _data.LeaderboardAnimationFtueSeen.Contains(RoundKey(round, playedRounds));

    public void UpdateRoundLeaderboardFtue(int round, int playedRounds)
    {
        _data.LeaderboardAnimationFtueSeen.Add(RoundKey(round, playedRounds));
        Save();
    }

    public long GetUserLastSeenScore(string? userId, int round, int playedRounds) =>
        _data.UsersLastSeenScore.GetValueOrDefault($"{RoundKey(round, playedRounds)}_{userId}", Unseen);

    public void UpdateUsersLastSeenScore(string? userId, long score, int round, int playedRounds) =>
        Set(_data.UsersLastSeenScore, $"{RoundKey(round, playedRounds)}_{userId}", score);

    private static string RoundKey(int round, int playedRounds) => $"{round}_{playedRounds}";

    private void Set<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value))
            return;
        place = value;
        Save();
    }

    private void Set<T>(Dictionary<string, T> places, string key, T value)
    {
        if (places.TryGetValue(key, out var held) && EqualityComparer<T>.Default.Equals(held, value))
            return;
        places[key] = value;
        Save();
    }
}

/// <summary>What outlasts the single event.</summary>
public sealed class TournamentCommonData : LiveOpModelData
{
    /// <summary>The kinds that have been explained.</summary>
    public List<string>? ShownFtueKeys = [];
}

public sealed class TournamentCommonDataModel(ILogger logger) : LiveOpModel<TournamentCommonData>(logger)
{
    /// <summary>The event whose badge was the last to ask for the player's name. Not kept beyond the run.</summary>
    public string? NameAskedBy { get; set; }

    /// <summary>Never for a streak quest, which has a tutorial.</summary>
    public bool ShouldShowFtue(string? eventType, string? eventSubType) =>
        eventType != TournamentLiveOpConst.StreakQuest && _data.ShownFtueKeys?.Contains($"{eventType}_{eventSubType}") != true;

    public void MarkFtue(string? eventType, string? eventSubType)
    {
        (_data.ShownFtueKeys ??= []).Add($"{eventType}_{eventSubType}");
        Save();
    }

    public void ResetFtue()
    {
        _data.ShownFtueKeys = [];
        Save();
    }
}
