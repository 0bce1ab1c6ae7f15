using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Tools.Gallery;

/// <summary>The card album: its page, its pop-ups, and the way of a card to another player.</summary>
internal static class AlbumScenes
{
    [PlayedScene("album/unlock")]
    private static void Unlock(TestGame game)
    {
        (game.Level, game.HasAlbum) = (18, true);
        game.Start().RunUntil(() => game.IsVisible("Album unlocked"));
    }

    [PlayedScene("album/starter-packs")]
    private static void StarterPacks(TestGame game)
    {
        Unlock(game);
        game.Open("Album button", "Starter packs");
    }

    [PlayedScene("album/pack-tooltip")]
    private static void PackTooltip(TestGame game)
    {
        StarterPacks(game);
        game.Open("Show contents", "Cards in pack");
    }

    [PlayedScene("album/pack")]
    private static void Pack(TestGame game)
    {
        StarterPacks(game);
        game.Dismiss("Album button");
        game.Dismiss("CLAIM");
    }

    [PlayedScene("album/page")]
    private static void Page(TestGame game)
    {
        game.StartWithAlbum();
        game.AddCards([.. game.AlbumData().Cards.Where(card => card.Position != 5 && card.Rarity < 5).Select(card => card.Id), "garden_card3", "garden_card3"]);
        game.AddCards([.. game.AlbumData().Cards.Where(card => card.IsExists && card.Position > 1).Select(card => card.Id).Take(5)]);
        game.OpenAlbum();
    }

    /// <summary>Every card of the album, side by side.</summary>
    [PlayedScene("album/cards")]
    private static void Cards(TestGame game)
    {
        var sheet = new Dim { Color = Palette.Cream };
        game.StartWithAlbum().Get<IPopupService>().PopupsContainer!.Add(sheet);
        sheet.Add(new Canvas { OverrideSorting = true, Layer = SortingLayers.Popups });
        foreach (var set in game.AlbumData().SetsData.Values)
        {
            foreach (var card in set.CardsData.Values.Select(each => each.Copy()))
            {
                var view = game.Get<CardViewPool>().Get(sheet)!;
                (card.IsExists, view.Element.Scale, view.Element.Offset) = (true, new(0.6f), new((set.Position - 3.5f) * 186, (5 - card.Position) * 262));
                view.Show();
                game.Finish(view.Initialize(card, set.SetColor, showDuplicatesBadge: false, showMissingCardFrame: false, isClickable: false));
            }
        }
    }

    [PlayedScene("album/info")]
    private static void Info(TestGame game)
    {
        Page(game);
        game.Press("Album info");
    }

    [PlayedScene("album/set")]
    private static void Set(TestGame game)
    {
        Page(game);
        game.Open("Set toys", "Page toys");
    }

    [PlayedScene("album/card")]
    private static void Card(TestGame game)
    {
        Set(game);
        game.Open("Card toys_card4", "Card action");
    }

    [PlayedScene("album/teammates")]
    private static void Teammates(TestGame game)
    {
        Card(game);
        game.JoinTeam();
        game.Open("Card action", "Team tab");
        game.Open("Team tab", "Choose");
    }

    [PlayedScene("album/friends")]
    private static void Friends(TestGame game)
    {
        game.Bind = TestFriends.BindWithoutTeams;
        Card(game);
        game.SignInToFriends();
        game.Open("Card action", "Choose");
    }

    [PlayedScene("album/confirmation")]
    private static void Confirmation(TestGame game)
    {
        Friends(game);
        game.Open("Choose", "Confirm send");
    }

    [PlayedScene("album/sent")]
    private static void Sent(TestGame game)
    {
        Confirmation(game);
        game.Press("Confirm send");
        game.Run(1);
    }

    [PlayedScene("album/received")]
    private static void Received(TestGame game)
    {
        var office = game.StartWithAlbum().Backend.Server.Office;
        office.GiveGift(office.Players[0], "mass_comp", """{ "id": "a", "type": "card", "name": "pond_card3", "amount": 2 }""");
        office.GiveGift(office.Players[0], "mass_comp", """{ "id": "b", "type": "card", "name": "garden_card9", "amount": 5 }""");
        game.Restart();
        game.RunUntil(() => game.IsVisible("Cards received"));
    }

    [PlayedScene("album/set-complete")]
    private static void SetComplete(TestGame game)
    {
        game.StartWithAlbum();
        game.AddCards([.. game.AlbumData().Cards.Select(card => card.Id)]);
        game.RunUntil(() => game.IsVisible("Milestone"));
    }

    [PlayedScene("album/end")]
    private static void End(TestGame game)
    {
        // Where the next one follows at once, its start says so.
        game.Backend.Edit("calendar", calendar => calendar["events"]!["album"]!["runs"]![0]!["days"] = 20);
        game.StartWithAlbum().Skip(game.AlbumData().TimeLeft.Value + TimeSpan.FromSeconds(1));
        game.RunUntil(() => game.IsVisible("Album end"));
    }

    [PlayedScene("album/start")]
    private static void NextSeason(TestGame game)
    {
        game.StartWithAlbum().Skip(game.AlbumData().TimeLeft.Value + TimeSpan.FromSeconds(1));
        game.PressWhenReady("Album end/Close");
        game.RunUntil(() => game.IsVisible("Album start"));
    }
}
