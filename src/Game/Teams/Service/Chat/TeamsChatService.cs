using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Teams.Service.Chat;

/// <summary>Keeps the chat in memory. A push only says that there is news; the messages always come over HTTP.</summary>
public sealed partial class TeamsChatService(
    ITeamsService teams,
    IUserInfo user,
    ITeamsChatTransport transport,
    IWebSocketEvents socket,
    TeamsConfiguration configuration,
    ITeamsChatReadState readState,
    ITeamsChatProfanity profanity) : ITeamsChatService, IService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly TeamsChatHistory _history = new();
    private readonly HashSet<string> _readJoinRequests = [];
    private string? _channel;
    private string? _identity;
    private int _generation;
    private bool _initialized;
    private CancellationTokenSource? _lifetime;
    private CancellationTokenSource? _expiryLifetime;
    private long _serverTimeOffset;

    public event Action? Changed;

    public IReadOnlyList<TeamChatMessage> Messages
    {
        get
        {
            SynchronizeMembership();
            return _history.Messages;
        }
    }

    public int MaximumMessageLength => configuration.ChatMaxCharacters;

    public int SessionGeneration
    {
        get
        {
            SynchronizeMembership();
            return _generation;
        }
    }

    public bool HasOlderMessages => false;

    public int UnreadCount
    {
        get
        {
            SynchronizeMembership();
            if (!HasSession || _channel != teams.CurrentTeam?.TeamId)
                return 0;

            var readOffset = readState.GetReadOffset(_identity!, _channel!);
            return UnreadJoinRequestCount + _history.Messages.Count(message =>
                message is { IsPending: false, IsSystem: false } && message.Offset > readOffset && !teams.IsCurrentUser(message.SenderId));
        }
    }

    public int UnreadJoinRequestCount
    {
        get
        {
            SynchronizeMembership();
            return HasSession && teams.IsLeader ? JoinRequestIds.Count(id => !_readJoinRequests.Contains(id)) : 0;
        }
    }

    private static TeamOperationResult<bool> Unavailable => Failed(TeamError.Offline, "Connect and join a team to use chat.");

    private bool HasSession => !string.IsNullOrEmpty(_channel) && !string.IsNullOrEmpty(_identity);

    private long Now => TeamsTime.DeviceNow + _serverTimeOffset;

    private IEnumerable<string> JoinRequestIds =>
        teams.CurrentTeam?.PendingRequests.Select(request => request.RequestId ?? "").Where(id => id.Length > 0) ?? [];

    public Task InitializeAsync()
    {
        if (_initialized)
            return Task.CompletedTask;

        (_initialized, _lifetime) = (true, new());
        _subscriptions
            .OnSocket(socket, QueueRefresh, NotifyChanged, OnMessage)
            .OnSocketError(socket, NotifyChanged)
            .On<TeamUpdatedSignal>(OnTeamUpdated);
        SynchronizeMembership();
        QueueRefresh();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        if (!_initialized)
            return Task.CompletedTask;

        _initialized = false;
        _lifetime = _lifetime.CancelAndDispose();
        _subscriptions.Clear();
        Clear();
        return Task.CompletedTask;
    }

    public void MarkJoinRequestsRead()
    {
        if (UnreadJoinRequestCount == 0)
            return;

        _readJoinRequests.Clear();
        _readJoinRequests.UnionWith(JoinRequestIds);
        readState.SetReadJoinRequests(_identity!, _channel!, [.. _readJoinRequests]);
        NotifyChanged();
    }

    public void MarkRead()
    {
        MarkJoinRequestsRead();
        if (!HasSession || _history.Messages.Count == 0)
            return;

        var newest = _history.Messages.Max(message => message.IsPending ? 0 : message.Offset);
        if (newest > readState.GetReadOffset(_identity!, _channel!))
            readState.SetReadOffset(_identity!, _channel!, newest);
    }

    /// <summary>A session begins with the newest messages, and goes no further back.</summary>
    public Task<TeamOperationResult<bool>> LoadOlderAsync(CancellationToken cancellationToken = default) =>
        Task.FromResult(TeamOperationResult<bool>.Succeeded(false));

    private static TeamOperationResult<bool> Failed(TeamError error, string message) => TeamOperationResult<bool>.Failed(error, message);

    private void NotifyChanged() => Changed?.Invoke();

    /// <summary>Begins a new session if the player or the team is another one, and says whether the chat can be used.</summary>
    private bool SynchronizeMembership()
    {
        // While the membership is being loaded, the last known team stays.
        var known = teams.HasLoadedMembership ? teams.CurrentTeam?.TeamId : _identity == user.UserId ? _channel : null;
        var wanted = configuration.IsEnabled ? known : null;
        if (_identity != user.UserId || _channel != wanted)
        {
            Clear();
            (_identity, _channel) = (user.UserId, wanted);
            if (HasSession)
                _readJoinRequests.UnionWith(readState.GetReadJoinRequests(_identity!, _channel!));
            NotifyChanged();
        }

        return _initialized && HasSession;
    }

    private bool IsCurrent(int generation) => SynchronizeMembership() && generation == _generation;

    private void Clear()
    {
        _expiryLifetime = _expiryLifetime.CancelAndDispose();
        _generation++;
        (_channel, _identity, _unconfirmed) = (null, null, null);
        _history.Clear();
        _readJoinRequests.Clear();
    }

    private void OnTeamUpdated()
    {
        SynchronizeMembership();
        NotifyChanged();
        QueueRefresh();
    }

    private void OnMessage(WebSocketIncomingMessage message)
    {
        if (message.Topic != configuration.ChatTopic || !SynchronizeMembership() || message.Payload is not JObject push)
            return;

        var channel = (string?)(push["channelId"] as JValue) ?? (string?)((push["stats"] as JObject)?["channelId"] as JValue);
        if (channel == _channel)
            QueueRefresh();
    }

    private void ScheduleExpiry()
    {
        _expiryLifetime.CancelAndDispose();
        _expiryLifetime = CancellationTokenSource.CreateLinkedTokenSource(_lifetime!.Token);
        ExpireMessagesAsync(_expiryLifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task ExpireMessagesAsync(CancellationToken token)
    {
        while (_history.NextExpiry is not long.MaxValue and var next)
        {
            await Wait.RealSeconds(Math.Clamp(next - Now, 1, int.MaxValue) / 1000.0, token);
            if (_history.PruneExpired(Now))
                NotifyChanged();
        }
    }
}
