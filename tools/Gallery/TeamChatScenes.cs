using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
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
        game.PressInChat("Bubble");
    }

    /// <summary>What the player asks for, and what cannot be asked for again so soon.</summary>
    [PlayedScene("teams/chat-asked")]
    private static void Asked(TestGame game)
    {
        Chat(game);
        game.PressWhenReady("Request lives");
        game.Succeed(game.Get<ITeamsCardsService>().RequestAsync("toys_card1"));
    }

    [PlayedScene("teams/chat-offline")]
    private static void Offline(TestGame game)
    {
        Chat(game);
        game.LoseConnection();
        game.Run(20);
    }

    /// <summary>The thanks for a card, before its request folds up.</summary>
    [PlayedScene("teams/chat-thanks")]
    private static void Thanks(TestGame game)
    {
        Chat(game);
        game.PressInChat("Send card");
        game.PressWhenReady("Confirm");
        game.RunUntil(() => game.IsVisible("Sent"));
    }

    [PlayedScene("teams/chat-earlier")]
    private static void Earlier(TestGame game)
    {
        Chat(game);
        game.Drag("Chat", new(0, -500));
        game.Run(1);
        game.Succeed(game.Get<ITeamsChatService>().SendAsync("Anybody there?"));
    }

    /// <summary>The longest name, the longest message, emoji of many parts, and what looks like a tag.</summary>
    [PlayedScene("teams/chat-long")]
    private static void Long(TestGame game)
    {
        game.Level = 30;
        game.Start().FoundTeam("Acorn Club");
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Wwwwwwwwwwwwwww", 3);
        game.Succeed(game.Get<ITeamsChatService>().SendAsync("<b>Bold?</b> <#FF0000>No: as it was typed.</color>"));
        game.Succeed(game.Get<ITeamsChatService>().SendAsync("🇩🇪🇫🇷 👩‍🚀 👨‍👩‍👧 👍🏽 1️⃣ 🏴󠁧󠁢󠁳󠁣󠁴󠁿 ☀ ♥ ✈ ☕"));
        game.Succeed(game.Get<ITeamsChatService>().SendAsync(string.Concat(Enumerable.Repeat("A long story about ducks. 🦆 ", 17))));
        game.OpenTeamChat();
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

    /// <summary>For who has hardly any card, with one of them chosen.</summary>
    [PlayedScene("teams/card-picker-full")]
    private static void FullCardPicker(TestGame game)
    {
        game.StartWithAlbum().JoinTeam();
        game.OpenTeamChat();
        game.PressWhenReady("Request card");
        game.PressWhenReady("Card toys_card2");
    }

    [PlayedScene("teams/send-card")]
    private static void SendCard(TestGame game)
    {
        Chat(game);
        game.PressInChat("Send card");
    }
}
