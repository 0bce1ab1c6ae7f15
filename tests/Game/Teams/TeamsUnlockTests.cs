using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Teams.Screens;
using Oravine.Game.Teams.Screens.Page;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamsUnlockTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 23 };

    private ITeamsTutorialService Tutorial => _game.Get<ITeamsTutorialService>();

    private string Tab => MenuScreen.TargetOf(TeamsScreen.Name);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_win_that_reaches_the_level_opens_teams_and_a_finger_leads_there()
    {
        _game.Start().Get<TutorialsDataModel>().SetFtueState("teams", false);
        Assert.Equal(("below_level", 23), (Tutorial.AccessState, Tutorial.WinScreenUnlockProgress));

        _game.WinLevel();
        _game.GoHome();
        _game.RunUntil(() => Tutorial.IsGuidanceActive && _game.CanPress("TAB_TEAM"));
        _game.Press("TAB_TEAM");
        _game.Run(2);
        Assert.Equal(("unlocked", true), (Tutorial.AccessState, _game.IsVisible("View team")));
    }
}
