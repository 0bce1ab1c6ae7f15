using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Cards;
using Oravine.Game.Teams.Screens.Chat;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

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

    /// <param name="chat">In place of the real one.</param>
    public static TeamsChatView OpenTeamChat(this TestGame game, ITeamsChatService? chat = null)
    {
        game.Screens.CloseAllScreensNow();
        var (view, tooltip) = (new TeamsChatView(), new TeamsMemberTooltipView());
        var ground = new Plate(new(Color.Hex("#E3DAFB"), Color.Hex("#C9BBF2"))) { Inset = default };
        Stage.Add(new PlayArea { ground, new Slot { Inset = new(0, 0, 500, 220), Content = [view] }, tooltip });
        game.Services.InjectTree(view);
        var (cards, album) = (game.Get<ITeamsCardsService>(), game.Get<ICardsTeamTradingService>());
        var warnings = UIContainer.Instance!.WarningNotificationManager;
        var popups = new TeamsScreenPopupController(game.Get<IPopupService>(), () => CancellationToken.None, () => true, () => "member", warnings.WarnTeamsMessage);
        view.Initialize(chat ?? game.Get<ITeamsChatService>(), game.Get<ITeamsService>(), game.Get<ITeamsLivesService>(), warnings.WarnTeamsMessage, tooltip, null);
        view.InitializeCards(cards, album, new TeamsCardDonationController(popups, cards, album, () => CancellationToken.None, warnings.WarnTeamsMessage).Open);
        view.LivesView.InitializeCards(cards, album, popups, game.Get<TeamsConfiguration>(), () => PlayerData.Progress + 1, warnings.WarnTeamsMessage);
        view.SetVisible(true);
        view.LivesView.SetCardsVisible(true);
        view.ReportRequested += view.Report;
        game.Settle();
        return view;
    }
}
