/*
 * Drives the album tab of a started game in two situations: with no album, where a placeholder
 * page has to give the reason, and with an album announced repeatedly, where a single page view
 * may remain. Both tests read the result from the scene; the first also checks the opened signal
 * and which action sequence is active.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Tests.Home;

public sealed class AlbumPageTests
{
    [Theory]
    [InlineData(11, false, "Unlock", "Unlocks at level 18", "active_season_under_level")]
    [InlineData(18, false, "News", "Coming soon", "coming_soon")]
    [InlineData(18, true, "News", "Stay tuned!", "stay_tuned")]
    public void Without_an_album_the_tab_opens_a_page_that_says_why(int level, bool knowsAlbums, string label, string text, string state)
    {
        using var game = new TestGame { Level = level }.Start();
        // At level 18 this stored flag picks the text: false gives "Coming soon", true gives "Stay
        // tuned!".
        game.Get<TutorialsDataModel>().SetMetaData(CardsLiveOpConst.CardsEventTypeEventSubType, "unlock_popup_shown", knowsAlbums);
        var opened = new List<string>();
        using var heard = new Subscriptions().On(SignalBus.Get<AlbumScreenOpenedSignal>(), (string _, string told) => opened.Add(told));
        Open(game, "TAB_ALBUM");
        Assert.Equal((true, text), (game.IsVisible(label), game.Text(label)));
        // Comparing the whole list also shows that one opening sends the signal once.
        Assert.Equal([state], opened);
        Assert.Equal(SequenceKind.Album, game.Get<IActionSequencerService>().ActiveSequenceKind);

        Open(game, "TAB_HOME");
        Assert.Equal(SequenceKind.Lobby, game.Get<IActionSequencerService>().ActiveSequenceKind);
    }

    [Fact]
    public void Of_two_albums_on_their_way_only_the_newer_stays()
    {
        using var game = new TestGame().StartWithAlbum();
        // No time is run between the two signals, so the second can arrive while the first album
        // is still loading.
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke(game.Album().EventId);
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke(game.Album().EventId);
        game.OpenAlbum();
        // Inactive views count too, so an older page that was merely hidden would fail here.
        Assert.Single(game.Find("Album page")!.GetAllBelow<AlbumScreenView>(inactive: true));
        Assert.False(game.IsVisible("Placeholder"));
    }

    private static void Open(TestGame game, string tab)
    {
        game.PressWhenReady(tab);
        game.Run(1);
    }
}
