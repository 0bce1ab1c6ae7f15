/*
 * Times a team chat of 100 messages: one scrolling frame, one rebuilding frame, and the opening of
 * the page. Each benchmark calls Open, which binds a LongChat for the teams screen's presentation
 * service, fills it from the current team's members and opens the chat. The two that return an
 * Action leave timing to the caller, while Opening reads the stopwatch itself, so that leaving the
 * page is not counted. LongChat lives in memory, and its Hear method raises the event that makes
 * the page rebuild.
 */
using System.Diagnostics;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Benchmarks;

/// <summary>A long chat, in which requests for lives and cards stand, too.</summary>
internal static class TeamChatBenchmarks
{
    private const int Length = 100;

    [Benchmark("Frame of a scrolling chat of 100 messages", 1)]
    private static Action Scrolling(TestGame game)
    {
        var (_, frame) = Open(game);
        // The list is looked up once, and the offset is kept between frames in the closure.
        var (list, at) = ((RecyclingList)game.Find("Chat")!, 0);
        return () =>
        {
            // The offset moves on by 40 a frame and wraps after 300 frames: 11,960 + 40 gives 0
            // again.
            list.JumpTo(0, offset: at = (at + 40) % 12_000);
            frame();
        };
    }

    [Benchmark("The frame in which a chat of 100 messages is rebuilt", 4)]
    private static Action Rebuilding(TestGame game)
    {
        var (chat, frame) = Open(game);
        return () =>
        {
            chat.Hear();
            frame();
        };
    }

    [Benchmark("From the tap on the teams' tab to the page's first frame", 100)]
    private static Func<double> Opening(TestGame game)
    {
        var (_, frame) = Open(game);
        return () =>
        {
            // The page is left for the home tab first, and that second stays outside the
            // measurement.
            game.Press("TAB_HOME");
            game.Run(1);
            var started = Stopwatch.GetTimestamp();
            game.Press("TAB_TEAM");
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }

    private static (LongChat Chat, Action Frame) Open(TestGame game)
    {
        // OnlyFor limits the long chat to this one consumer of the interface.
        var chat = new LongChat();
        (game.Level, game.Bind) = (30, bind => bind.Instance<ITeamsChatService>(chat).OnlyFor<TeamsScreenPresentationService>());
        game.SwitchTo("talker");
        game.Close();
        game.JoinCollectors();
        // The members exist only once the player has been switched and has a team, so Begin can't
        // move above SwitchTo.
        chat.Begin(game.Get<ITeamsService>().CurrentTeam!.Members);
        game.OpenTeamChat();
        return (chat, DrawingBenchmarks.FrameOf(new SceneObject()));
    }

    private sealed class LongChat : ITeamsChatService
    {
        private readonly List<TeamChatMessage> _messages = [];
        private List<TeamMemberData> _members = [];
        private int _said;

        public event Action? Changed;

        public IReadOnlyList<TeamChatMessage> Messages => _messages;

        public int MaximumMessageLength => 500;

        public int SessionGeneration => 1;

        public bool HasOlderMessages => false;

        public int UnreadCount => 0;

        public int UnreadJoinRequestCount => 0;

        public void Begin(List<TeamMemberData> members)
        {
            _members = members;
            // Counts what was ever said, not what is in the list, so a second Begin would add no
            // messages.
            while (_said < Length)
                Say();
        }

        /// <summary>A new message takes the place of the oldest.</summary>
        public void Hear()
        {
            // Needs a filled list, as RemoveAt throws on an empty one. One out and one in keeps
            // the length at 100.
            _messages.RemoveAt(0);
            Say();
            Changed?.Invoke();
        }

        public void MarkJoinRequestsRead() { }

        public void MarkRead() { }

        public Task<TeamOperationResult<bool>> LoadOlderAsync(CancellationToken cancellationToken = default) => Succeed();

        public Task<TeamOperationResult<bool>> RefreshAsync(CancellationToken cancellationToken = default) => Succeed();

        public Task<TeamOperationResult<bool>> SendAsync(string? text, CancellationToken cancellationToken = default) => Succeed();

        public Task<TeamOperationResult<bool>> ReportAsync(string messageId, CancellationToken cancellationToken = default) => Succeed();

        private static Task<TeamOperationResult<bool>> Succeed() => Task.FromResult(TeamOperationResult<bool>.Succeeded(true));

        private void Say()
        {
            // The tuple is evaluated from left to right, so the sender is chosen with the raised
            // number. With 4 members, message 1 comes from index 1 and message 4 from index 0. An
            // empty team would divide by zero.
            var (number, sender) = (++_said, _members[_said % _members.Count]);
            _messages.Add(new()
            {
                Id = $"{number}", Offset = number, SenderId = sender.UserId, SenderName = sender.UserInfo!.NickName, CreatedAt = number * 1000L,
                Text = number % 3 == 0 ? $"Well done, everybody! That was our win number {number}, and there is more to come 🎉" : $"Hello {number}",
            });
        }
    }
}
