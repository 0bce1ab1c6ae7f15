using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Tests.Interface.Screens;

namespace Oravine.Game.Tests.Home;

public sealed class LobbyBarTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly MenuManager _menu;

    public LobbyBarTests()
    {
        _game.Screens.CloseAllScreensNow();
        var bar = Templates.Create("Screens/MenuScreen");
        var screens = new Dictionary<string, Game.Interface.Screens.Screen> { [MenuManager.MenuScreenName] = bar.Get<MenuScreen>()! };
        foreach (var name in new[] { "Store", "Album", "Lobby", "League" })
        {
            var page = new PlainScreen(name);
            Stage.Add(new Slot(name) { Inset = default, Content = [page] });
            screens.Add(name, page);
        }

        Stage.Add(bar);
        foreach (var screen in screens.Values)
        {
            screen.OnLoad();
            screen.Activate(null);
        }

        _menu = new(
            [
                new("Store", "icons/shop", "TO STORE"), new("Album", "icons/album", "TO ALBUM"), new("Lobby", "icons/home", "TO LOBBY"),
                new("League", "icons/cup", "TO LEAGUE", WaitsForActions: true), new("Team", "icons/team", "TO TEAM"),
            ],
            screens);
        _menu.OpenPage(MenuManager.MainScreenIndex);
        _game.Step();
    }

    public void Dispose()
    {
        _menu.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Quick_taps_end_on_the_last_tab_and_swipes_move_nothing()
    {
        foreach (var tab in new[] { "TO STORE", "TO ALBUM", "TO STORE", "TO LOBBY", "TO ALBUM", "TO ALBUM" })
            _game.Press(tab);
        _game.Run(0.6);
        AssertShows(1, "Album", "TO ALBUM");

        _game.Drag(Display.Size / 2, new(50, Display.Size.Y / 2));
        _game.Run(0.6);
        AssertShows(1, "Album", "TO ALBUM");

        _menu.AreMenuItemsEnabled = false;
        _game.Press("TO STORE");
        Assert.Equal(1, _menu.CurrentScreenIndex);
    }

    [Fact]
    public void A_tab_without_a_page_only_tells_that_it_is_locked()
    {
        var warnings = new List<string>();
        void Hear(WarnMessage warning) => warnings.Add(warning.translationKey);
        SignalBus.Get<WarningSignal>().Subscribe(Hear);
        _game.Press("TO TEAM");
        SignalBus.Get<WarningSignal>().Unsubscribe(Hear);
        _game.Run(0.6);

        Assert.Equal(["TAB_LOCKED"], warnings);
        AssertShows(2, "Lobby", "TO LOBBY");
    }

    [Fact]
    public void A_tab_that_waits_for_others_is_deaf_while_something_has_the_players_attention()
    {
        var sequencer = ServiceLocator.Get<IActionSequencerService>()!;
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        sequencer.ChangeSequenceKind(SequenceKind.Lobby);
        var busy = new LongAction();
        sequencer.AddAction(sequencer.ActiveSequenceKind, busy);
        _game.Run(0.1);
        _game.Press("TO LEAGUE");
        _game.Run(0.1);
        Assert.Equal(2, _menu.CurrentScreenIndex);

        busy.Complete();
        _game.Run(0.1);
        Assert.Equal(2, _menu.CurrentScreenIndex);
        _game.Press("TO LEAGUE");
        _game.Run(0.7);
        AssertShows(3, "League", "TO LEAGUE");
    }

    [Fact]
    public void The_lobby_wears_a_crown_once_all_levels_are_won()
    {
        var home = (Picture)_game.Find("TO LOBBY")!.Children[0];
        Assert.Equal("icons/home", home.Art);
        SignalBus.Get<EnterEGTSignal>().Invoke();
        Assert.Equal("icons/crown", home.Art);
        _game.Press("TO ALBUM");
        _game.Press("TO LOBBY");
        Assert.Equal("icons/crown", home.Art);
        _menu.MenuScreen!.ActivateNormalLayout();
        Assert.Equal("icons/home", home.Art);
    }

    private void AssertShows(int index, string page, string tab)
    {
        Assert.Equal(index, _menu.CurrentScreenIndex);
        Assert.Equal([page], new[] { "Store", "Album", "Lobby", "League" }.Where(_game.IsVisible));
        var stand = ((Element)_game.Find("Chosen")!).WorldRect.Center.X;
        Assert.Equal(((Element)_game.Find(tab)!).WorldRect.Center.X, stand, 0.5f);
    }

    private sealed class LongAction() : GameAction(0);
}
