using Oravine.Game.Interface.Screens;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

/// <summary>Decides what the teams' page shows and does.</summary>
public interface ITeamsScreenPresentationService
{
    string GetName();

    void Activate(ScreenArguments? arguments);

    void CreateTeam();

    /// <summary>Leads to the player's team, or from it to the list of teams.</summary>
    void MyTeam();

    void Refresh();

    /// <summary>Shows one team over another screen.</summary>
    /// <param name="summary">What is known of the team already.</param>
    /// <param name="close">Ends when the overlay is out of sight.</param>
    void OpenOverlay(TeamData summary, Func<Task> close);

    void OnPageSelected(string? impressionSource);

    void OnPageDeselected();

    void Deactivate(CloseScreenArguments arguments);

    Task DeactivateAsync(CloseScreenArguments arguments);

    void DeactivateNow(CloseScreenArguments arguments);

    void UpdateMenuVisibility();

    void OnDisable();

    void OnDestroy();
}
