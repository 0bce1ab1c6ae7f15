using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Home.Profile;

/// <summary>A player's team as far as it is known. An empty id stands for none.</summary>
public sealed record ProfileTeamInfo(string? Id, string? Name = null, string? Badge = null);

/// <summary>What a profile says of the player's team, and where a tap on it leads.</summary>
public sealed record ProfileTeamLine(string Text, bool IsClickable, string? TargetTeamId = null, bool ShowJoinButton = false);

/// <summary>The rules of a profile's team line.</summary>
public static class ProfileTeamLineResolver
{
    public static ProfileTeamLine? Resolve(
        bool teamsEnabled, bool isLocalPlayer, bool isUnlocked, string lockedMessage, string noTeamText, ProfileTeamInfo? team, bool isViewerInTeam)
    {
        if (!teamsEnabled)
            return null;
        return isLocalPlayer ? ResolveOwn(isUnlocked, lockedMessage, noTeamText, team) : ResolveOther(isUnlocked, noTeamText, team, isViewerInTeam);
    }

    public static ProfileTeamLine ResolveOwn(bool isUnlocked, string lockedMessage, string noTeamText, ProfileTeamInfo? team)
    {
        if (!isUnlocked)
            return new(lockedMessage, IsClickable: false);
        return HasTeam(team) ? new(team.Name ?? "", IsClickable: true) : new(noTeamText, IsClickable: true, ShowJoinButton: true);
    }

    public static ProfileTeamLine? ResolveOther(bool isUnlocked, string noTeamText, ProfileTeamInfo? team, bool isViewerInTeam) => team switch
    {
        null => null,
        { Id.Length: > 0 } => new(team.Name ?? "", isUnlocked, isUnlocked ? team.Id : null, ShowJoinButton: isUnlocked && !isViewerInTeam),
        { Name.Length: > 0 } => new(team.Name, IsClickable: false),
        _ => new(noTeamText, isUnlocked),
    };

    public static bool HasTeam([NotNullWhen(true)] ProfileTeamInfo? team) => !string.IsNullOrEmpty(team?.Id);
}
