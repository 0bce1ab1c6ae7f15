using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Teams.Service.Lives;

public enum TeamsLivesHelpState
{
    Available = 0,
    AlreadyHelped = 1,
    Unavailable = 2,
}

/// <summary>Decides whether the player can help a request for lives.</summary>
public static class TeamsLivesRequestRules
{
    /// <param name="now">By the backend's clock.</param>
    public static TeamsLivesHelpState GetHelpState(TeamLivesRequest? request, long now) => request switch
    {
        { Own: true } or { Helped: true } => TeamsLivesHelpState.AlreadyHelped,
        { IsPending: false } when request.Count < request.Capacity && now < request.ExpiresAt => TeamsLivesHelpState.Available,
        _ => TeamsLivesHelpState.Unavailable,
    };
}
