using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

/// <summary>Where another feature sends the player on the teams' page.</summary>
/// <param name="teamId">The team to open; none for the player's own, or the list.</param>
/// <param name="summary">What is known of the team already. It shows while the rest loads.</param>
/// <param name="source">Where the visit comes from, for reports.</param>
/// <param name="action">Runs once, when the team is loaded.</param>
/// <param name="discoverTeams">Opens the list of teams.</param>
public sealed class NavigationRequest(
    string? teamId, TeamData? summary, string? source, Action<TeamsScreenPresentationService>? action, bool discoverTeams)
{
    private Action<TeamsScreenPresentationService>? _action = action;

    public string? TeamId => teamId;

    public TeamData? Summary => summary;

    public string? Source => source;

    public bool DiscoverTeams => discoverTeams;

    public bool HasAction => _action != null;

    public void Continue(TeamsScreenPresentationService screen)
    {
        var action = _action;
        _action = null;
        action?.Invoke(screen);
    }
}
