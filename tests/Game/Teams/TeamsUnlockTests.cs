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

    [Fact]
    public void Before_their_level_the_page_says_when_teams_open_and_after_it_one_win_is_missing()
    {
        _game.Start();
        _game.Press("TAB_TEAM");
        _game.Run(1);
        Assert.Equal("Reach Level 24 to join teams!", _game.Text("Locked teams/Locked"));

        _game.Level = 31;
        _game.SwitchTo("veteran");
        _game.Get<TutorialsDataModel>().SetFtueState("teams", false);
        _game.Press("TAB_TEAM");
        _game.RunUntil(() => _game.IsVisible("Tooltip") || _game.IsVisible("TeamsScreen"));
        Assert.Equal(("awaiting_first_win", "Complete a level to unlock Teams"), (Tutorial.AccessState, Tutorial.LockedMessage));
        Assert.Equal(MenuManager.MainScreenIndex, UIContainer.Instance!.MenuManager.CurrentScreenIndex);
    }
}
