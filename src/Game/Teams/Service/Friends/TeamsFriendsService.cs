using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Teams.Service.Friends;

/// <summary>Makes friends of team mates.</summary>
public interface ITeamsFriendsService
{
    bool IsEnabled { get; }

    /// <summary>A player who was just added counts at once, before the list of friends is renewed.</summary>
    bool IsFriend(string? userId);

    /// <summary>One at a time: a second one is refused.</summary>
    Task<TeamOperationResult<bool>> AddAsync(string? userId, CancellationToken token = default);
}

public sealed class TeamsFriendsService(ITeamsService teams, IUserInfo user, TeamsConfiguration configuration, ITeamsFriendsTransport transport)
    : ITeamsFriendsService
{
    // The time that a backend is given to enter the new friend into its list.
    private const double RefreshDelaySeconds = 2;

    private readonly HashSet<string> _confirmed = [];
    private string? _identity;
    private string? _pending;
    private int _generation;

    public bool IsEnabled => configuration.IsFriendsEnabled && teams.IsConnected;

    public bool IsFriend(string? userId)
    {
        UpdateIdentity();
        return (userId != null && _confirmed.Contains(userId)) || teams.IsFriend(userId);
    }

    public async Task<TeamOperationResult<bool>> AddAsync(string? userId, CancellationToken token = default)
    {
        UpdateIdentity();
        if (!IsEnabled || string.IsNullOrEmpty(userId) || teams.IsCurrentUser(userId) || _pending != null)
            return TeamOperationResult<bool>.Failed(TeamError.InvalidRequest, "");
        if (IsFriend(userId))
            return TeamOperationResult<bool>.Succeeded(true);

        var generation = _generation;
        _pending = userId;
        try
        {
            var result = await transport.AddAsync(userId, token);
            ThrowIfOutdated(generation, token);
            if (!result.Success)
                return result;

            _confirmed.Add(userId);
            await Wait.RealSeconds(RefreshDelaySeconds, token);
            ThrowIfOutdated(generation, token);
            SignalBus.Get<RequestFriendsRefreshSignal>().Invoke();
            return result;
        }
        finally
        {
            if (generation == _generation)
                _pending = null;
        }
    }

    private void ThrowIfOutdated(int generation, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        UpdateIdentity();
        if (generation != _generation)
            throw new OperationCanceledException();
    }

    private void UpdateIdentity()
    {
        if (_identity == user.UserId)
            return;

        (_identity, _pending) = (user.UserId, null);
        _confirmed.Clear();
        _generation++;
    }
}
