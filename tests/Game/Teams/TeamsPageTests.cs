using Oravine.Backend.Storage;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.Screens;
using Oravine.Game.Teams.Screens.Leaderboard;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamsPageTests : TeamsTest
{
    private string Notice => Game.Text("Warnings");

    [Fact]
    public void A_refused_team_says_why_without_asking_and_a_closed_one_waits_for_its_leader()
    {
        Open("Hive Five");
        Game.Press("Join team");
        Assert.Equal(("This team is full. Try another team.", 0), (Notice, CallsTo("join").Count));
        Open("Pollen Post", "Picnic Club");
        Game.Press("Join team");
        Assert.Equal(("Reach level 50 to join this team.", 0), (Notice, CallsTo("join").Count));

        Open("Berry Patch");
        Game.Press("Join team");
        Game.RunUntil(() => Game.CanPress("Pending request"));
        Assert.Equal("Your request is waiting for the team leader's approval.", Notice);
        var calls = Game.Network.Requests.Count;
        Game.Press("Pending request");
        Game.Run(0.5);
        Assert.Equal((calls, false), (Game.Network.Requests.Count, Game.IsVisible("Team details")));
    }

    [Fact]
    public void A_search_starts_once_the_player_stops_typing_and_can_be_tried_again_after_a_failure()
    {
        Game.Start();
        TeamsScreen.OpenDiscovery("test");
        Game.RunUntil(() => Game.IsVisible("View team"));
        var calls = CallsTo("discover").Count;
        Game.Press("Search teams");
        Game.Type("be");
        Game.Run(2);
        Assert.Equal((0, "Type at least three characters"), (CallsTo("discover").Count - calls, Game.Text("Team list/Empty")));

        Game.Internet.Answer("discover", _ => (500, ""));
        Game.Type("e");
        Game.Run(4);
        var failed = CallsTo("discover").Count - calls;
        Game.Internet.Forget("discover");
        Game.Run(4);
        Assert.Equal((failed, false), (CallsTo("discover").Count - calls, Game.IsVisible("Loading")));
        Assert.Equal("Couldn't load teams. Please try again.", Game.Text("Team list/Empty"));
        Game.Press("Search");
        Game.RunUntil(() => Game.IsVisible("View team"));

        Game.Press("Search teams");
        Game.PressKey(Key.Backspace);
        Assert.Equal((false, "Type at least three characters"), (Game.IsVisible("View team"), Game.Text("Team list/Empty")));
        Game.Type("e");
        Assert.True(Game.IsVisible("View team"));

        calls = Game.Network.Requests.Count;
        Game.Press("Search");
        Game.Press("Clear search");
        Game.Step();
        Assert.Equal((calls, "Busy Bees"), (Game.Network.Requests.Count, Game.Text("Team name")));
    }

    [Fact]
    public void The_name_of_a_team_that_was_asked_can_be_searched_again()
    {
        Game.Start();
        TeamsScreen.OpenDiscovery("test");
        Game.RunUntil(() => Game.IsVisible("View team"));
        Search("View team");
        Game.Press("View team");
        Game.RunUntil(() => Game.IsVisible("Member 1"));
        Game.Press("Join team");
        Game.RunUntil(() => Game.IsVisible("View team"));
        Search("Pending request");

        void Search(string button)
        {
            Game.Press("Search teams");
            Game.Type("Berry Patch");
            Game.RunUntil(() => Game.IsVisible(button) && Game.Text("Team name") == "Berry Patch");
            Game.Run(0.5);
        }
    }

    [Fact]
    public void A_list_that_never_came_says_so_and_can_be_tried_again()
    {
        Game.Internet.Answer("discover", _ => (500, ""));
        Game.Start().OpenTeams();
        Game.RunUntil(() => Game.CanPress("Refresh teams"), limit: 60);
        Assert.Equal("Couldn't load teams. Please try again.", Game.Text("Team list/Empty"));
        Game.Internet.Forget("discover");
        Game.Press("Refresh teams");
        Game.RunUntil(() => Game.IsVisible("View team"));
    }

    [Fact]
    public void Without_a_connection_a_team_says_why_it_shows_no_members()
    {
        Open("Busy Bees");
        Game.LoseConnection();
        Game.RunUntil(() => !Game.IsVisible("Member 1"), limit: 60);
        Assert.Equal("No Internet Connection", Game.Text("Team details/Empty"));
    }

    [Fact]
    public void A_leader_founds_a_team_for_its_price_changes_it_and_leaves()
    {
        Game.Start();
        PlayerData.Coin = 150;
        Game.OpenTeams();
        Game.Press("Create team");
        Game.RunUntil(() => Game.CanPress("Save team"));
        Game.Press("Team form/Name");
        Game.Type("É1-");
        Game.Run(1);
        Game.Press("Save team");
        Assert.Equal((150, "Enter at least 3 characters for the team name."), (PlayerData.Coin, Notice));
        Game.Press("Team form/Name");
        Game.Type(" Toy Tinkers");
        Game.Press("Next badge");
        Game.Press("Higher level");
        Assert.Equal("Reach level 50 to create a team.", Notice);
        Game.Internet.Delay = 1;
        Game.Press("Save team");
        Assert.False(((Button)Game.Find("Save team")!).Interactable);
        Game.Internet.Delay = 0;
        Game.RunUntil(() => Game.IsVisible("Team info"));
        Assert.Equal((50, "1 Toy Tinkers", "apple"), (PlayerData.Coin, Game.Text("My team/Title"), Teams.CurrentTeam!.TeamBadge));

        Game.PressWhenReady("Team info");
        Game.PressWhenReady("Edit team");
        Game.RunUntil(() => Game.CanPress("Save team"));
        Game.Press("Team form/Description");
        Game.Type("All <b>toys</b>");
        Game.Press("Save team");
        Game.RunUntil(() => !Game.IsVisible("Team form"));
        Assert.Equal(("All <b>toys</b>", "Team updated!"), (Game.Text("Team details/Description"), Notice));

        Game.Press("Leave team");
        Game.RunUntil(() => Game.CanPress("Confirm"));
        Game.Press("Confirm");
        Game.RunUntil(() => Game.IsVisible("View team"));
        Assert.Equal((false, "You left the team."), (Teams.IsInTeam, Notice));
    }

    [Fact]
    public void A_new_team_without_an_answer_says_so_and_can_be_paid_with_what_was_set_aside()
    {
        Game.Start();
        PlayerData.Coin = 130;
        Game.OpenTeams();
        Game.Press("Create team");
        Game.RunUntil(() => Game.CanPress("Save team"));
        Game.Press("Team form/Name");
        Game.Type("Toy Tinkers");
        Game.Run(1);
        Game.Internet.Answer("teams/create", "", 504);
        Game.Press("Save team");
        Game.RunUntil(() => Notice != "");
        Assert.Equal((30, "We couldn't complete that. Please try again."), (PlayerData.Coin, Notice));

        Game.Internet.Forget("teams/create");
        Game.RunUntil(() => Teams.IsConnected);
        Game.Press("Save team");
        Game.RunUntil(() => Game.IsVisible("Team info"));
        Assert.Equal((30, "Toy Tinkers"), (PlayerData.Coin, Teams.CurrentTeam!.TeamName));
    }

    [Fact]
    public void A_member_changes_teams_at_once_or_leaves_to_wait_for_a_closed_one()
    {
        Game.Start().JoinTeam();
        Assert.Equal("This will be your new team", Change("Wishing Well"));
        Game.RunUntil(() => Game.IsVisible("My team"));
        Assert.Equal(("Wishing Well", "Wishing Well"), (Teams.CurrentTeam?.TeamName, Game.Text("My team/Title")));

        Assert.Equal("You'll leave now. Joining requires approval.", Change("Berry Patch"));
        Game.RunUntil(() => !Teams.IsInTeam);
        Game.Settle();
        Assert.Equal(("Berry Patch", "Request sent"), (Game.Text("Team details/Title"), Game.Text("Join team")));
        Assert.Equal("Your request is waiting for the team leader's approval.", Notice);

        string Change(string team)
        {
            Open(team);
            Game.Press("Join team");
            Game.RunUntil(() => Game.CanPress("Confirm"));
            var hint = Game.Text("Switch teams/Hint");
            Game.Press("Confirm");
            return hint;
        }
    }

    [Fact]
    public void Nobody_gives_up_a_team_for_one_that_was_closed_meanwhile_without_being_asked_again()
    {
        Game.Start().JoinTeam();
        var id = Game.FindTeam("Berry Patch");
        const string seen = "teamName: 'Berry Patch', teamType: 'Open', maxMembers: 50, members: [{userId: 'x', role: 'Leader'}]";
        Game.Internet.Answer(id, request => (200, $"{{requestId: '{request.Headers["x-teams-request-id"]}', statusCode: 200, payload: {{teamId: '{id}', {seen}}}}}"));
        Open("Berry Patch");
        Game.Internet.Forget(id);
        Game.Press("Join team");
        Game.RunUntil(() => Game.CanPress("Confirm"));
        Assert.Equal("This will be your new team", Game.Text("Switch teams/Hint"));
        Game.Press("Confirm");
        Game.RunUntil(() => Game.CanPress("Confirm") && Game.Text("Switch teams/Hint") == "You'll leave now. Joining requires approval.");
        Assert.Equal(("Busy Bees", 0), (Teams.CurrentTeam?.TeamName, CallsTo("switch").Count));
    }

    [Fact]
    public void A_team_that_was_opened_meanwhile_takes_who_asks_at_once()
    {
        Open("Berry Patch");
        Meanwhile(database => database.Execute($"UPDATE teams SET is_closed = 0 WHERE name = {"Berry Patch"}"));
        Game.Press("Join team");
        Game.RunUntil(() => Game.IsVisible("My team"));
        Game.Settle();
        Assert.Equal(("Berry Patch", ""), (Game.Text("My team/Title"), Notice));
    }

    [Fact]
    public void A_minimum_level_that_was_raised_meanwhile_is_not_called_by_its_former_number()
    {
        Open("Busy Bees");
        Meanwhile(database => database.Execute($"UPDATE teams SET minimum_level = 100 WHERE name = {"Busy Bees"}"));
        Game.Press("Join team");
        Game.RunUntil(() => Notice != "");
        Assert.Equal("Reach this team's minimum level before joining.", Notice);
    }

    [Fact]
    public void A_request_that_has_run_out_meanwhile_leaves_the_leaders_list()
    {
        Game.Start().FoundTeam("Toy Tinkers", TeamType.Closed);
        Game.SwitchTo("second");
        Game.Succeed(Teams.RequestJoinTeamAsync(Game.FindTeam("Toy Tinkers")));
        Game.SwitchTo("first");
        Game.OpenTeams();
        Game.RunUntil(() => Game.CanPress("Accept"));
        Meanwhile(database => database.Execute($"DELETE FROM team_join_requests"));
        Game.Press("Accept");
        Game.RunUntil(() => Notice != "");
        Game.Settle();
        Assert.Equal(("This request is no longer available.", false), (Notice, Game.IsVisible("Accept")));
    }

    [Fact]
    public void Who_helps_a_moment_too_late_reads_that_the_request_is_gone()
    {
        Game.Start().JoinTeam();
        Game.Skip(TimeSpan.FromMinutes(2));
        Game.OpenTeamChat();
        Meanwhile(database => database.Execute($"UPDATE team_lives_requests SET given = capacity"));
        Game.PressInChat("Help");
        Game.RunUntil(() => Notice != "");
        Assert.Equal("This lives request is no longer available.", Notice);
    }

    [Fact]
    public void A_leader_removes_a_member_after_a_question()
    {
        Game.Start().FoundTeam();
        Game.Skip(TimeSpan.FromHours(8));
        Game.OpenTeams();
        Game.Press("Team info");
        Game.Run(0.5);
        var members = Teams.CurrentTeam!.Members.Count;
        Game.Press("Member 1");
        Game.Run(0.5);
        Game.Press("Remove");
        Game.RunUntil(() => Game.CanPress("Confirm"));
        Game.Press("Confirm");
        Game.RunUntil(() => Notice == "The member was removed.");
        Assert.Equal(members - 1, Teams.CurrentTeam!.Members.Count);
    }

    [Fact]
    public void Whoever_is_removed_in_mid_chat_finds_the_list_and_a_word_about_it()
    {
        var team = Game.Start().JoinTeam();
        Game.OpenTeams();
        Assert.True(Game.IsVisible("My team"));
        Game.Backend.Server.Office.Push(UserId, "teams", $$"""{"action":"kickMember","payload":{"status":"success","teamId":"{{team.TeamId}}"} }""");
        Game.RunUntil(() => Game.IsVisible("Team list"));
        Assert.Equal("Your team membership changed.", Notice);
    }

    [Fact]
    public void A_team_that_can_not_be_loaded_does_not_wait_for_ever()
    {
        Game.Start();
        var team = Game.FindTeam("Busy Bees");
        Game.Internet.Answer(team, _ => (504, ""));
        TeamsScreen.OpenFromLeaderboard(team, join: false, "test");
        Game.Run(40);
        Assert.False(Game.IsVisible("Loading"));
    }

    [Fact]
    public void A_team_that_was_chosen_without_a_connection_opens_once_there_is_one()
    {
        Game.Start();
        var team = Game.FindTeam("Busy Bees");
        Game.Internet.Answer("leave", _ => (504, ""));
        Assert.NotEqual(TeamError.None, ErrorOf(Teams.LeaveTeamAsync(team)));
        Assert.False(Teams.IsConnected);

        TeamsScreen.OpenFromLeaderboard(team, join: true, "test");
        Game.RunUntil(() => Teams.CurrentTeam?.TeamId == team, limit: 60);
    }

    [Fact]
    public void Each_part_of_the_page_is_reported_once_when_the_player_comes_to_it()
    {
        Game.Start();
        var reports = new List<TeamsAnalyticsEvent>();
        using var subscriptions = new Subscriptions().On(SignalBus.Get<TeamsAnalyticsSignal>(), reports.Add);
        TeamsScreen.OpenDiscovery("album_card_ask");
        Game.RunUntil(() => Game.IsVisible("View team"));
        Game.Press("Search teams");
        Game.Run(1);
        Game.Press("Clear search");
        Game.Run(1);
        Game.Press("View team");
        Game.RunUntil(() => Game.IsVisible("Member 1"));
        Game.PressWhenReady("Join team");
        Game.RunUntil(() => Game.IsVisible("My team"));
        Game.Settle();

        var pages = reports.FindAll(report => report.Name == "teams_screen_impression");
        Assert.Equal(["discover", "search", "discover", "members", "my_team"], pages.Select(page => page.Properties["page"]));
        Assert.Equal(("unlocked", "album_ask", null), (pages[0].Properties["access_state"], pages[0].Properties["source"], pages[0].Properties["card_request_status"]));
        Assert.Equal(("member", Teams.CurrentTeam!.TeamId, "disabled"), (pages[4].Properties["access_state"], pages[4].Properties["team_id"], pages[4].Properties["card_request_status"]));
        Assert.Equal(false, Assert.Single(reports, report => report.Name == "teams_team_info_impression").Properties["is_own_team"]);
    }

    [Fact]
    public void A_leaderboard_shows_a_team_in_place_and_leaves_joining_to_the_page()
    {
        Game.Start();
        var team = Game.FindTeam("Busy Bees");
        var leaderboard = new TeamsLeaderboardInfoPresentationService(Game.Get<ITeamsTutorialService>(), Teams, Game.Get<IPopupService>(), tooltip: null);
        leaderboard.Open(new(team, "Busy Bees", "bee", 1, 31, 50, null, long.MaxValue), anchor: null);
        Game.RunUntil(() => Game.CanPress("Join team") && Game.IsVisible("Member 1"));
        Assert.False(Teams.IsInTeam);

        Game.Press("Join team");
        Game.RunUntil(() => Teams.IsInTeam && !Game.IsVisible("Team overlay"));
        Assert.Equal(team, Teams.CurrentTeam!.TeamId);
    }

    [Fact]
    public void A_members_profile_opens_and_leads_back_to_the_team()
    {
        Open("Busy Bees");
        Game.Press("Member 1");
        Game.Run(0.5);
        Game.Press("View profile");
        Game.Run(1);
        Assert.True(Game.Get<IProfileDisplayService>().IsOpen);
        Game.Get<ITeamsScreen>().OpenDiscovery("profile");
        Game.RunUntil(() => Game.IsVisible("View team"));
    }

    [Fact]
    public void A_team_that_vanished_leaves_the_list_in_its_overlay()
    {
        var gone = Game.Start().FoundTeam().TeamId;
        Game.Succeed(Teams.LeaveTeamAsync(gone));
        var leaderboard = new TeamsLeaderboardInfoPresentationService(Game.Get<ITeamsTutorialService>(), Teams, Game.Get<IPopupService>(), tooltip: null);
        leaderboard.Open(new(gone, "Gone", null, 2, 1, 50, null, 5), anchor: null);
        Game.RunUntil(() => Game.CanPress("Team overlay/Play area/Close"));
        Game.Settle();
        Assert.Equal("This team is no longer available. Try another team.", Notice);
        Game.Press("Team overlay/Play area/Close");
        Game.RunUntil(() => !Game.IsVisible("Team overlay"));
    }

    [Fact]
    public void Texts_fall_back_to_english_and_every_notice_has_its_row()
    {
        Assert.Empty(SettingsFile.Load<TeamsFloatingTextConfig>("teams-messages").ValidateEntries());
        Assert.Equal(60, new TeamsFloatingTextConfig { Entries = [] }.ValidateEntries().Count());
        Assert.Equal(("Level 7 • 3 helps", "Level 7 • 1 help"), (TeamsText.MemberProgress(new() { Level = 7 }, 3), TeamsText.MemberProgress(new() { Level = 7 }, 1)));
        Assert.Equal(("teams_try_again_button", "", "try again"), (TeamsText.Key("Try again"), TeamsText.Key("try again"), TeamsText.Get("try again")));
        var messages = new TeamsFloatingMessages();
        Assert.Equal(TeamsFloatingTextId.CreateNameInappropriate, messages.Error(TeamError.ProfanityDetected, "Team name is inappropriate").Id);
        Assert.Equal(TeamsFloatingTextId.GenericFailure, messages.Error(TeamError.TeamNotFound, null).Id);
        Assert.Equal(TeamsFloatingTextId.LivesCooldown, messages.LivesError(TeamError.Unknown, "Please wait before requesting lives again.").Id);
    }

    /// <summary>The backend has changed something, and the game hasn't heard of it yet.</summary>
    private void Meanwhile(Func<Database, int> change) => Game.Backend.Server.Office.With(change);

    private void Open(params string[] names)
    {
        if (!Game.IsRunning)
            Game.Start();
        foreach (var name in names)
        {
            TeamsScreen.OpenFromLeaderboard(Game.FindTeam(name), join: false, "test");
            Game.RunUntil(() => Game.IsVisible("Member 1") && Game.Text("Team details/Title") == name);
            Game.Run(0.6);
        }
    }
}
