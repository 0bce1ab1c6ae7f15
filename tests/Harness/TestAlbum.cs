using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Harness;

/// <summary>Short ways into the card album, through the real event and the real backend.</summary>
public static class TestAlbum
{
    public static ICardsActiveEvent Album(this TestGame game) => game.Get<ICardsActiveEvent>();

    public static AlbumViewData AlbumData(this TestGame game) => game.Album().ActiveEvent!.ProgressionController.ViewData;

    public static int Copies(this TestGame game, string cardId) => game.Album().ActiveEvent!.DataModel.GetCardAmount(cardId);

    /// <summary>Starts with an empty album whose greeting is over.</summary>
    public static TestGame StartWithAlbum(this TestGame game)
    {
        (game.HasAlbum, game.Level) = (true, Math.Max(game.Level, 30));
        game.Backend.Edit("album", album => album["config"]!.AsObject().Remove("seasonStartPacks"));
        game.Start().Dismiss("Album button");
        return game;
    }

    public static void AddCards(this TestGame game, params string[] cards) =>
        SignalBus.Get<AddCardsToInventorySignal>().Invoke(game.Album().EventId, new([.. cards], "", "", null, IsSilentClaim: false));

    public static void OpenAlbum(this TestGame game) => game.Open("TAB_ALBUM", "Set toys");

    /// <summary>Presses a button, and waits until what it opens stands.</summary>
    public static void Open(this TestGame game, string button, string opened)
    {
        game.PressWhenReady(button);
        game.RunUntil(() => game.IsVisible(opened));
        game.Run(0.7);
    }

    /// <summary>Presses a pop-up's button, and lets the pop-up go.</summary>
    public static void Dismiss(this TestGame game, string button)
    {
        game.PressWhenReady(button);
        game.Run(0.5);
    }
}
