using Newtonsoft.Json.Linq;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamChatHistoryTests
{
    private const long Now = 1_800_000_000_000;

    private readonly TeamsChatHistory _history = new();

    private string Shown => string.Join(' ', _history.Messages.Select(message => message.Id));

    [Theory]
    [InlineData("{complete: false, nextStart: 2, highWatermark: 5}")]
    [InlineData("{highWatermark: 3}")]
    [InlineData("{sessionFloor: 2}")]
    [InlineData("{sessionFloor: 0, rangeStart: 0}")]
    [InlineData("{sessionFloor: 2, rangeStart: 2}")]
    [InlineData("{rangeEnd: '2'}")]
    [InlineData("{serverTime: 0}")]
    public void A_page_whose_window_is_unsound_changes_nothing(string change)
    {
        var page = Page(1, end: 2, Message("a", 1), Message("b", 2));
        ((JObject)page["sync"]!).Merge(JObject.Parse(change));

        Assert.Equal((false, "", null), (Apply(page), Shown, _history.SessionFloor));
    }

    [Fact]
    public void A_message_that_its_window_lacks_is_gone_and_an_older_page_does_not_bring_it_back()
    {
        Apply(Page(2, end: 2, Message("a", 1), Message("b", 2)));
        Apply(Page(3, end: 2, Message("a", 1)));
        Apply(Page(2, end: 2, Message("a", 1), Message("b", 2)));
        Assert.Equal("a", Shown);

        Apply(Page(4, end: 2, Message("a", 1), Message("b", 2, version: 4)));
        Assert.Equal("a b", Shown);
    }

    [Fact]
    public void The_backends_copy_replaces_a_pending_message()
    {
        _history.AddPending(new() { Id = "a", Text = "Hi", IsPending = true });
        Apply(Page(1, end: 1, Message("a", 1, version: 0)));

        Assert.Equal((false, 1, false), (_history.Messages.Single().IsPending, _history.Messages[0].Offset, _history.RemovePending("a")));
    }

    [Fact]
    public void Messages_go_with_the_retention_floor_and_after_ninety_days()
    {
        Apply(Page(1, end: 3, Message("a", 1), Message("b", 2), Message("c", 3)));
        var plain = JObject.Parse("{stats: {channelId: 't'}, minimumRetainedOffset: 2, messages: [7, {id: 'x', offset: 'far'}]}");
        ((JArray)plain["messages"]!).Add(JObject.Parse("{id: 'b', offset: 2, version: 2, deleted: true}"));
        plain["sync"] = new JObject { ["serverTime"] = Now, ["retentionFloor"] = 2 };

        Assert.Equal((true, "c"), (_history.Apply(plain, "t", snapshot: false, 0), Shown));
        Assert.Equal(
            (false, true, ""), (_history.PruneExpired(_history.NextExpiry - 1), _history.PruneExpired(Now + TeamChatMessage.RetentionMilliseconds), Shown));
    }

    [Fact]
    public void The_stream_shows_each_what_is_theirs_and_keeps_the_readers_place()
    {
        TeamChatMessage[] messages =
            [new() { Id = "a", CreatedAt = 1 }, new() { Id = "b", CreatedAt = 3, LeaderOnly = true }, new() { Id = "c", CreatedAt = 5 }];
        TeamLivesRequest[] lives = [new() { Id = "open", CreatedAt = 4, ExpiresAt = 99 }, new() { Id = "full", ExpiresAt = 99, Count = 5 }];
        var leader = TeamsChatStream.Build(messages, lives, [new() { RequestId = "j", CreatedAt = 2 }], leader: true, now: 10);
        var member = TeamsChatStream.Build(messages, lives, [new() { RequestId = "j", CreatedAt = 2 }], leader: false, now: 10);

        Assert.Equal(["message:a", "join:j", "message:b", "lives:open", "message:c"], leader.Select(item => item.Key));
        Assert.Equal(["message:a", "lives:open", "message:c"], member.Select(item => item.Key));
        Assert.Equal(50, TeamsChatStream.RestoreAnchor(leader, [0, 100, 200, 300, 400, 500], member, [0, 100, 200, 300], scroll: 250));
    }

    [Fact]
    public void A_failed_text_comes_back_only_into_an_untouched_draft()
    {
        var draft = new TeamsChatDraft();
        Action[] meanwhile = [() => { }, () => draft.Edit(""), draft.Hide, () => draft.SetSession(2)];

        Assert.Equal([true, false, false, false], meanwhile.Select(happen =>
        {
            draft.Edit("Hi");
            var sent = draft.Take();
            happen();
            return draft.Restore(sent);
        }));
    }

    [Fact]
    public void A_text_is_counted_in_characters_and_tidied()
    {
        Assert.Equal("a\n\n\nb", TeamsChatService.NormalizeMessageText(" a\r\n\r\n \r\n\r\n\r\nb\r"));
        Assert.Equal((4, 2), (TeamsChatService.GetMessagePrefixLength("😀😀😀", 2), TeamsChatService.GetMessagePrefixLength("\ud83dab", 2)));
        Assert.Equal((true, false), (TeamsChatService.HasValidUnicode("a😀"), TeamsChatService.HasValidUnicode("a\ud83d")));
        Assert.Equal(((0, 5), (15, 25)), (TeamsChatService.GetHistoryPageRange(25, 0, 10), TeamsChatService.GetHistoryPageRange(25, 9, 10)));
    }

    private static object Message(string id, int offset, int version = 1) => new { id, offset, version, createdAt = Now, content = "Hi" };

    private static JObject Page(int version, int end, params object[] messages) => JObject.FromObject(new
    {
        stats = new { channelId = "t", version },
        messages,
        sync = new { sessionFloor = 1, rangeStart = 1, rangeEnd = end, highWatermark = end, nextStart = 0, complete = true, serverTime = Now },
    });

    private bool Apply(JObject page) => _history.Apply(page, "t", snapshot: true, endOffset: 0);
}
