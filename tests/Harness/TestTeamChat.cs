using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Harness;

/// <summary>Short ways to the chat of the player's team.</summary>
public static class TestTeamChat
{
    /// <summary>Joins a made-up team, and waits until a mate wants a card that the player has to spare.</summary>
    public static void JoinCollectors(this TestGame game)
    {
        game.StartWithAlbum();
        var cards = game.AlbumData().Cards.Where(card => card.Position > 1).Select(card => card.Id).ToArray();
        game.AddCards([.. cards, .. cards]);
        game.Run(1);
        game.JoinTeam();
        for (var hours = 0; hours < 24 && !game.Get<ITeamsCardsService>().Requests.Any(); hours++)
        {
            game.Skip(TimeSpan.FromMinutes(40));
            game.Settle();
        }
    }

    /// <summary>Presses something in the chat, wherever it stands there.</summary>
    public static void PressInChat(this TestGame game, string name)
    {
        for (var drags = 0; drags < 40 && !game.CanPress(name); drags++)
            game.Drag("Chat", new(0, drags < 20 ? -300 : 300));
        game.Press(name);
    }

    /// <summary>Opens the page of the player's own team.</summary>
    public static void OpenTeamChat(this TestGame game)
    {
        game.OpenTeams();
        game.Settle();
    }
}
