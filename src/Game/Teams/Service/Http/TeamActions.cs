namespace Oravine.Game.Teams.Service.Http;

/// <summary>The names of the team operations, which pushes use too.</summary>
public static class TeamActions
{
    public const string GetMyTeam = "getMyTeam";
    public const string GetTeam = "getTeam";
    public const string Discover = "getTeamDiscovery";
    public const string Create = "createTeam";
    public const string Join = "joinTeam";
    public const string Leave = "leaveTeam";
    public const string Kick = "kickMember";
    public const string JoinRequest = "joinRequest";
    public const string Approve = "approveJoinRequest";
    public const string Deny = "denyJoinRequest";
    public const string Switch = "switchTeam";
    public const string Edit = "editTeamInfo";
}
