using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Teams.Service.Lives;

// The way that every request, help and refresh takes, and what its answer changes.
public sealed partial class TeamsLivesService
{
    // In milliseconds. What is older by more was not overtaken: the backend's clock was set back.
    private const long LongestWay = 60_000;

    // One request or refresh at a time. Helps don't wait: the player taps several in a row.
    private readonly SemaphoreSlim _operations = new(1, 1);
    private int _activeOperations;
    private TeamLivesState? _latestState;

    private static TeamOperationResult<bool> IdentityChanged => Failure("Account or team changed. Please reopen Teams.");

    private async Task<TeamOperationResult<bool>> ExecuteAsync(string action, JObject? payload, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        if (action != ITeamsLivesTransport.Read && !IsAvailable)
            return Unavailable;
        if (!teams.IsConnected || user.UserId is not { Length: > 0 } identity)
            return Failure("Connect to the internet to request or send lives.");

        var (teamId, lifetime) = (teams.CurrentTeam?.TeamId, _lifetime);
        var pending = payload == null ? null : new PendingOperation(identity, teamId, PendingRequest(action, payload));
        var (takesTurn, isActive) = (action != ITeamsLivesTransport.Help, false);
        try
        {
            if (pending != null)
            {
                _pendingOperations.Add(pending);
                Changed?.Invoke();
            }

            if (takesTurn)
                await _operations.WaitAsync(token);
            _activeOperations++;
            isActive = true;

            token.ThrowIfCancellationRequested();
            if (lifetime != _lifetime || !IsFor(identity, teamId))
                return IdentityChanged;
            if (action == ITeamsLivesTransport.Request && RequestObstacle().Refusal is { } refusal)
                return refusal;
            if (action == ITeamsLivesTransport.Read && !await AcknowledgeReceiptsAsync(identity, teamId, token))
                return IdentityChanged;
            return await ExchangeAsync(action, payload, identity, teamId, token);
        }
        finally
        {
            if (pending != null)
                _pendingOperations.Remove(pending);
            if (isActive)
                _activeOperations--;
            if (isActive && takesTurn)
                _operations.Release();
            if (_activeOperations == 0)
                ApplyAcknowledgements();
            Changed?.Invoke();
            StartQueuedRefresh();
        }
    }

    private TeamLivesRequest PendingRequest(string action, JObject payload)
    {
        var request = new TeamLivesRequest { Id = (string)payload["requestId"]!, CreatedAt = Now, IsPending = true };
        if (action == ITeamsLivesTransport.Request)
            (request.Own, request.SenderId, request.Capacity) = (true, UserId, (int)payload["capacity"]!);
        return request;
    }

    private async Task<TeamOperationResult<bool>> ExchangeAsync(string action, JObject? payload, string identity, string? teamId, CancellationToken token)
    {
        var isRefresh = action == ITeamsLivesTransport.Read;
        token.ThrowIfCancellationRequested();
        if (!IsAvailable)
            return isRefresh ? TeamOperationResult<bool>.Succeeded(true) : Unavailable;
        if (!IsFor(identity, teamId))
            return IdentityChanged;

        var result = await transport.ExecuteAsync(action, payload, token);
        token.ThrowIfCancellationRequested();
        if (!IsFor(identity, teamId))
            return IdentityChanged;

        var helpedId = action == ITeamsLivesTransport.Help ? (string?)payload!["requestId"] : null;
        if (!result.Success)
        {
            if (result.Error == TeamError.RequestNotFound && IsCurrent)
                _requests.RemoveAll(request => request.Id == helpedId);
            if (!isRefresh)
                await ReconcileFailureAsync(identity, teamId, token);
            return result.AsFailure<bool>();
        }

        if (!IsAvailable)
            return Unavailable;

        ApplyState(identity, teamId, result.Data!);
        if (action == ITeamsLivesTransport.Request)
            _attempt = null;
        if (helpedId != null)
            ConfirmHelp(helpedId, result.Data!);
        if (!isRefresh)
            QueueRefresh();
        return TeamOperationResult<bool>.Succeeded(true);
    }

    // The answer to a help may be older than the document that is held.
    private void ConfirmHelp(string requestId, TeamLivesState answer)
    {
        var count = answer.Requests.Where(request => request.Id == requestId).Max(request => (int?)request.Count) ?? 0;
        foreach (var request in _requests.Where(request => request.Id == requestId))
            (request.Helped, request.Count) = (true, Math.Max(request.Count, count));
        SignalBus.Get<TeamLivesHelpedSignal>().Invoke();
    }

    // An operation that failed may have arrived all the same.
    private async Task ReconcileFailureAsync(string identity, string? teamId, CancellationToken token)
    {
        if (!IsAvailable)
            return;

        try
        {
            var result = await transport.ExecuteAsync(ITeamsLivesTransport.Read, null, token);
            if (result.Success && IsAvailable && IsFor(identity, teamId))
                ApplyState(identity, teamId, result.Data!);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, TeamsService.LogTag);
        }
    }

    /// <summary>A document that was overtaken by a newer one still pays its rewards, and changes nothing else.</summary>
    private void ApplyState(string identity, string? teamId, TeamLivesState state)
    {
        var newer = IsCurrent && _latestState?.ServerTime - state.ServerTime is > 0 and < LongestWay ? _latestState : null;
        var paidBefore = wallet.RewardIds(identity);
        var coins = wallet.Apply(identity, newer == null ? state : WithRewards(newer, state.Rewards));
        var paidNow = wallet.RewardIds(identity).Except(paidBefore).ToHashSet();
        foreach (var reward in state.Rewards.Where(reward => reward is { Coins: > 0, Id: { } id } && paidNow.Remove(id)))
        {
            TeamsAnalytics.TrackLives("teams_help_reward_received", ("reward_id", reward.Id), ("coins_amount", reward.Coins));
            HelpRewardApplied?.Invoke(reward);
        }

        if (newer == null)
            Hold(identity, teamId, state);
        if (coins > 0)
            HelpRewardReceived?.Invoke(coins);
    }

    private static TeamLivesState WithRewards(TeamLivesState held, List<TeamHelpReward> rewards) => new()
    {
        ServerTime = held.ServerTime,
        NextRequestAt = held.NextRequestAt,
        MaxBank = held.MaxBank,
        Requests = held.Requests,
        Donations = held.Donations,
        Rewards = rewards,
    };

    private void Hold(string identity, string? teamId, TeamLivesState state)
    {
        // A help is never taken back.
        foreach (var request in IsCurrent ? state.Requests : [])
        {
            if (_requests.Find(held => held.Id == request.Id) is { } known)
                (request.Helped, request.Count) = (request.Helped || known.Helped, Math.Max(request.Count, known.Count));
        }

        (_latestState, _serverOffset) = (state, state.ServerTime - TeamsTime.DeviceNow);
        (_identity, _teamId, _maxBank) = (identity, teamId, state.MaxBank);
        _requests.Clear();
        if (teamId == teams.CurrentTeam?.TeamId)
            _requests.AddRange(state.Requests);

        // A request whose answer was lost has arrived after all, and the next one needs an id of its own.
        if (CooldownSeconds > 0)
            _attempt = null;
    }
}
