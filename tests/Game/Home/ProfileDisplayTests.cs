using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Home.Profile;
using Oravine.Game.Teams.Screens;
using Oravine.Game.Teams.Service;
using Oravine.Game.Tests.Teams;

namespace Oravine.Game.Tests.Home;

public sealed class ProfileDisplayTests
{
    [Theory]
    [InlineData(true, false, null, "Unlocks at level 24", "")]
    [InlineData(true, true, null, "Join a team", "continue discovery")]
    [InlineData(true, false, "own", "Bees", "continue team:,False")]
    [InlineData(false, true, null, "Join their team", "continue team:ants,True")]
    [InlineData(false, true, "own", "Ants", "continue team:ants,False")]
    public void The_team_line_leads_where_the_viewer_can_go(bool isOwn, bool isUnlocked, string? savedTeam, string text, string steps)
    {
        var teams = new Teams(isUnlocked);
        using var game = new TestGame { Level = 12, Bind = bind => bind.Instance(teams).AsInterfaces() };

        // Until the backend has answered, the team of the last run is shown.
        game.Internet.Answer("get-my-team", "", 503);
        game.Start().Get<TeamsDataModel>().SetTeamData(savedTeam, "Bees", null);
        game.Get<IProfileDisplayService>().OpenProfilePopup(
            isOwn ? game.Get<IUserInfo>().UserIdHash!.ToUpperInvariant() : "x", new("Tess", Team: new("ants", "Ants")), () => teams.Steps.Add("continue"));
        game.Run(1);
        Assert.Equal((text, isOwn), (game.Text("Team"), game.IsVisible("EDIT_PROFILE")));
        if (game.CanPress("Team"))
            game.Press("Team");
        Assert.Equal(steps, string.Join(' ', teams.Steps));
    }

    [Fact]
    public void A_row_of_the_leagues_table_keeps_its_trophies_when_the_statistics_come()
    {
        using var game = new TestGame { Level = 12 }.Start();
        SignalBus.Get<TournamentLeaderboardEntryClickedSignal>().Invoke(new("x", "Tess", isPlayer: false, 1234, iconId: 1, frameIndex: 0, IsEgt: true));
        game.Run(1);
        Assert.Equal(("Tess", "1,234", true), (game.Text("PlayerName"), game.Text("Trophies"), game.IsVisible("helpsMade")));
    }

    private sealed record Teams(bool IsOpen) : TeamsClosed, ITeamsScreen
    {
        public List<string> Steps { get; } = [];

        public override bool IsUnlocked => IsOpen;

        public void OpenDiscovery(string source) => Steps.Add("discovery");

        public void OpenFromLeaderboard(string? teamId, bool join, string source) => Steps.Add($"team:{teamId},{join}");
    }
}
