using Newtonsoft.Json.Linq;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamChatTests : TeamsTest
{
    private ITeamsChatService Chat => Game.Get<ITeamsChatService>();

    private IEnumerable<string> Said => Chat.Messages.Where(message => !message.IsSystem).Select(message => message.Text);

    [Fact]
    public void Two_players_meet_chat_and_part()
    {
        var id = Game.Start().FoundTeam("Bee Keepers", TeamType.Closed).TeamId;
        Game.Succeed(Chat.SendAsync("Anybody here?"));
        Game.SwitchTo("second");
        Game.Succeed(Teams.RequestJoinTeamAsync(Game.FindTeam(" KEEPERS ")));
        Assert.Equal(TeamError.Offline, ErrorOf(Chat.SendAsync("Let me in")));

        Game.SwitchTo("first");
        Assert.Equal((1, 1), (Chat.UnreadCount, Chat.UnreadJoinRequestCount));
        Chat.MarkRead();
        Game.Restart();
        Assert.Equal(0, Chat.UnreadCount);
        var request = Teams.CurrentTeam!.PendingRequests.Single();
        Game.Succeed(Teams.ApproveJoinRequestAsync(id, request.RequestId!));

        Game.SwitchTo("second");
        Game.Succeed(Chat.SendAsync("Me! 😀"));
        Assert.Equal(["Anybody here?", "Me! 😀"], Said);
        Assert.Equal(1, Chat.UnreadCount);
        Chat.MarkRead();
        Assert.Equal(0, Chat.UnreadCount);

        Game.SwitchTo("first");
        Assert.Equal(["created", null, "joined", null], Chat.Messages.Select(message => message.EventType));
        Game.Succeed(Teams.KickMemberAsync(id, request.UserId!));
        Game.SwitchTo("second");
        Assert.Equal((false, 0), (Teams.IsInTeam, Chat.Messages.Count));
    }

    [Fact]
    public void A_message_whose_answer_was_lost_is_stored_once_when_it_is_sent_again()
    {
        Game.Start().FoundTeam();
        LoseAnswer("/add");
        var first = Chat.SendAsync("Hello");
        Assert.Equal((true, TeamError.TooManyRequests), (Chat.Messages[^1].IsPending, ErrorOf(Chat.SendAsync("Other"))));
        Assert.Equal(TeamError.Timeout, ErrorOf(first));

        Game.Succeed(Chat.SendAsync("Hello"));
        Assert.Equal(["Hello"], Said);
        Game.Succeed(Chat.SendAsync("Hello"));
        Assert.Equal(["Hello", "Hello"], Said);
    }

    [Fact]
    public void A_message_that_never_left_is_not_shown_as_sent()
    {
        Game.Start().FoundTeam();
        var sending = Chat.SendAsync("Hello");
        Game.Network.IsConnected = false;

        Assert.Equal(TeamError.Offline, ErrorOf(sending));
        Assert.Empty(Said);
    }

    [Fact]
    public void A_send_that_is_answered_after_the_player_has_left_touches_no_other_chat()
    {
        var id = Game.Start().FoundTeam().TeamId;
        Game.Internet.Delay = 10;
        Game.Internet.Answer("/add", "{}");
        var sending = Chat.SendAsync("Goodbye");
        Game.Succeed(Teams.LeaveTeamAsync(id));
        Game.FoundTeam("Second Try");

        Assert.False(sending.IsCompleted);
        Assert.Equal(TeamError.Offline, ErrorOf(sending));
        Assert.Empty(Said);
    }

    [Fact]
    public void A_text_is_checked_before_it_leaves()
    {
        Game.Start().FoundTeam();
        var rude = (string)JObject.Parse(File.ReadAllText(ContentFolder.File("backend/static/client-files/profanity.json")))["Keywords"]![0]!;
        string[] texts =
            ["  ", string.Concat(Enumerable.Repeat("😀", 501)), "a\ud83d", $"Oh {rude.ToUpperInvariant()}", string.Concat(Enumerable.Repeat("😀", 500))];

        Assert.Equal(
            [TeamError.InvalidInput, TeamError.InvalidInput, TeamError.InvalidInput, TeamError.ProfanityDetected, TeamError.None],
            texts.Select(text => ErrorOf(Chat.SendAsync(text))).ToList());
        Assert.Single(CallsTo("add"));
        Assert.Equal(TeamError.ProfanityDetected, ErrorOf(Teams.EditTeamInfoAsync(Teams.CurrentTeam!.TeamId, rude, null, null)));
    }

    [Fact]
    public void A_mates_greeting_is_pushed_and_stays_hidden_only_after_a_report_that_arrived()
    {
        Game.Start().JoinTeam();
        Game.Skip(TimeSpan.FromSeconds(35));
        var greeting = Chat.Messages.Single(message => !message.IsSystem);
        Game.Internet.Answer("/report", "", 500);
        var failing = Chat.ReportAsync(greeting.Id);
        Assert.Empty(Said);
        Assert.Equal((TeamError.InternalServerError, greeting.Text), (ErrorOf(failing), Said.Single()));

        Game.Internet.Forget("/report");
        Game.Succeed(Chat.ReportAsync(greeting.Id));
        Game.Restart();
        Assert.DoesNotContain(Chat.Messages, message => message.Id == greeting.Id);
    }

    [Fact]
    public void A_refresh_that_fails_is_tried_three_more_times()
    {
        var id = Game.Start().FoundTeam().TeamId;
        var before = CallsTo("history").Count;
        Game.Internet.Answer("/history", "", 504);
        Game.Backend.Server.Office.Push(UserId, "chat", $$"""{"stats":{"channelId":"{{id}}"} }""");
        Game.Run(20);

        Assert.Equal(4, CallsTo("history").Count - before);
    }

    [Fact]
    public void A_long_history_comes_in_pages()
    {
        Game.Backend.Configure("""{"teamconfig":{"teams_user_max_messages_per_minute":999}}""");
        Game.Backend.Edit("client-config", config => config["teams_chat_initial_history_count"] = 1000);
        var id = Game.Start().FoundTeam().TeamId;
        var transport = Game.Get<ITeamsChatTransport>();
        Game.Finish(Task.WhenAll(Enumerable.Range(0, 210).Select(number =>
            transport.SendAsync(
                "add", JObject.FromObject(new { channelId = id, messageId = $"{number}", content = new { text = "Hi" } }), CancellationToken.None))));
        Game.Restart();

        Assert.Equal(210, Said.Count());
        Assert.EndsWith("startOffset=201&endOffset=211", CallsTo("history")[^1].Address.Query);
    }
}
