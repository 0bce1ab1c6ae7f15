using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Service;

/// <summary>The badge on the teams' tab.</summary>
/// <param name="Green">It counts what the player may ask for, and not whom the player can help.</param>
public readonly record struct TeamsNotificationState(bool Green, int Count)
{
    /// <param name="availableCardRequests">The team mates' card requests that the player can answer.</param>
    public static TeamsNotificationState Calculate(
        bool canRequest, IEnumerable<TeamLivesRequest?> requests, long now, int availableCardRequests, bool canRequestCard)
    {
        var own = (canRequest ? 1 : 0) + (canRequestCard ? 1 : 0);
        return own > 0
            ? new(true, own)
            : new(false, availableCardRequests + requests.Count(request => TeamsLivesRequestRules.GetHelpState(request, now) == TeamsLivesHelpState.Available));
    }
}
