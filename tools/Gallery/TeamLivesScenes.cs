using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Screens.Lives;

namespace Oravine.Tools.Gallery;

/// <summary>The bank of the lives that the team gives.</summary>
internal static class TeamLivesScenes
{
    [PlayedScene("teams/lives")]
    private static void Some(TestGame game)
    {
        game.Start().ReceiveTeamLives();
        LifeSystemData.CurrentLifeCount = 3;
        Open();
    }

    [PlayedScene("teams/lives-none")]
    private static void None(TestGame game)
    {
        game.Start().JoinTeam();
        Open();
    }

    private static void Open()
    {
        if (!TeamsLivesPopup.TryOpen(null, "lives_hud", trackOpen: false))
            throw new InvalidOperationException("The lives are not open to the player");
    }
}
