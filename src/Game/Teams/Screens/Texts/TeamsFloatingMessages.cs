using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Service;
using static Oravine.Game.Interface.Screens.Messages.TeamsFloatingTextId;

namespace Oravine.Game.Teams.Screens.Texts;

/// <summary>Turns the errors of the teams' services into notices for the player.</summary>
public sealed class TeamsFloatingMessages
{
    private static readonly Dictionary<string, TeamsFloatingTextId> LivesDetails = new()
    {
        ["Lives are updating. Please try again."] = LivesUpdating,
        ["Join a team to request lives."] = LivesJoinRequired,
        ["Free lives are unavailable."] = LivesUnavailable,
        ["You have already helped this teammate."] = LivesAlreadyHelped,
        ["This lives request is no longer available."] = LivesRequestUnavailable,
        ["Account or team changed. Please reopen Teams."] = LivesIdentityChanged,
        ["Connect to the internet to request or send lives."] = LivesConnectionRequired,
        ["Collect your lives before requesting more."] = LivesCollectFirst,
        ["Please wait before requesting lives again."] = LivesCooldown,
    };

    public TeamsFloatingMessage Error(TeamError error, string? detail)
    {
        TeamsFloatingTextId? id = error switch
        {
            TeamError.InvalidName => CreateInvalidName,
            TeamError.InvalidScoreInterval => CreateInvalidLevelStep,
            TeamError.InvalidQuery => SearchTooShort,
            TeamError.ProfanityDetected => detail switch
            {
                "Team name is inappropriate" => CreateNameInappropriate,
                "Team description is inappropriate" => CreateDescriptionInappropriate,
                _ => CreateTextInappropriate,
            },
            TeamError.InvalidRequest or TeamError.InvalidInput or TeamError.InvalidTeamType => InvalidTeamDetails,
            TeamError.AlreadyInTeam => AlreadyInTeam,
            TeamError.UserBlocked => JoinBlocked,
            TeamError.UserNotFound => UserNotReady,
            TeamError.TeamFull => JoinTeamFull,
            TeamError.TeamClosed => JoinApprovalRequired,
            TeamError.InsufficientLevel => JoinRequiredLevelUnknown,
            TeamError.NotInTeam or TeamError.UserNotInTeam => MembershipChanged,
            TeamError.NotLeader => LeaderRequired,
            TeamError.CannotKickSelf => CannotKickSelf,
            TeamError.RequestNotFound => RequestUnavailable,
            TeamError.AlreadyRequested => JoinPending,
            TeamError.TooManyRequests => JoinRequestLimit,
            TeamError.TeamMaxRequestsExceeded => TeamRequestLimit,
            TeamError.InsufficientCoins => CreateCoins,
            TeamError.CreationPending => CreatePending,
            TeamError.ProfanityUnavailable => CreateModerationUnavailable,
            _ => null,
        };
        return id is { } known ? new(known) : Unknown(error, detail);
    }

    /// <summary>The lives tell their errors apart by their texts alone.</summary>
    public TeamsFloatingMessage LivesError(TeamError error, string? detail) =>
        detail != null && LivesDetails.TryGetValue(detail, out var id) ? new(id) : Unknown(error, detail);

    public TeamsFloatingMessage Unknown(TeamError error, string? detail)
    {
        Log.Warning($"Teams notification: {error}. Service detail: {detail}");
        return new(GenericFailure);
    }
}
