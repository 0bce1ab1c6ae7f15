/*
 * Checks how MenuManager lays out the lobby pages, with four bare screens in place of the real
 * ones. The constructor loads and activates the pages, hands them to the menu and listens for the
 * index it announces. The tests then open pages, let frames pass on the host, and read each page's
 * offset and alpha.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Tests.Interface.Screens;
using Screen = Oravine.Game.Interface.Screens.Screen;

namespace Oravine.Game.Tests.Home;

public sealed class LobbyPagesTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    /// <summary>
    /// Page indices in the order the menu announced them, repeats included.
    /// </summary>
    private readonly List<int> _announced = [];
    private readonly Dictionary<string, Screen> _pages = [];
    private readonly MenuManager _menu;

    public LobbyPagesTests()
    {
        // This order gives the indices used below: Store 0, Album 1, Lobby 2, Team 3.
        foreach (var name in new[] { "Store", "Album", "Lobby", "Team" })
        {
            var page = new PlainScreen(name);
            Stage.Add(new Slot(name) { Inset = default, Content = [page] });
            page.OnLoad();
            page.Activate(null);
            _pages.Add(name, page);
        }

        _menu = new([.. _pages.Keys.Select(name => new NavigationMenuItemModel(name, "icons/home", name))], _pages);
        SignalBus.Get<NavigationMenuChangedSignal>().Subscribe(_announced.Add);
    }

    public void Dispose()
    {
        // The delegate made here equals the one subscribed, as method and list are the same. It
        // goes before the menu and host do.
        SignalBus.Get<NavigationMenuChangedSignal>().Unsubscribe(_announced.Add);
        _menu.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void Pages_slide_side_by_side_and_only_those_in_sight_are_drawn()
    {
        _menu.OpenPage(2);
        Assert.Equal(["Lobby"], Visible());
        _menu.OpenPageSlowly(0);
        _host.Run(0.05);
        // On the way from 2 to 0 the Album comes in first; the Store is still out of sight and
        // must not be drawn.
        Assert.Equal(["Album", "Lobby"], Visible());
        Assert.InRange(_pages["Lobby"].CanvasGroup.Offset.X, 1, Display.Size.X);

        // Another tab while the pages still move: they go on from where they are.
        var before = _pages["Lobby"].CanvasGroup.Offset.X;
        _menu.OpenPageSlowly(3);
        _host.Step();
        // One frame may take the Lobby back by 200 at most; a larger step would mean that the
        // pages jumped.
        Assert.InRange(_pages["Lobby"].CanvasGroup.Offset.X, before - 200, before);
        _host.Run(0.6);
        Assert.Equal(["Team"], Visible());
        Assert.Equal((0f, "Team"), (_pages["Team"].CanvasGroup.Offset.X, _menu.GetCurrentScreen()!.GetName()));

        SignalBus.Get<OpenLobbyScreenSignal>().Invoke();
        Assert.True(_menu.IsInMainScreen);
        // One announcement for each opening, even for the one broken off halfway; the last 2 comes
        // from the signal.
        Assert.Equal([2, 0, 3, 2], _announced);
    }

    [Fact]
    public void Pages_keep_apart_when_the_window_grows()
    {
        _menu.OpenPage(2);
        Display.Resize(2250, 2436);
        // Both offsets are kept before the window shrinks again, and the assert comes last, so a
        // failure can't skip the second Resize.
        var (before, present) = (_pages["Album"].CanvasGroup.Offset.X, _pages["Lobby"].CanvasGroup.Offset.X);
        Display.Resize(1125, 2436);
        Assert.True(before <= -2250 && present == 0);
    }

    [Theory]
    [InlineData(300, 290, false)]
    [InlineData(290, 300, true)]
    public void A_drag_on_a_list_is_its_own_only_along_its_way(float across, float up, bool moves)
    {
        var list = new SwipeListAdapter(() => new Slot { Size = new(900, 200) }, (_, _) => { }) { Inset = default };
        _pages["Lobby"].CanvasGroup.Add(list);
        list.Show(40);
        _menu.OpenPage(2);
        _host.Step();
        var before = list.NormalizedPosition.Y;
        _host.Drag(new Vector2(500, 1000), new Vector2(500 + across, 1000 + up));
        _host.Run(0.2);
        Assert.Equal(moves, list.NormalizedPosition.Y < before);
    }

    private IEnumerable<string> Visible() => _pages.Where(page => page.Value.CanvasGroup.Alpha > 0).Select(page => page.Key);
}
