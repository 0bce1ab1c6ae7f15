using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Tools.Gallery;

/// <summary>The team's chat in its states, and what opens from it.</summary>
internal static class TeamChatScenes
{
    [PlayedScene("teams/chat")]
    private static void Chat(TestGame game)
    {
        game.JoinCollectors();
        game.Succeed(game.Get<ITeamsChatService>().SendAsync("Level 31 at last! 🎉 ❤"));
        game.OpenTeamChat();
    }

    [PlayedScene("teams/chat-writing")]
    private static void Writing(TestGame game)
    {
        Chat(game);
        game.Press("Write");
        game.Type("Hello, everybody! I have three spare ducks 🦆 and a balloon, so just ask. Who needs lives today?");
    }

    [PlayedScene("teams/chat-report")]
    private static void Report(TestGame game)
    {
        Chat(game);
        game.Press("Bubble");
    }

    /// <summary>The leader of a closed team, to which others want to belong.</summary>
    [PlayedScene("teams/chat-leader")]
    private static void Leader(TestGame game)
    {
        game.Level = 30;
        game.Start().FoundTeam("Acorn Club", TeamType.Closed);
        game.Skip(TimeSpan.FromMinutes(20));
        game.OpenTeamChat();
    }

    [PlayedScene("teams/card-picker")]
    private static void CardPicker(TestGame game)
    {
        Chat(game);
        game.PressWhenReady("Request card");
    }

    [PlayedScene("teams/send-card")]
    private static void SendCard(TestGame game)
    {
        Chat(game);
        game.PressWhenReady("Send card");
    }
}
