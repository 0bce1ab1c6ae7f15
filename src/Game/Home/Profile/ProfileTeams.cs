/*
 * Works out which team a profile shows and turns the resolver's line into header fields and a tap
 * action. The local player's team comes from the teams service or from saved data, another
 * player's from the caller. The header is copied rather than changed, so callers must go on with
 * the one returned.
 */
using Oravine.Game.Teams.Screens;
using Oravine.Game.Teams.Service;
using static Oravine.Game.Home.Profile.ProfileTeamLineResolver;

namespace Oravine.Game.Home.Profile;

/// <summary>Adds the team to a profile.</summary>
public sealed class ProfileTeams(
    TeamsConfiguration configuration, ITeamsService teams, TeamsDataModel saved, ITeamsTutorialService tutorial, ITeamsScreen screen)
{
    private const string NoTeamKey = "profile_no_team";
    private const string ProfileTeamSource = "profile";

    /// <summary>
    /// An empty id means that the player has no team. Null means that the team is unknown, and
    /// gives another player's profile no team line.
    /// </summary>
    private static readonly ProfileTeamInfo NoTeam = new("");

    /// <summary>The header with its team line, and what a tap on that does.</summary>
    /// <param name="otherTeam">For another player, if known.</param>
    public (ProfileHeaderData Header, Action? OnTeamClicked) AddTeamLine(ProfileHeaderData header, ProfileTeamInfo? otherTeam)
    {
        var own = GetLocalTeam();
        var team = header.IsLocalPlayer ? own : otherTeam;
        // On the own profile, membership unlocks the line even below the required level.
        var isUnlocked = header.IsLocalPlayer ? tutorial.IsLevelUnlocked || HasTeam(own) : tutorial.IsUnlocked;
        var line = Resolve(configuration.IsEnabled, header.IsLocalPlayer, isUnlocked, tutorial.LockedMessage, $"{Text.Of(NoTeamKey, "No team")}", team, HasTeam(own));
        if (line == null)
            return (header, null);

        // For another player only a team with an id can show as locked. A team known just by name
        // is not clickable either, but keeps its text.
        var isLocked = !line.IsClickable && (header.IsLocalPlayer || HasTeam(team));
        header = header with
        {
            TeamText = line.ShowJoinButton || isLocked ? null : line.Text,
            TeamBadge = HasTeam(team) && line.Text == (team.Name ?? "") ? teams.Badges.GetSprite(team.Badge) : null,
            ShowLockedTeamButton = isLocked,
            ShowJoinTeamButton = line.ShowJoinButton,
            IsTeamClickable = line is { IsClickable: true, ShowJoinButton: false },
            TeamUnlockLevel = isLocked ? tutorial.UnlockLevel : null,
        };
        return (header, TeamClickAction(line, screen));
    }

    private ProfileTeamInfo GetLocalTeam()
    {
        if (teams.CurrentTeam is { } team)
            return new(team.TeamId, team.TeamName, team.TeamBadge);
        // Saved data stands in only until membership has loaded; from then on, no current team
        // means none, whatever was saved.
        return !teams.HasLoadedMembership && saved.HasTeam() ? new(saved.Data.TeamId, saved.Data.TeamName, saved.Data.TeamBadge) : NoTeam;
    }

    /// <summary>
    /// A join button without a target leads to the search for teams. The own team's line also has
    /// no target but shows no join button, so it takes the last case with a null id.
    /// </summary>
    private static Action? TeamClickAction(ProfileTeamLine line, ITeamsScreen screen) => line switch
    {
        { IsClickable: false } => null,
        { ShowJoinButton: true, TargetTeamId: null or "" } => () => screen.OpenDiscovery(ProfileTeamSource),
        _ => () => screen.OpenFromLeaderboard(line.TargetTeamId, line.ShowJoinButton, ProfileTeamSource),
    };
}
