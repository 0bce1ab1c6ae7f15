using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Teams.Service.Creation;

/// <summary>The price is set aside before the request leaves, and comes back only when it is certain that no team was created.</summary>
public sealed class TeamsCreationService(
    ITeamsService teams, ITeamsCreationWallet wallet, IUserInfo user, TeamsConfiguration configuration, ITeamsChatProfanity profanity)
    : ITeamsCreationService, IListener
{
    private bool _creating;

    // What a killed game has left open is settled as soon as the team is known, and not only on the page of the teams.
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<TeamUpdatedSignal>(), team =>
    {
        if (teams.HasLoadedMembership)
            ReconcileMembership(team);
    });

    public async Task<TeamOperationResult<TeamData>> CreateAsync(
        string name, string badge, string? description, TeamType type, int minimumLevel, CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (!configuration.IsEnabled)
            return Failed(TeamError.InvalidRequest);
        if (!teams.IsConnected || user.UserId is not { Length: > 0 } userId)
            return Rejected(TeamError.Offline);
        if (teams.IsInTeam)
            return Rejected(TeamError.AlreadyInTeam);
        if (TeamsTextValidation.Validate(profanity, name, description, out var message) is not TeamError.None and var error)
            return Rejected(error, message);
        if (_creating)
            return Rejected(TeamError.CreationPending);

        _creating = true;
        try
        {
            if (await SettleLeftOverAsync(userId, cancellationToken) is { } outcome)
                return outcome;
            if (!wallet.TryReserve(userId, name, configuration.CreationCostCoins))
                return Rejected(TeamError.InsufficientCoins);

            // With the coins set aside, also on the disk, the request is seen through.
            await Preferences.Current.WhenWritten();
            var result = await teams.CreateTeamAsync(name, badge, description, type, minimumLevel, CancellationToken.None);
            if (user.UserId == userId && (result.Success || IsDefiniteRejection(result.Error)))
                wallet.Complete(userId, refund: !result.Success);
            return result;
        }
        finally
        {
            _creating = false;
        }
    }

    public void ReconcileMembership(TeamData? team)
    {
        if (!_creating && user.UserId is { Length: > 0 } userId)
            CompletePendingCreation(userId, team);
    }

    private static bool IsDefiniteRejection(TeamError error) => error >= TeamError.InvalidName && error != TeamError.InternalServerError;

    private static TeamOperationResult<TeamData> Failed(TeamError error) => TeamOperationResult<TeamData>.Failed(error, "");

    private TeamOperationResult<TeamData> Rejected(TeamError error, string message = "")
    {
        TeamsAnalytics.TrackRejectedAction("create", teams.CurrentTeam?.TeamId, TeamsAnalytics.ActorRole(teams), error);
        return TeamOperationResult<TeamData>.Failed(error, message);
    }

    /// <summary>Null when the way is free for a new creation.</summary>
    private async Task<TeamOperationResult<TeamData>?> SettleLeftOverAsync(string userId, CancellationToken cancellationToken)
    {
        if (string.IsNullOrEmpty(wallet.GetPendingTeamName(userId)))
            return null;

        TeamOperationResult<TeamData> own;
        try
        {
            own = await teams.GetMyTeamAsync(cancellationToken);
        }
        catch (OperationCanceledException)
        {
            return Failed(TeamError.CreationPending);
        }

        if (cancellationToken.IsCancellationRequested || user.UserId != userId)
            return Failed(TeamError.CreationPending);
        if (!own.Success)
            return own;

        CompletePendingCreation(userId, own.Data);
        return own.Data == null ? null : own;
    }

    private void CompletePendingCreation(string userId, TeamData? team)
    {
        if (wallet.GetPendingTeamName(userId) is { Length: > 0 } pendingName)
            wallet.Complete(userId, refund: team?.TeamName != pendingName || !teams.IsLeader);
    }
}
