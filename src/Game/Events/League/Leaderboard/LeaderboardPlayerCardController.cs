using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>What the cards of the leaderboards have in common: the player's own data, the teams, and what a tap does.</summary>
public sealed class LeaderboardPlayerCardController(
    IPlayerCredentialsService credentials, IProfileDisplayService profiles, IUserInfo user, ITeamsService teams, TeamsDataModel savedTeam)
{
    private readonly HashSet<string> _memberIds = new(StringComparer.OrdinalIgnoreCase);
    private TeamData? _hashedTeam;

    /// <summary>Names a player who has no name.</summary>
    public static string NameOf(IBaseLeaderBoardParticipantModel player) =>
        PlayerName.Clean(player.Name) is { Length: > 0 } name ? name
        : player.IsPlayer ? LocalizationUtil.GetTranslationOrDefault("friends_leaderboard_you", "You")
        : LocalizationUtil.GetTranslationOrDefault("friends_leaderboard_friend", "Friend");

    public static bool UseGoldenName(IBaseLeaderBoardParticipantModel player) => PlayerNameStyle.IsGolden(player.IsPlayer, player.FrameIndex);

    /// <param name="tryScrollToPlayer">Brings the player's own row into view, where the list can.</param>
    public void OnPlayerClicked(IBaseLeaderBoardParticipantModel? player, Func<IBaseLeaderBoardParticipantModel, bool>? tryScrollToPlayer, string source)
    {
        if (player == null || player.IsPlayer && tryScrollToPlayer?.Invoke(player) == true)
            return;
        OpenProfile(player, source);
    }

    public void OpenProfile(IBaseLeaderBoardParticipantModel player, string source)
    {
        TeamsAnalytics.Track("teams_action_clicked", ("action", "view_profile"), ("source", source));
        var hasTeam = !string.IsNullOrEmpty(player.TeamName) || !string.IsNullOrEmpty(player.TeamId);
        profiles.OpenProfilePopup(GetHashedUserId(player), new(
            player.Name, player.SocialAvatarUrl, player.IconType, player.FrameIndex, Math.Max(0, player.TotalScore),
            hasTeam ? new(player.TeamId, player.TeamName, player.TeamBadge) : new(""),
            new(player.AvatarIconId, player.AvatarFrameId, player.AvatarBadgeId)));
    }

    public string? GetHashedUserId(IBaseLeaderBoardParticipantModel player) => player.IsPlayer ? user.UserIdHash : HashOf(player);

    /// <summary>The player's own row shows what the player looks like now.</summary>
    public void UpdateCredentials(IBaseLeaderBoardParticipantModel player)
    {
        if (player.IsPlayer)
            (player.Name, player.IconType, player.FrameIndex) = (credentials.GetPlayerName(), credentials.GetPlayerIconId(), credentials.GetPlayerFrameIndex());
        if (player.IsPlayer || player is FriendsLeaderBoardParticipantModel)
            player.Name = NameOf(player);
    }

    /// <summary>The leaderboard may know an older team than this game.</summary>
    public string? ResolveTeamName(IBaseLeaderBoardParticipantModel player)
    {
        var current = teams.CurrentTeam;
        if (!player.IsPlayer)
            return current != null && IsMemberOfCurrentTeam(player, current) ? current.TeamName : player.TeamName;
        if (current != null || teams.HasLoadedMembership)
            return current?.TeamName;
        return savedTeam.HasTeam() ? savedTeam.Data?.TeamName : player.TeamName;
    }

    /// <summary>Members are known by their id or by its hash.</summary>
    public bool IsMemberOfCurrentTeam(IBaseLeaderBoardParticipantModel player, TeamData team)
    {
        if (HashOf(player) is not { Length: > 0 } id || team.Members == null)
            return false;
        if (team != _hashedTeam)
        {
            _hashedTeam = team;
            _memberIds.Clear();
            foreach (var member in team.Members.Select(member => member.UserId).Where(member => !string.IsNullOrEmpty(member)))
                _memberIds.UnionWith([member!, TeamsDigest.Hex(member!)]);
        }

        return _memberIds.Contains(id);
    }

    private static string? HashOf(IBaseLeaderBoardParticipantModel player) => player switch
    {
        QiroMasterLeaderBoardParticipantModel league => league.HashUserId,
        FriendsLeaderBoardParticipantModel friend => friend.HashedUserId,
        _ => null,
    };
}
