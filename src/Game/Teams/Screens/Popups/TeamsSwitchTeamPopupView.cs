using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Popups;

/// <summary>The two teams of a change: the one that is left and the one that is joined.</summary>
public sealed class TeamsSwitchTeamPopupView : Component
{
    private static readonly Vector2 BadgeSize = new(230);

    private readonly Picture _currentBadge = new(null, "Current badge") { Size = BadgeSize, KeepShape = true };
    private readonly Picture _newBadge = new(null, "New badge") { Size = BadgeSize, KeepShape = true };
    private readonly Label _currentTeam = TeamName("Current team");
    private readonly Label _newTeam = TeamName("New team");
    private readonly Label _newTeamHint = new(name: "Hint") { Size = new(800, 0), FitHeight = true, Style = Lettering.Plain(42), Color = Palette.Caption };

    public void Show(Sprite? currentBadge, Sprite? newBadge, string? currentTeam, string? newTeam, string? newTeamHint)
    {
        (_currentBadge.Sprite, _newBadge.Sprite) = (currentBadge, newBadge);
        (_currentTeam.Text, _newTeam.Text) = (Text.Plain(currentTeam), Text.Plain(newTeam));
        (_newTeamHint.Text, _newTeamHint.Active) = (newTeamHint ?? "", !string.IsNullOrEmpty(newTeamHint));
    }

    [Template(TeamsScreenPopupController.AssetFolder + "SwitchTeamPopup")]
    private static SceneObject Build() => new Question().Build();

    private static Label TeamName(string name) => new(name: name) { Size = new(360, 64), Style = Lettering.Heavy(44), Color = Palette.Plum, RichText = false };

    private sealed class Question : TeamsConfirmationPopupView
    {
        public SceneObject Build()
        {
            var teams = new TeamsSwitchTeamPopupView();
            ConfirmButton.Text = TeamsText.Label("Switch");
            CancelConfirmationButton.Text = TeamsText.Label("Stay");
            var change = new Row(20)
            {
                Content =
                [
                    new Column(16) { Content = [teams._currentBadge, teams._currentTeam] },
                    new Picture("icons/next") { Size = new(100), Color = Palette.Green, Shadow = 4 },
                    new Column(16) { Content = [teams._newBadge, teams._newTeam] },
                ],
            };
            var root = Build("Switch teams", TeamsText.Label("Switch teams?"), change, teams._newTeamHint);
            root.Add(teams);
            return root;
        }
    }
}
