/*
 * Ties the team state to the service, the socket and the user. InitializeAsync starts the lifetime
 * for reads and listens to the socket; each opened connection starts a second lifetime, needed for
 * changes, and reads the membership again. A close, an error that leaves the socket closed, a
 * pause or DeinitializeAsync cancels that second lifetime and the work bound to it. Refreshes are
 * merged, so that one loop runs per connection. The checks of who the current user is serve the
 * other parts of the class too.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Teams.Service.Creation;
using Oravine.Game.Teams.Service.Friends;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service;

/// <summary>
/// Team operations travel over HTTP. The socket only brings news, but since a change must not be missed, nothing is
/// changed while it is closed.
/// </summary>
public sealed partial class TeamsService(
    IWebSocketService webSocketService,
    IWebSocketEvents webSocketEvents,
    ITeamsRequestTransport transport,
    IOfflineService offlineService,
    IUserInfo userInfo,
    TeamsDataModel dataModel,
    TeamsConfiguration configuration,
    ILogger logger,
    ITeamsChatProfanity profanity,
    ITeamsFriendsProvider friends,
    ITeamsCreationWallet creationWallet,
    TeamsBadgeIcons badges) : ITeamsService, IService
{
    internal const string LogTag = "Teams";

    private readonly Subscriptions _subscriptions = new();
    private CancellationTokenSource? _readLifetime;
    private CancellationTokenSource? _connectionLifetime;
    private bool _initialized;
    /// <summary>
    /// Set when the outcome of a change is unknown; only a newly opened connection clears it.
    /// </summary>
    private bool _requiresReconnect;
    private bool _recoveryRequested;
    private bool _membershipRefreshing;
    private bool _membershipRefreshRequested;
    /// <summary>
    /// Shows which connection the running refresh belongs to, so that a loop left over from an old
    /// one is not mistaken for the current one.
    /// </summary>
    private CancellationToken _membershipRefreshToken;
    private string? _identity;
    private string? _hashedIdentity;
    private string? _connectedUserId;

    public bool IsInTeam => CurrentTeam != null;

    /// <summary>
    /// The player's entry in the member list decides; the role on the team record counts only when
    /// the list has no such entry.
    /// </summary>
    public bool IsLeader =>
        CurrentTeam is { } team && (team.Members.Find(member => IsCurrentUser(member.UserId))?.Role ?? team.Role) == TeamMemberRole.Leader;

    /// <summary>
    /// The last condition fails as soon as the user changes, even though the socket of the previous
    /// user may still be open.
    /// </summary>
    public bool IsConnected =>
        CanRead && _connectionLifetime != null && !_requiresReconnect && webSocketService.IsOpen && userInfo.UserId == _connectedUserId;

    public TeamsBadgeIcons Badges => badges;

    private bool CanRead => _initialized && configuration.IsEnabled && !offlineService.IsOffline && !string.IsNullOrEmpty(userInfo.UserId);

    public Task InitializeAsync()
    {
        if (_initialized)
            return Task.CompletedTask;

        _readLifetime = new();
        _initialized = true;
        _subscriptions
            .OnSocket(webSocketEvents, OnConnectionOpened, OnConnectionClosed, OnMessageReceived)
            .OnSocketError(webSocketEvents, OnConnectionFailed)
            .On(SignalBus.Get<OfflineModeChangedSignal>(), OnOfflineModeChanged)
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause);
        // A socket that opened before the subscription sends no further event, so its opening is
        // handled here.
        if (webSocketService.IsOpen)
            OnConnectionOpened();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        // Comes first, so that handlers of the signal raised below can no longer start requests:
        // CanRead is already false.
        _initialized = false;
        _readLifetime = _readLifetime.CancelAndDispose();
        _preloadRecommendations = false;
        _subscriptions.Clear();
        CancelConnectionOperations();

        // The saved summary stays: it is there for the next start.
        ForgetMembership();
        _connectedUserId = _identity = _hashedIdentity = null;
        return Task.CompletedTask;
    }

    public bool IsCurrentUser(string? userId)
    {
        if (string.IsNullOrEmpty(userId) || userInfo.UserId is not { Length: > 0 } own)
            return false;
        // An id can be the plain one, the known hash or the digest computed here. The first two
        // must match exactly, the digest in any letter case.
        if (userId == own || userId == userInfo.UserIdHash)
            return true;

        // The digest is computed once per user and again only when the id differs, as this runs
        // for each member in a list.
        if (_identity != own)
            (_identity, _hashedIdentity) = (own, TeamsDigest.Hex(own));
        return userId.Equals(_hashedIdentity, StringComparison.OrdinalIgnoreCase);
    }

    public bool IsFriend(string? userId) =>
        !string.IsNullOrEmpty(userId) && !IsCurrentUser(userId) && friends.GetFriendIds().Contains(userId, StringComparer.OrdinalIgnoreCase);

    public void RecoverConnection()
    {
        // Acts only if a change was left uncertain, and once until the next opening, so repeated
        // calls do not close the socket again.
        if (!_requiresReconnect || _recoveryRequested || !webSocketService.IsOpen)
            return;

        _recoveryRequested = true;
        // The flags stay set after the close; OnConnectionOpened clears them.
        webSocketService.CloseConnection();
    }

    private void OnConnectionOpened()
    {
        // Ends whatever a previous connection left behind, in case this opening was not preceded
        // by a close.
        CancelConnectionOperations();
        _connectionLifetime = new();
        _requiresReconnect = _recoveryRequested = false;
        // Null on the first connection, so nothing is reset then. When the same user reconnects,
        // the known team stays until the refresh replaces it.
        if (_connectedUserId != null && _connectedUserId != userInfo.UserId)
            ResetMembership();
        // Must be set before the refresh, which checks IsConnected and would otherwise do nothing.
        _connectedUserId = userInfo.UserId;
        RefreshIfConnected();
    }

    private void OnConnectionClosed() => CancelConnectionOperations();

    // A line that breaks gives an error and no close.
    private void OnConnectionFailed()
    {
        if (!webSocketService.IsOpen)
            CancelConnectionOperations();
    }

    private void OnApplicationPause(bool isPaused)
    {
        // IsConnected stays false after this until OnConnectionOpened runs again.
        if (isPaused)
            CancelConnectionOperations();
    }

    private void OnOfflineModeChanged(GameplayMode mode)
    {
        if (mode == GameplayMode.Online)
            RefreshIfConnected();
    }

    private void RefreshIfConnected()
    {
        if (!IsConnected)
            return;

        RequestMembershipRefresh();
        SignalBus.Get<TeamDiscoveryRefreshSignal>().Invoke();
    }

    private void CancelConnectionOperations()
    {
        // The field is cleared before cancelling, because code that waits on the token can run
        // during Cancel and must already find no connection.
        var ended = _connectionLifetime;
        _connectionLifetime = null;
        _recommendationsRequest = null;
        ended.CancelAndDispose();
    }

    private void RequestMembershipRefresh()
    {
        if (!IsConnected)
            return;

        var token = _connectionLifetime!.Token;
        _membershipRefreshRequested = true;
        // The running loop will see the flag. Three calls during one read lead to one further
        // read, not three.
        if (_membershipRefreshing && _membershipRefreshToken == token)
            return;

        (_membershipRefreshing, _membershipRefreshToken) = (true, token);
        RefreshMembershipAsync(token).Forget(LogTag);
    }

    private async Task RefreshMembershipAsync(CancellationToken token)
    {
        try
        {
            do
            {
                // Cleared before the read, so that a call arriving while it runs sets it again and
                // causes another pass.
                _membershipRefreshRequested = false;
                await GetMyTeamAsync(token);
                // An early PreloadRecommendations is made good here, now that it may be known
                // whether the player has a team.
                if (_preloadRecommendations && !token.IsCancellationRequested)
                    PreloadRecommendations();
            }
            while (!token.IsCancellationRequested && IsConnected && _membershipRefreshRequested);
        }
        finally
        {
            // A loop of an ended connection can finish after a new one has started; it must not
            // mark the newer loop as done.
            if (_membershipRefreshToken == token)
                _membershipRefreshing = false;
        }
    }
}
