using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Friends;

namespace Oravine.Game.Teams.Screens.Details;

/// <summary>What a player can do about any other one.</summary>
public sealed class TeamsMemberActionsController(IGameSettingsService settings, ITeamsFriendsService friends)
{
    public bool IsFriend(string? userId) => friends.IsFriend(userId);

    public bool CanAddFriend(string? userId) => friends.IsEnabled && !friends.IsFriend(userId);

    public bool CanOpenSupport => settings.HasWebPages;

    public void OpenSupport() => settings.OpenSupport(new(SettingsLocation.Lobby));

    /// <param name="state">The player's own role, for reports.</param>
    public Task<TeamOperationResult<bool>> AddFriendAsync(string? userId, CancellationToken token, string? state)
    {
        TeamsAnalytics.Track("teams_action_clicked", ("action", "add_friend"), ("source", "team_info"), ("state", state));
        return friends.AddAsync(userId, token);
    }
}
