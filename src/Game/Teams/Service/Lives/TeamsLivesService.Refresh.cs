using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Teams.Service.Lives;

// When the document is read again, and the round of a receipt: kept, replicated, found in the backend's copy, acknowledged, forgotten.
public sealed partial class TeamsLivesService
{
    private const int MostReceipts = 100;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<(string Identity, string[] Donations, string[] Rewards)> _acknowledgements = [];
    private CancellationTokenSource? _lifetime;
    private bool _refreshQueued;
    private bool _refreshing;

    private bool IsRefreshDue => _refreshQueued && teams is { IsConnected: true, HasLoadedMembership: true };

    public Task InitializeAsync()
    {
        if (_lifetime != null)
            return Task.CompletedTask;

        (_socketConnected, _lifetime) = (true, new());
        _subscriptions
            .OnSocket(socket, OnSocketOpened, OnSocketClosed, OnMessage)
            .OnSocketError(socket, () => Changed?.Invoke())
            .On<TeamUpdatedSignal>(QueueRefresh);
        QueueRefresh();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _refreshQueued = false;
        _lifetime = _lifetime.CancelAndDispose();
        _requests.Clear();
        _pendingOperations.Clear();
        _acknowledgements.Clear();
        (_latestState, _identity, _maxBank) = (null, null, null);
        return Task.CompletedTask;
    }

    public Task<TeamOperationResult<bool>> RefreshAsync(CancellationToken token = default) => ExecuteAsync(ITeamsLivesTransport.Read, null, token);

    public void RequestRefresh() => QueueRefresh();

    public void NotifyAvailabilityChanged()
    {
        Changed?.Invoke();
        QueueRefresh();
    }

    public void SaveBalances()
    {
        wallet.SaveBalances();
        QueueRefresh();
    }

    private static string[] Batch(string[] values) => values.Length <= MostReceipts ? values : values[..MostReceipts];

    private void OnSocketOpened()
    {
        _socketConnected = true;
        NotifyAvailabilityChanged();
    }

    private void OnSocketClosed()
    {
        _socketConnected = false;
        Changed?.Invoke();
    }

    private void OnMessage(WebSocketIncomingMessage message)
    {
        if (TeamsRefreshNotice.Read(message, configuration.Topic) is { } notice && notice.Names("lives")
            && (notice.TeamId == null || notice.TeamId == teams.CurrentTeam?.TeamId))
            QueueRefresh();
    }

    private void QueueRefresh()
    {
        if (_lifetime == null)
            return;

        _refreshQueued = true;
        StartQueuedRefresh();
    }

    // Whatever stands in the way calls this again when it ends.
    private void StartQueuedRefresh()
    {
        if (IsRefreshDue && !_refreshing && _activeOperations == 0 && _pendingOperations.Count == 0 && _lifetime != null)
            RefreshNotificationsAsync(_lifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task RefreshNotificationsAsync(CancellationToken token)
    {
        _refreshing = true;
        try
        {
            while (IsRefreshDue && !token.IsCancellationRequested)
            {
                _refreshQueued = false;
                await RefreshAsync(token);
            }
        }
        finally
        {
            _refreshing = false;
            StartQueuedRefresh();
        }
    }

    /// <summary>False when the player or the team has changed meanwhile. What is not acknowledged now is offered again by the next refresh.</summary>
    private async Task<bool> AcknowledgeReceiptsAsync(string identity, string? teamId, CancellationToken token)
    {
        var (donations, rewards) = (Batch(wallet.CollectedIds(identity)), Batch(wallet.RewardIds(identity)));
        if (!await wallet.AreReceiptsPersistedAsync(identity, donations, rewards, token)
            || donations.Length + rewards.Length == 0 || _pendingOperations.Count > 0)
            return true;

        token.ThrowIfCancellationRequested();
        if (!IsFor(identity, teamId))
            return false;

        var result = await transport.AcknowledgeAsync(donations, rewards, token);
        token.ThrowIfCancellationRequested();
        if (!IsFor(identity, teamId))
            return false;

        if (result.Success)
            _acknowledgements.Add((identity, donations, rewards));
        return true;
    }

    // Only while no operation runs: an answer that is still on its way may list these rewards, and would pay them again.
    private void ApplyAcknowledgements()
    {
        foreach (var (identity, donations, rewards) in _acknowledgements.Where(entry => entry.Identity == user.UserId))
            wallet.Acknowledge(identity, donations, rewards);
        _acknowledgements.Clear();
    }
}
