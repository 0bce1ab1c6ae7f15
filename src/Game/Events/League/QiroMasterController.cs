/*
 * Turns the backend's player lists into ranked leaderboards, keeps them current and answers
 * questions about rank, reward and joining. Answers enter through UpdateLeague and
 * UpdateLeaderboards, pass through Rank and end in State or LeaderboardState. The last raw lists
 * are kept, so the boards can be ranked again without a new request, for instance when an offline
 * win changes the player's score. Three tickers start the refreshes once their time is up. The
 * join state and the saved ids are written through the repository.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.League.Backend;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Notifications;
using Oravine.Game.LiveOps.Schedules;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Events.League;

/// <summary>The live side of the league: ranks its leaderboards, keeps them current, and says what the lobby's play button offers.</summary>
public sealed class QiroMasterController : IQiroMasterProgressService, IQiroMasterLeaderboards, IDisposable
{
    private readonly Ticker _collectibleTicker = new();
    private readonly Ticker _crownTicker = new();
    private readonly Ticker _leaderboardTicker = new();
    private readonly Container _services;
    private readonly IUserInfo _user;
    private readonly IPlayerProgress _player;
    private readonly QiroMasterRepository _repository;
    /// <summary>
    /// The lazy services are first resolved when their Value is read, so creating the controller
    /// does not yet create them.
    /// </summary>
    private readonly Lazy<IContentBlockService> _contentBlocks;
    private readonly Lazy<IContentPacksDataController> _contentPacks;
    private readonly Lazy<IPlayerCredentialsService> _credentials;
    private readonly Lazy<IOfflineService> _offline;
    private readonly Lazy<IOfflineStorageService> _offlineStorage;
    /// <summary>
    /// The last league answer that had players, kept so that the league can be ranked again without
    /// a request.
    /// </summary>
    private GetLeagueLeaderboardHttpResponse? _lastLeague;
    /// <summary>
    /// The raw lists behind the world and country boards. Null means that none has come yet, and
    /// ranking again then does nothing; an empty list is a real answer.
    /// </summary>
    private List<QiroMastersPlayerData>? _worldUsers;
    private List<QiroMastersPlayerData>? _countryUsers;

    public QiroMasterController(
        Container services, IUserInfo user, IPlayerProgress player, QiroMasterRepository repository, QiroMasterNotificationController notifications,
        Lazy<IContentBlockService> contentBlocks, Lazy<IContentPacksDataController> contentPacks, Lazy<IPlayerCredentialsService> credentials,
        Lazy<IOfflineService> offline, Lazy<IOfflineStorageService> offlineStorage)
    {
        (_services, _user, _player, _repository, QiroMasterNotificationController) = (services, user, player, repository, notifications);
        (_contentBlocks, _contentPacks, _credentials, _offline, _offlineStorage) = (contentBlocks, contentPacks, credentials, offline, offlineStorage);
        _collectibleTicker.OnTimeUp += OnCollectibleTickerTimeUp;
        _crownTicker.OnTimeUp += OnCrownTickerTimeUp;
        _leaderboardTicker.OnTimeUp += OnLeaderboardTickerTimeUp;
    }

    public QiroMasterState State { get; } = new();

    public QiroMasterLeaderboardState LeaderboardState { get; } = new();

    public QiroMasterNotificationController QiroMasterNotificationController { get; }

    public IPlayerCredentialsService PlayerCredentialsService => _credentials.Value;

    public bool IsBlockAvailable => string.IsNullOrEmpty(State.QiroBlock);

    /// <summary>Until the league's leaderboard closes.</summary>
    public long SecondsLeft => State.LeagueSecondsLeft;

    public DateTime LeagueFinishTime => State.LeagueFinishTime;

    public bool HasWorldPlayers => _worldUsers is { Count: > 0 };

    /// <summary>
    /// Ends the three tickers, which would otherwise go on to start refreshes for a controller no
    /// longer in use.
    /// </summary>
    public void Dispose()
    {
        _collectibleTicker.Dispose();
        _crownTicker.Dispose();
        _leaderboardTicker.Dispose();
    }

    public int GetProgress() => _player.GetRound();

    /// <summary>The player has gone on into the rounds beyond the last level.</summary>
    public bool HasJoined() => _contentBlocks.Value.IsAlreadyEnteredEGT;

    /// <summary>
    /// Asks the league's state, while HasJoined asks the content blocks. These are separate
    /// sources, so take care which one a caller needs.
    /// </summary>
    public bool GetRemoteStateHasJoined() => State.HasJoined();

    public bool HasLeagueLeaderboard() => State.Participants.Count > 0;

    public string GetQiroMastersId() => State.QiroMastersId;

    /// <summary>
    /// The order decides: a player who may enter is handled first, then one who has entered, and
    /// only then do the levels count. With 500 as the last level of this version, progress 499
    /// gives Normal and 500 gives ForceUpdate.
    /// </summary>
    public LobbyButtonState GetLobbyButtonState()
    {
        var content = _contentBlocks.Value;
        if (content.IsEligibleToEnterEGT)
            return _contentPacks.Value.ThereIsFutureContent ? LobbyButtonState.JoinMaster : LobbyButtonState.ComingSoon;
        if (content.IsAlreadyEnteredEGT)
            return LobbyButtonState.Final;
        return _player.GetProgress() < _contentPacks.Value.MaxLevelInVersion ? LobbyButtonState.Normal : LobbyButtonState.ForceUpdate;
    }

    /// <summary>Levels and rounds.</summary>
    public int TotalProgress() => _player.GetProgress() + GetProgress();

    public void RefreshCollectible(long seconds) => _collectibleTicker.Start(seconds);

    public void RefreshCrown(long seconds) => _crownTicker.Start(seconds);

    public void RefreshLeaderboard(long seconds) => _leaderboardTicker.Start(seconds);

    /// <summary>
    /// The score is levels plus rounds, with a negative round taken as none: progress 500 and round
    /// -1 give 500.
    /// </summary>
    public void RefreshLeaderboardInOfflineMode() => RecalculatePlayerRankInOfflineMode(_player.GetProgress() + Math.Max(0, GetProgress()));

    /// <summary>Offline, the player moves on in the last lists.</summary>
    public void RecalculatePlayerRankInOfflineMode(int newPlayerScore)
    {
        // Online, the scores come from the backend, and a local guess must not replace them.
        if (!_offline.Value.IsOffline)
            return;
        RecalculatePlayerRankInLeaderboard(_worldUsers, newPlayerScore, isWorld: true);
        RecalculatePlayerRankInLeaderboard(_countryUsers, newPlayerScore, isWorld: false);
    }

    /// <summary>
    /// Writes the new score into the player's entry and ranks that board again. The ranking reads
    /// the stored field and not this parameter, so players should be the list that the field for
    /// isWorld holds. With others at 60 and 50, a rise from 40 to 55 moves the player from rank 3
    /// to rank 2.
    /// </summary>
    public void RecalculatePlayerRankInLeaderboard(List<QiroMastersPlayerData>? players, int newPlayerScore, bool isWorld)
    {
        // A missing list, or one without the player, is left as it is; no entry is added.
        if (players?.Find(player => player.HashUserId == _user.UserIdHash) is not { } own)
            return;
        own.TotalScore = newPlayerScore;
        if (isWorld)
            UpdateWorld();
        else
            UpdateCountry();
    }

    /// <summary>An answer without players changes nothing.</summary>
    public void UpdateLeague(GetLeagueLeaderboardHttpResponse response)
    {
        if (response.Players is not { Count: > 0 } players)
            return;
        _lastLeague = response;

        // The league knows the player by the plain id, the leaderboards of the world and the country by the hash.
        var ranked = Rank(players, _user.UserId, own => own.SocialAvatarUrl = PlayerCredentialsService.GetSocialAvatarUrlToShow());
        // Must follow the ranking, because the reward is looked up by the rank set there.
        ranked.ForEach(participant => participant.CoinReward = GetRewardForRank(participant.Rank).amount);
        // The state is updated before the signal, so that listeners read the new ranks.
        State.UpdateLeague(response, ranked);
        SignalBus.Get<QiroMasterPlayerProgressUpdatedSignal>().Invoke();
    }

    public void UpdateLeagueWithoutWaitingResponse()
    {
        if (_lastLeague is { } league)
            UpdateLeague(league);
    }

    /// <summary>
    /// Ranks all boards again from the kept lists, which brings in a changed name or picture of the
    /// player without asking the backend. Boards that have had no answer yet are skipped.
    /// </summary>
    public void UpdateLeaderBoardWithoutWaitingResponse()
    {
        UpdateWorld();
        UpdateCountry();
        UpdateLeagueWithoutWaitingResponse();
    }

    /// <summary>
    /// Keeps the raw list for later ranking. Null empties the shown board and also makes the
    /// overload without parameters skip it from then on.
    /// </summary>
    public void UpdateWorld(List<QiroMastersPlayerData>? users)
    {
        _worldUsers = users;
        LeaderboardState.UpdateWorld(CreateLeaderboard(users));
        SignalBus.Get<QiroMasterPlayerProgressUpdatedSignal>().Invoke();
    }

    public void UpdateCountry(List<QiroMastersPlayerData>? users)
    {
        _countryUsers = users;
        LeaderboardState.UpdateCountry(CreateLeaderboard(users));
    }

    /// <summary>
    /// The player's own row takes name and picture from the local credentials and not from the
    /// answer, so a change in the profile shows at the next ranking. Null gives an empty board.
    /// </summary>
    public List<QiroMasterLeaderBoardParticipantModel> CreateLeaderboard(List<QiroMastersPlayerData>? players) => Rank(players ?? [], _user.UserIdHash, own =>
    {
        own.Name = PlayerCredentialsService.GetPlayerName();
        own.SocialAvatarUrl = PlayerCredentialsService.GetSocialAvatarUrlToShow();
    });

    public void CacheLeaderboardForOffline(GetLeaderboardHttpResponse? response)
    {
        // Only an answer with world players is stored, so an empty one does not replace the last
        // useable lists. The save is not awaited.
        if (response is { Global.Users.Count: > 0 })
            _offlineStorage.Value.SaveDataAsync(OfflineStorageType.Leaderboard, response).Forget();
    }

    /// <summary>Shows the lists that were kept for offline play, with the player's latest wins.</summary>
    /// <returns>Whether there were any.</returns>
    public async Task<bool> LoadCachedLeaderboardForOffline(CancellationToken end)
    {
        var cached = await _offlineStorage.Value.GetDataAsync<GetLeaderboardHttpResponse>(OfflineStorageType.Leaderboard);
        // The storage call takes no token, so the check comes after it: a caller that has given up
        // must not have its old lists put on display.
        if (end.IsCancellationRequested)
            return false;
        if (cached != null)
            UpdateLeaderboards(cached);
        // Runs even without stored lists, since lists from earlier in the session may still be in
        // memory. Online it changes nothing.
        RefreshLeaderboardInOfflineMode();
        return cached != null;
    }

    public void UpdateLeaderboards(GetLeaderboardHttpResponse response)
    {
        // A missing part becomes an empty list, so the old board is cleared and not left standing.
        UpdateWorld(response.Global?.Users ?? []);
        UpdateCountry(response.Country?.Users ?? []);
    }

    public bool TryGetMyPlayerRank(out int rank) => State.TryGetPlayerRank(HasJoined(), _user.UserId, out rank);

    /// <summary>
    /// Finds the rank first and then the gift for it. A user without a rank gets an empty gift, so
    /// callers need no null check.
    /// </summary>
    public GiftData GetReward(string? userId) => State.TryGetPlayerRank(HasJoined(), userId, out var rank) ? GetRewardForRank(rank) : new();

    /// <summary>
    /// Ranks without an entry, or with a null one, give a new empty gift.
    /// </summary>
    public GiftData GetRewardForRank(int rank) => QiroMasterRewardConfigData.Instance.model.rewards.GetValueOrDefault(rank) ?? new();

    public void ClaimLeague()
    {
        State.ClaimLeague();
        SignalBus.Get<QiroMasterPlayerProgressUpdatedSignal>().Invoke();
    }

    /// <summary>
    /// Changes the stored flag only. HasJoined does not read it, but asks the content blocks.
    /// </summary>
    public void MarkJoined() => _repository.Change(model => model.qiroMasterJoinState = QiroMasterJoinState.Joined);

    public void ClearJoinedFlag() => _repository.Change(model => model.qiroMasterJoinState = QiroMasterJoinState.NotJoined);

    /// <summary>Plans the league's notifications anew, after its time or the player's part in it has changed.</summary>
    public void UpdateNotifications() => QiroMasterNotificationController.UpdateNotificationsByQiroMasterSate(State, HasJoined());

    public void SaveQiroMastersEventId()
    {
        State.TryGetEventId(out var id);
        _repository.SaveQiroMastersEventId(id);
    }

    public bool GetSavedQiroMastersEventId(out string id)
    {
        // The saved id comes first; if it is null or empty, the current state is asked. The result
        // is false only when neither has one.
        id = _repository.Model.qiroMastersEventId ?? "";
        return id.Length > 0 || State.TryGetEventId(out id);
    }

    public void SaveQiroMasterId() => _repository.SaveQiroMasterId(State.QiroMastersId);

    /// <summary>No journey collects anything at present.</summary>
    public bool TryCheckUserInLastJourney(out long collected, out string collectibleType)
    {
        (collected, collectibleType) = (0, "");
        return false;
    }

    // Equal scores keep the order in which the backend names them.
    private static List<QiroMasterLeaderBoardParticipantModel> Rank(
        List<QiroMastersPlayerData> players, string? ownId, Action<QiroMasterLeaderBoardParticipantModel> completeOwn)
    {
        // HashUserId is compared with ownId, so the caller must pass the kind of id its list uses:
        // the plain one for the league, the hash for the world and the country. The given list
        // keeps its order, as the sorting makes a new one.
        var ranked = players.Select(player => new QiroMasterLeaderBoardParticipantModel(player, player.HashUserId == ownId))
            .OrderByDescending(participant => participant.TotalScore).ToList();
        foreach (var (place, participant) in ranked.Index())
        {
            // The rank is the place in the list, so equal scores do not share one: 900, 750, 750
            // and 600 get ranks 1, 2, 3 and 4. It is set before completeOwn, which may therefore
            // rely on it.
            participant.Rank = place + 1;
            if (participant.IsPlayer)
                completeOwn(participant);
        }

        return ranked;
    }

    private void UpdateWorld()
    {
        // Before the first answer there is nothing to rank; passing null on would empty the board
        // and send a signal for no reason.
        if (_worldUsers != null)
            UpdateWorld(_worldUsers);
    }

    private void UpdateCountry()
    {
        if (_countryUsers != null)
            UpdateCountry(_countryUsers);
    }

    private void OnCollectibleTickerTimeUp() => _services.Create<SyncQiroMasterCollectibleCommand>().Execute();

    private void OnCrownTickerTimeUp() => _services.Create<QiroMasterLevelWinCommand>().Execute();

    private void OnLeaderboardTickerTimeUp()
    {
        // Checked when the time is up and not when the ticker starts, so a connection lost in
        // between leads to a local ranking instead of a request.
        if (_offline.Value.IsOffline)
            RefreshLeaderboardInOfflineMode();
        else
            _services.Create<UpdateLeaderBoardsCommand>().Execute();
    }
}
