using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Lives;
using Oravine.Game.Teams.Screens.Lives;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Teams;

/// <summary>The bank of the lives that the team gives.</summary>
public sealed class TeamLivesPopupTests : TeamsTest
{
    private ITeamsLivesService Lives => Game.Get<ITeamsLivesService>();

    [Fact]
    public void A_life_is_taken_only_while_there_is_room_and_closes_the_bank_for_who_waited_for_one()
    {
        Game.Start().ReceiveTeamLives();
        LifeSystemData.CurrentLifeCount = 4;
        Game.Run(0.1);
        Game.Press("Lives");
        Game.PressWhenReady("FREE_LIVES");
        Game.PressWhenReady("Add life");
        Game.Run(1);
        Assert.Equal((5, 4, "4", false), (LifeSystemData.CurrentLifeCount, Lives.UnclaimedCount, Game.Text("Team lives"), Game.IsVisible(TeamsLivesPopup.Name)));

        Game.Press("Lives");
        Game.PressWhenReady("Add life");
        Game.Run(0.5);
        Assert.Equal((4, true), (Lives.UnclaimedCount, Game.IsVisible(TeamsLivesPopup.Name)));
        Assert.Contains("full", Game.Text("Warnings"), StringComparison.OrdinalIgnoreCase);

        // With room for a life again, the way to the bank does not open over the bank.
        LifeSystemData.CurrentLifeCount = 4;
        Game.Press("Lives");
        Game.Run(0.5);
        Assert.False(Game.Screens.IsScreenActive(NoLifesleftPopupScreen.Name));
    }

    [Fact]
    public void The_team_is_asked_once_and_the_button_counts_down()
    {
        Game.Start().JoinTeam();
        Game.Press("Lives");
        Assert.Equal("0", Game.Text("Free lives"));
        Game.PressWhenReady("Ask for lives");
        Game.Settle();
        Assert.Single(Lives.Requests, request => request.Own);
        Assert.Matches(@"^\d:\d\d:\d\d$", Game.Text("Ask for lives/Face/Label"));
        Game.Press("Ask for lives");
        Game.Settle();
        Assert.Single(CallsTo("lives/request"));
    }

    [Fact]
    public void Who_has_no_team_is_not_sent_to_the_page_behind_a_level()
    {
        Game.Start().EnterLevel();
        TeamsLivesPopup.TryOpen(null, "retry", trackOpen: false);
        Game.PressWhenReady("Ask for lives");
        Game.Run(1);
        Assert.Equal((true, true), (UIContainer.Instance!.MenuManager.IsInMainScreen, Game.IsVisible(TeamsLivesPopup.Name)));
        Assert.Contains("Join a team", Game.Text("Warnings"));
    }

    [Fact]
    public void The_bank_closes_when_the_connection_is_gone()
    {
        Game.Start().ReceiveTeamLives();
        Game.Press("Lives");
        Game.RunUntil(() => Game.CanPress("Add life"));
        Game.LoseConnection();
        Game.RunUntil(() => !Game.Screens.IsScreenActive(TeamsLivesPopup.Name));
        Game.Run(1);
        Assert.Equal(5, Lives.UnclaimedCount);
        Assert.False(TeamsLivesPopup.TryOpen(null, "lives_hud", trackOpen: true));
    }
}
