using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Texts;

/// <summary>What a failed operation is called where the failure itself is shown.</summary>
public static class TeamsErrorMessages
{
    private const string Any = "We couldn't complete that. Please try again.";

    public static string Get(TeamError error) => TeamsText.Get(error switch
    {
        TeamError.Offline => "Teams needs a connection. Reconnect and try again.",
        TeamError.Timeout => "Connection timed out. Please try again.",
        TeamError.InvalidName => "Please choose a valid team name.",
        TeamError.InvalidScoreInterval => "Minimum level must be 0 or a multiple of 50.",
        TeamError.InvalidQuery => "Enter at least 3 characters to search.",
        TeamError.ProfanityDetected => "Please choose a different team name or description.",
        TeamError.InvalidRequest or TeamError.InvalidInput or TeamError.InvalidTeamType => "Check the team details and try again.",
        TeamError.AlreadyInTeam => "You're already in a team.",
        TeamError.UserBlocked => "You can't join this team. Try another team.",
        TeamError.UserNotFound => "Win a level to finish setting up Teams, then come back and try again.",
        TeamError.TeamNotFound => "This team is no longer available. Try another team.",
        TeamError.TeamFull => "Team capacity is full",
        TeamError.TeamClosed => "This team needs approval. Send a request to join.",
        TeamError.InsufficientLevel => "Reach this team's minimum level before joining.",
        TeamError.NotInTeam or TeamError.UserNotInTeam => "Your team membership changed.",
        TeamError.NotLeader => "Only the team leader can do that.",
        TeamError.CannotKickSelf => "Use Leave team to leave your team.",
        TeamError.RequestNotFound => "This request is no longer available.",
        TeamError.AlreadyRequested => "Your request is already waiting for the team leader.",
        TeamError.TooManyRequests => "You have too many pending requests. Wait for a reply before requesting again.",
        TeamError.TeamMaxRequestsExceeded => "This team has too many pending requests. Try again later.",
        TeamError.InsufficientCoins => "You don't have enough coins to create a team.",
        TeamError.CreationPending => "Your team creation is still being checked. Please wait.",
        TeamError.ProfanityUnavailable => "Something went wrong. Please try again.",
        _ => Any,
    });
}
