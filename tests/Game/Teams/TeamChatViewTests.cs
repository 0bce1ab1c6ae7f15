using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps;
using Oravine.Game.Teams.Screens.Chat;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Teams;

/// <summary>The chat as the player uses it, with its real buttons.</summary>
public sealed class TeamChatViewTests : TeamsTest
{
    private const string Composer = "Message text";

    private ITeamsChatService Chat => Game.Get<ITeamsChatService>();

    private string LastSaid => Chat.Messages[^1].Text;

    private RecyclingList Rows => (RecyclingList)Game.Find("Chat")!;

    private float DistanceFromBottom => Rows.Scrolled!.Rect.Height - Rows.Rect.Height - Rows.Scroll;

    [Fact]
    public void A_pasted_text_is_cut_to_the_limit_between_characters_and_sent()
    {
        Game.Defaults["teams_chat_message_max_chars"] = "5";
        Game.Start().FoundTeam();
        Game.OpenTeamChat();
        Game.Press("Write");
        Clipboard.Text = "abcd😀e";
        Game.PressKey(Key.Paste);

        Assert.Equal("abcd😀", ((InputField)Game.Find(Composer)!).Text);
        Assert.Contains("5", Game.Text("Warnings"));
        Game.Press("Send message");
        Game.Settle();
        Assert.Equal(("abcd😀", false), (LastSaid, Game.IsVisible(Composer)));
        Game.Skip(TimeSpan.FromSeconds(61));
        Game.Run(1.1);
        Assert.Equal("1m ago", Game.Text("Own message/Own bubble/Time"));
    }

    [Fact]
    public void A_message_that_was_refused_comes_back_unless_the_player_has_turned_to_something_else()
    {
        Game.Start().FoundTeam();
        Game.OpenTeamChat();
        Game.Internet.Answer("/add", "", 500);
        Write("Hello");
        Game.Press("Send message");
        Game.Press("Write");
        Game.Settle();
        Assert.Equal("Hello", ((InputField)Game.Find(Composer)!).Text);

        // A tap elsewhere discards the draft, a press on the idle button that sends does not close the composer.
        Game.PressKey(Key.SelectAll);
        Game.PressKey(Key.Backspace);
        Game.Press("Send message");
        Game.Run(0.2);
        Assert.True(Game.IsVisible(Composer));
        Game.Type("Draft");
        Game.PressAt(560, 1800);
        Game.Run(0.2);
        Assert.False(Game.IsVisible(Composer));
        Game.Press("Write");
        Assert.Equal("", ((InputField)Game.Find(Composer)!).Text);
    }

    [Fact]
    public void The_composer_grows_to_four_lines()
    {
        Game.Start().FoundTeam();
        Game.OpenTeamChat();
        Game.Press("Write");
        var heights = new List<float>();
        for (var line = 0; line < 5; line++)
        {
            heights.Add(((Element)Game.Find(Composer)!).Rect.Height);
            Game.PressKey(Key.LineFeed);
        }

        Assert.Equal([true, true, true, false], heights.Zip(heights.Skip(1), (before, after) => after > before));
    }

    [Fact]
    public void New_messages_leave_the_reader_where_they_are_and_follow_those_at_the_foot()
    {
        Game.Start().JoinTeam();
        Game.Skip(TimeSpan.FromHours(5));
        Game.OpenTeamChat();
        Assert.Equal(0, DistanceFromBottom, 1f);

        Game.Drag("Chat", new(0, -500));
        Game.Run(3);
        var scroll = Rows.Scroll;
        Assert.Equal("Bottom", Game.Text("Newest"));
        Game.Succeed(Chat.SendAsync("Good night"));
        Game.Run(1.5);
        Assert.Equal("New messages", Game.Text("Newest"));
        Assert.Equal(scroll, Rows.Scroll, 0.01f);

        Game.Press("Newest");
        Assert.Equal(0, DistanceFromBottom, 1f);
        Game.Succeed(Chat.SendAsync("Sleep well"));
        Game.Run(0.5);
        Assert.Equal((0, false), (MathF.Round(DistanceFromBottom), Game.IsVisible("Newest")));
    }

    [Fact]
    public void What_was_read_on_the_next_visit_is_not_new_any_more()
    {
        Game.Start().JoinTeam();
        Game.Skip(TimeSpan.FromHours(5));
        Game.OpenTeamChat();
        LookBack();
        Game.Succeed(Chat.SendAsync("Good night"));
        Game.Run(1.5);
        Assert.Equal("New messages", Game.Text("Newest"));

        Game.OpenTeamChat();
        LookBack();
        Assert.Equal("Bottom", Game.Text("Newest"));

        void LookBack()
        {
            Game.Drag("Chat", new(0, -500));
            Game.Run(3);
        }
    }

    [Fact]
    public void What_a_mate_says_comes_by_itself_and_soon()
    {
        Game.Start().JoinTeam();
        Game.OpenTeamChat();
        Game.RunUntil(() => Game.IsVisible("Message"), limit: 60);
        Assert.InRange(new DateTimeOffset(Stage.Clock.UtcNow).ToUnixTimeMilliseconds() - Chat.Messages[^1].CreatedAt, 0, 10_000);
    }

    [Fact]
    public void Lives_are_asked_for_and_given_in_the_chat()
    {
        Game.Start().JoinTeam();
        Game.Skip(TimeSpan.FromMinutes(2));
        Game.OpenTeamChat();
        var (lives, coins) = (Game.Get<ITeamsLivesService>(), PlayerData.Coin);
        Game.Press("Help");
        Game.Settle();
        Assert.Equal((true, coins + 5), (lives.Requests.Single().Helped, PlayerData.Coin));
        Game.Press("Help");
        Assert.Contains("already helped", Game.Text("Warnings"));

        Game.Press("Request lives");
        Game.Settle();
        Assert.Equal("0/5", Game.Text("Own lives request/Card/Body/ProgressBar"));
        Game.Run(1.1);
        Assert.Matches(@"^\d:\d\d:\d\d$", Game.Text("Request lives/Face/Label"));
    }

    [Fact]
    public void A_card_is_chosen_asked_for_and_given()
    {
        Game.JoinCollectors();
        Game.OpenTeamChat();
        Game.PressInChat("Send card");
        Game.PressWhenReady("Confirm");
        Game.RunUntil(() => !Game.IsVisible("Confirm"));
        Game.Run(0.5);
        Assert.True(Game.IsVisible("Sent"));
        Game.Run(2);
        Assert.False(Game.IsVisible("Card request"));

        var wanted = Game.AlbumData().Cards.First(card => card is { Amount: 0, Tradable: true }).Id;
        Game.PressWhenReady("Request card");
        Game.PressWhenReady($"Card {wanted}");
        Game.PressWhenReady("Confirm");
        Game.Settle();
        Game.Run(1.1);
        Assert.True(Game.IsVisible("Own card request"));
        Game.Skip(TimeSpan.FromHours(2));
        Game.Run(2);
        Assert.Equal(1, Game.Copies(wanted));
    }

    [Fact]
    public void A_message_is_reported_from_its_menu_which_a_second_does_not_close()
    {
        Game.Start().JoinTeam();
        Game.Skip(TimeSpan.FromMinutes(1));
        Game.OpenTeamChat();
        var greeting = LastSaid;
        Game.Press("Bubble");
        Game.Run(2.5);
        Game.Press("Report");
        Game.PressWhenReady("Confirm");
        Game.Settle();
        Assert.DoesNotContain(Chat.Messages, message => message.Text == greeting);
    }

    [Fact]
    public void Who_leaves_in_mid_sentence_takes_nothing_into_the_next_chat()
    {
        var id = Game.Start().FoundTeam().TeamId;
        Game.OpenTeamChat();
        Game.Internet.Delay = 3;
        Game.Internet.Answer("/add", "", 500);
        Write("Goodbye");
        Game.Press("Send message");
        Write("And one more thing");
        Game.Internet.Delay = 0;
        Game.Succeed(Teams.LeaveTeamAsync(id));
        Game.FoundTeam("Second Try");
        Game.Run(5);

        Assert.Equal((false, "You created the team!"), (Game.IsVisible(Composer), Game.Text("Announcement row")));
        Game.Press("Write");
        Assert.Equal(("", false), (((InputField)Game.Find(Composer)!).Text, Game.IsVisible("Own message")));
    }

    [Fact]
    public void The_thanks_for_a_card_end_with_its_album()
    {
        Game.JoinCollectors();
        Game.OpenTeamChat();
        Game.PressInChat("Send card");
        Game.PressWhenReady("Confirm");
        Game.RunUntil(() => Game.IsVisible("Sent"));
        Game.Get<ILiveOpsService>().RemoveEvent(Game.Album().EventId);
        Game.Run(0.3);
        Assert.False(Game.IsVisible("Sent"));
    }

    [Fact]
    public void The_choice_of_cards_closes_with_the_album()
    {
        Game.JoinCollectors();
        Game.OpenTeamChat();
        Game.PressWhenReady("Request card");
        Game.RunUntil(() => Game.IsVisible("Card picker"));
        Game.Run(1);
        Game.Skip(TimeSpan.FromDays(30));
        Game.RunUntil(() => !Game.IsVisible("Card picker"));
        Assert.Empty(CallsTo("cards/request"));
    }

    [Theory]
    [InlineData("1", 0), InlineData("1\uFE0F", 0), InlineData("1\uFE0F\u20E3", 3), InlineData("#\u20E3", 2)]
    [InlineData("\u2764\uFE0E", 0), InlineData("\u2764\uFE0F", 2), InlineData("🇩🇪🇫🇷", 4), InlineData("🇩", 2)]
    [InlineData("👩🏽\u200D❤\uFE0F", 7), InlineData("👍🏽\uFE0F\u200D👍", 4), InlineData("😀\u200Da", 2), InlineData("\uD83D", 0)]
    [InlineData("🏴\U000E0067\U000E0062\U000E007F", 8), InlineData("🏴\U000E0067\U000E0062", 2)]
    public void Emoji_are_found_with_all_that_belongs_to_them(string text, int length) => Assert.Equal(length, TeamsEmojiSequences.GetLength(text, 0));

    [Fact]
    public void Old_signs_are_shown_in_colour_and_other_text_stays_as_it_is()
    {
        const string plain = "Level 12 <b>won</b> 🎉 ❤\uFE0F";
        Assert.Same(plain, TeamsNativeEmojiText.PreprocessText(plain));
        Assert.Equal("a❤\uFE0Fb1\uFE0F\u20E3", TeamsNativeEmojiText.PreprocessText("a❤b1\u20E3"));
    }

    [Theory, InlineData(59, "now"), InlineData(90, "1m ago"), InlineData(3600, "1h ago"), InlineData(7380, "2h 3m ago"), InlineData(90000, "1d 1h ago")]
    public void A_message_tells_its_age(int seconds, string age)
    {
        Game.Start();
        Assert.Equal(age, TeamsChatRowView.Age(new DateTimeOffset(Stage.Clock.UtcNow).ToUnixTimeMilliseconds() - seconds * 1000L));
    }

    private void Write(string text)
    {
        Game.Press("Write");
        Game.Type(text);
    }
}
