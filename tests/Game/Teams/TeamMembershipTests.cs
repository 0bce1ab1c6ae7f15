using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Creation;
using Oravine.Game.Teams.Service.Friends;
using Oravine.Game.Teams.Service.Leaderboard;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamMembershipTests : TeamsTest
{
    [Fact]
    public void Forty_teams_are_recommended_under_twelve_drawn_badges_and_those_that_refuse_say_why()
    {
        Game.Start();
        var preloaded = CallsTo("discover").Count;
        var (first, shared) = (Teams.GetRecommendedTeamsAsync(200), Teams.GetRecommendedTeamsAsync(50));
        var teams = Game.Succeed(first);

        Assert.Equal((40, 4), (teams.Count, CallsTo("discover").Count - preloaded));
        Assert.Same(teams, Game.Succeed(shared));
        Assert.Equal(Teams.Badges.Ids.Order(), teams.Select(team => team.TeamBadge).Distinct().Order());
        Assert.All(Teams.Badges.Ids, id => Assert.NotNull(Teams.Badges.GetSprite(id)));
        Assert.Equal(
            [TeamError.TeamFull, TeamError.TeamClosed, TeamError.InsufficientLevel],
            ((string[])["Hive Five", "Berry Patch", "Picnic Club"]).Select(name => ErrorOf(Teams.JoinTeamAsync(Game.FindTeam(name)))).ToList());

        Game.JoinTeam();
        Assert.Equal((true, false, null), (Teams.IsInTeam, Teams.IsLeader, Teams.RecommendedTeams));
    }

    [Fact]
    public void Made_up_leaders_answer_in_their_own_time_and_a_refused_switch_costs_no_team()
    {
        Game.Start().JoinTeam();
        var denied = new List<string>();
        SignalBus.Get<TeamJoinRequestDeniedSignal>().Subscribe(denied.Add);
        Assert.Equal(
            (TeamError.TeamFull, "Busy Bees"), (ErrorOf(Teams.SwitchTeamAsync(Game.FindTeam("Hive Five"))), Game.Succeed(Teams.GetMyTeamAsync()).TeamName));

        var garden = Game.FindTeam("Secret Garden");
        Game.Succeed(Teams.SwitchTeamAsync(garden));
        Assert.Equal((false, true), (Teams.IsInTeam, Game.Succeed(Teams.GetTeamInfoAsync(garden)).JoinRequestPending));

        Game.Skip(TimeSpan.FromMinutes(2));
        Assert.Equal([garden], denied);
        Assert.Equal(TeamError.UserBlocked, ErrorOf(Teams.RequestJoinTeamAsync(garden)));

        Game.Succeed(Teams.RequestJoinTeamAsync(Game.FindTeam("Berry Patch")));
        Game.Skip(TimeSpan.FromMinutes(2));
        Assert.Equal("Berry Patch", Teams.CurrentTeam!.TeamName);
    }

    [Fact]
    public void A_leader_edits_approves_denies_and_removes_made_up_applicants()
    {
        var id = Game.Start().FoundTeam().TeamId;
        Game.Succeed(Teams.EditTeamInfoAsync(id, "Hello", TeamType.Closed, 25, teamBadge: "frog"));
        Game.Skip(TimeSpan.FromHours(1));
        var applicants = Teams.CurrentTeam!.PendingRequests.ToList();
        Assert.Equal(("Hello", "frog", 3), (Teams.CurrentTeam.TeamDescription, Teams.CurrentTeam.TeamBadge, applicants.Count));

        Game.Succeed(Teams.ApproveJoinRequestAsync(id, applicants[0].RequestId!));
        Game.Succeed(Teams.DenyJoinRequestAsync(id, applicants[1].RequestId!));
        Assert.Equal((2, applicants[2].RequestId), (Teams.CurrentTeam.MembersCount, Teams.CurrentTeam.PendingRequests.Single().RequestId));

        Game.Succeed(Teams.KickMemberAsync(id, applicants[0].UserId!));
        Assert.Equal((1, true), (Teams.CurrentTeam.MembersCount, Teams.IsLeader));

        Game.Succeed(Teams.LeaveTeamAsync(id));
        Assert.Equal((false, TeamError.TeamNotFound), (Teams.IsInTeam, ErrorOf(Teams.GetTeamInfoAsync(id))));
    }

    [Fact]
    public void An_answer_for_another_request_stops_all_changes_until_the_socket_has_reopened()
    {
        var id = Game.Start().FindTeam("Busy Bees");
        Game.Internet.Answer("teams/join", "{requestId: 'other', statusCode: 200, payload: {}}");

        Assert.Equal([TeamError.InvalidResponse, TeamError.Offline], (TeamError[])[ErrorOf(Teams.JoinTeamAsync(id)), ErrorOf(Teams.JoinTeamAsync(id))]);
        Assert.Equal((1, TeamError.None), (CallsTo("join").Count, ErrorOf(Teams.GetTeamInfoAsync(id))));

        Game.Internet.Forget("teams/join");
        Reconnect();
        Game.JoinTeam();
        Game.SendReports();
        Assert.Equal(
            [(0, "InvalidResponse"), (0, "Offline"), (1, null)],
            Game.Events("teams_action_result").Select(sent => ((int)sent["result"]!, (string?)sent["error_code"])));
    }

    [Fact]
    public void A_caller_who_cancels_stops_waiting_and_the_answer_counts_all_the_same()
    {
        var id = Game.Start().FindTeam("Busy Bees");
        using var patience = new CancellationTokenSource();
        var (join, leave) = (Teams.JoinTeamAsync(id, patience.Token), Teams.LeaveTeamAsync(id, patience.Token));
        patience.Cancel();
        Game.Settle();

        Assert.Equal((true, true, true, 0), (join.IsCanceled, leave.IsCanceled, Teams.IsInTeam, CallsTo("leave").Count));
    }

    [Fact]
    public void A_change_without_an_answer_times_out_and_recommendations_end_with_the_connection()
    {
        var id = Game.Start().FindTeam("Busy Bees");
        Game.Internet.Delay = 100;
        Game.Internet.Answer("teams/", "");
        Assert.Equal((TeamError.Timeout, false), (ErrorOf(Teams.JoinTeamAsync(id)), Teams.IsConnected));

        Reconnect();
        var recommendations = Teams.GetRecommendedTeamsAsync(10);
        Game.Minimise();
        Assert.Equal(TeamError.Offline, ErrorOf(recommendations));
    }

    [Fact]
    public void A_repeated_cursor_spoils_the_list_only_while_rows_are_missing()
    {
        Game.Start();
        var preloaded = CallsTo("discover").Count;
        Answer("discover", asked =>
        {
            int[] rows = asked["cursor"] == null ? [1, 2] : [2, 3, 4];
            var teams = string.Join(',', rows.Select(row => $"{{teamId: 'T{row}', teamType: 'Open'}}"));
            return $"statusCode: 200, payload: {{nextCursor: 'c1', teams: [{teams}]}}";
        });

        Assert.Equal(["T1", "T2", "T3"], Game.Succeed(Teams.GetRecommendedTeamsAsync(3)).Select(team => team.TeamId));
        Assert.Equal(2, CallsTo("discover").Count - preloaded);
        Game.ExpectError("Discovery cursor repeated.");
        Assert.Equal(TeamError.InvalidResponse, ErrorOf(Teams.GetRecommendedTeamsAsync(10)));
    }

    [Fact]
    public void Only_the_notice_of_the_own_team_takes_the_player_out_of_it()
    {
        var id = Game.Start().JoinTeam().TeamId;
        foreach (var (teamId, staysIn) in ((string, bool)[])[("former", true), (id, false)])
        {
            Game.Backend.Server.Office.Push(UserId, "teams", $$"""{"action":"kickMember","payload":{"status":"success","teamId":"{{teamId}}"} }""");
            Game.Settle();
            Assert.Equal(staysIn, Teams.IsInTeam);
        }
    }

    [Fact]
    public void The_last_team_is_known_at_the_next_start_before_the_backend_has_answered()
    {
        var id = Game.Start().JoinTeam().TeamId;
        Game.Internet.Answer("get-my-team", "", 503);
        Game.Restart();

        Assert.Equal((false, id), (Teams.HasLoadedMembership, Game.Get<TeamsDataModel>().GetTeamId()));
    }

    [Theory]
    [InlineData(true, 150)]
    [InlineData(false, 250)]
    public void The_price_stays_held_back_until_it_is_known_whether_the_team_was_created(bool hasArrived, int coinsInTheEnd)
    {
        Game.Prepare = () => PlayerData.Coin = 250;
        Game.Start();
        Assert.Equal((TeamError.InvalidName, 250), (ErrorOf(Create("X")), PlayerData.Coin));

        if (hasArrived)
            LoseAnswer("teams/create");
        else
            Game.Internet.Answer("teams/create", "", 504);
        Assert.Equal((TeamError.Timeout, 150), (ErrorOf(Create("Bees")), PlayerData.Coin));

        Game.Settle();
        Game.Kill();
        Game.Start().Get<ITeamsCreationService>().ReconcileMembership(Teams.CurrentTeam);
        Assert.Equal((hasArrived, coinsInTheEnd, null), (Teams.IsLeader, PlayerData.Coin, PlayerData.GetPendingTeamCreation(UserId)));
    }

    [Fact]
    public void A_second_try_after_a_failed_creation_pays_once()
    {
        Game.Prepare = () => PlayerData.Coin = 100;
        Game.Start().Internet.Answer("teams/create", "", 500);
        Assert.Equal(TeamError.InternalServerError, ErrorOf(Create("Bees")));

        Game.Internet.Forget("teams/create");
        Reconnect();
        var (first, second) = (Create("Bees"), Create("Bees"));
        Assert.Equal((TeamError.None, TeamError.CreationPending, 0), (ErrorOf(first), ErrorOf(second), PlayerData.Coin));
    }

    [Fact]
    public void A_team_mate_becomes_a_friend_at_once_and_a_stranger_does_not()
    {
        var mate = Game.Start().JoinTeam().Members.First(member => !Teams.IsCurrentUser(member.UserId)).UserId;
        var (friends, refreshes) = (Game.Get<ITeamsFriendsService>(), 0);
        SignalBus.Get<RequestFriendsRefreshSignal>().Subscribe(() => refreshes++);

        Assert.Equal(TeamError.UserNotInTeam, ErrorOf(friends.AddAsync(new string('a', 64))));
        Game.Succeed(friends.AddAsync(mate));
        Game.Succeed(friends.AddAsync(mate));
        Assert.Equal((true, 1, 2), (friends.IsFriend(mate), refreshes, CallsTo("teams/friends").Count));
    }

    [Fact]
    public void The_leaderboards_teams_score_as_time_passes()
    {
        var leaderboard = Game.Start().Get<ITeamsLeaderboardService>();
        var before = Game.Succeed(leaderboard.GetGlobalAsync());
        Assert.True(leaderboard.TryGetCached(isCountry: true, out var country));
        Assert.InRange(country.Count, 1, 39);
        Assert.Equal(Enumerable.Range(1, 40), before.OrderByDescending(row => row.Score).Select(row => row.Rank));

        Game.Skip(TimeSpan.FromDays(1));
        Assert.All(Game.Succeed(leaderboard.GetGlobalAsync()), row => Assert.True(row.Score > before.Single(old => old.TeamId == row.TeamId).Score));
    }

    [Fact]
    public void A_setting_comes_from_the_record_then_from_the_defaults_and_stays_in_bounds()
    {
        (Game.Defaults["teams_chat_max_characters"], Game.Defaults["teams_name_max_chars"]) = ("120", "30");
        var configuration = Game.Start().Get<TeamsConfiguration>();
        configuration.Initialize(
            new() { NameMaxCharacters = 1, AvailableTeamTypes = "Closed, Open ,Closed,secret", BadgeItems = "b, z", RandomBadgeItems = "z" });

        Assert.Equal(
            (120, 3, 9),
            (configuration.ChatMaxCharacters, configuration.NameMaxCharacters, configuration.GetWinScreenUnlockProgress(true, false, false, false, 0, 3)));
        Assert.Equal([TeamType.Closed, TeamType.Open], configuration.AvailableTeamTypes);
        Assert.Equal(
            [false, true, true, true],
            (bool[])[.. configuration.AvailableBadges(["a", "b"], random: false), .. configuration.AvailableBadges(["a", "b"], random: true)]);
    }

    private Task<TeamOperationResult<TeamData>> Create(string name) => Game.Get<ITeamsCreationService>().CreateAsync(name, "bee", null, TeamType.Open, 0);
}
