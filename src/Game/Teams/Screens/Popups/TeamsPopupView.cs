using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.Screens.Popups;

/// <param name="Initialize">Fills the view that was just made.</param>
public sealed record TeamsPopupData(Action<TeamsPopupView> Initialize);

/// <summary>A pop-up of the teams, filled by the code that opens it.</summary>
public abstract class TeamsPopupView : PopupViewBase, IPopupDataInitializable<TeamsPopupData>
{
    public void Initialize(TeamsPopupData data) => data.Initialize(this);
}
