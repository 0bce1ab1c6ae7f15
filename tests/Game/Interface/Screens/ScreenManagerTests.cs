/*
 * Checks the screen manager: which order each screen gets, when it takes taps, how it closes and
 * what happens to the currency panel and the input locks around it. The screens come from
 * TestScreens, where each has a "Use" button that adds to a shared click count and a "Close"
 * button. Tests open screens by name, let game time pass with Run and then press these buttons.
 * The last test mixes random actions and afterwards compares what the manager reports with what
 * can be seen and used.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Screen = Oravine.Game.Interface.Screens.Screen;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class ScreenManagerTests : IDisposable
{
    private static readonly string[] Names = ["Map", "Meadow", "Note", "Letter", "Guest", "Poster", "Toy"];

    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly ScreenManager _screens;

    public ScreenManagerTests()
    {
        _screens = _game.Screens;
        // The tests count orders and open screens from nothing, so whatever the started game has
        // opened must go first.
        _screens.CloseAllScreensNow();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_screen_stands_above_the_last_and_a_close_all_counts_from_the_start()
    {
        // Screens and pop-ups count separately: plain screens go up by 2 from 52, pop-ups by 10
        // from 160.
        Assert.Equal([52, 54, 160, 170], new[] { "Map", "Meadow", "Note", "Letter" }.Select(name => _screens.OpenScreen(name).Canvas.Order));
        // Asking for an order also uses it up. The 180 handed out here is why Letter comes back at
        // 190, and its old 170 is not given out again.
        Assert.Equal(180, _screens.GetIncrementedOrder());
        _screens.CloseScreen("Letter");
        Assert.Equal(190, _screens.OpenScreen("Letter").Canvas.Order);

        _screens.CloseAllScreensNow();
        Assert.Equal(0, _screens.GetOpenedScreenAmount());
        Assert.Equal([160, 52], new[] { "Note", "Map" }.Select(name => _screens.OpenScreen(name).Canvas.Order));
    }

    [Fact]
    public void Pop_ups_stay_in_front_of_screens_however_many_open_behind_them()
    {
        var note = _screens.OpenScreen("Note");
        // In steps of 2, a hundred openings would carry a simple count from 52 well past the
        // note's 160. The last round, i = 99, opens Meadow, so Meadow must end up above Map.
        for (var i = 0; i < 100; i++)
            _screens.OpenScreen(i % 2 == 0 ? "Map" : "Meadow");
        Assert.Equal("Note", _screens.Peek()!.GetName());
        Assert.True(_screens.GetScreen("Map")!.Canvas.Order < _screens.GetScreen("Meadow")!.Canvas.Order);
        Assert.True(_screens.GetScreen("Meadow")!.Canvas.Order < note.Canvas.Order);
        _game.Run(0.5);
        _game.Press("Use Note");
        _screens.CloseAllPopUpsUntilScreen();
        Assert.Equal("Meadow", _screens.Peek()!.GetName());
        _game.Press("Use Meadow");
    }

    [Fact]
    public void A_screen_takes_taps_at_once_and_a_pop_up_when_its_panel_stands()
    {
        // The count is static and keeps the clicks of earlier tests.
        TestScreens.Clicks = 0;
        _screens.OpenScreen("Map");
        _game.Press("Use Map");
        Assert.Equal(1, TestScreens.Clicks);

        _screens.OpenScreen("Note");
        // The note's panel is not in place yet, but the note already keeps this tap from the map
        // beneath it.
        _game.PressAt(Display.Size / 2);
        Assert.Equal(1, TestScreens.Clicks);
        _game.Run(0.4);
        _game.Press("Use Note");
        _game.Press("Close Note");
        Assert.Equal((2, "Map"), (TestScreens.Clicks, _screens.Peek()!.GetName()));

        // What is on its way out lets taps through.
        _game.Press("Use Map");
        Assert.Equal(3, TestScreens.Clicks);
        _game.Run(0.2);
        Assert.False(_game.IsVisible("Note"));
    }

    [Fact]
    public void A_delayed_close_leaves_the_screen_in_sight_but_out_of_reach()
    {
        var map = _screens.OpenScreen("Map");
        _screens.CloseScreen("Map", new(1));
        // The close waits one second. At 0.95 the map is still fully visible but no longer catches
        // taps, and at 1.25 it has faded out and its canvas is off.
        _game.Run(0.95);
        Assert.Equal((1f, false), (map.CanvasGroup.Alpha, map.CanvasGroup.CatchesTaps));
        _game.Run(0.3);
        Assert.Equal((0f, false), (map.CanvasGroup.Alpha, map.Canvas.Enabled));
    }

    [Fact]
    public void A_closed_guest_is_thrown_away_and_can_come_again()
    {
        _game.ExpectError("the popup already opened: Guest");
        _game.ExpectError("Note, Popup addressable asset is null");
        var first = _game.Finish(_screens.OpenScreenAsync("Guest"));
        // A second request while the guest is open gives null and logs the first expected error.
        // It does not return the open screen.
        Assert.Null(_game.Finish(_screens.OpenScreenAsync("Guest")));
        _game.Finish(_screens.CloseScreenAsync("Guest"));
        // The closed guest is checked for destruction only after one more step.
        _game.Step();
        Assert.True(first!.IsDestroyed);

        var second = _game.Finish(_screens.OpenScreenAsync("Guest"));
        Assert.NotNull(second);
        _screens.CloseScreenNow("Guest");
        Assert.Null(_screens.GetScreen("Guest"));
        // Note is not marked as addressable in its template, so the asynchronous way of opening it
        // ends in an error and null.
        Assert.Null(_game.Finish(_screens.OpenScreenAsync("Note")));
        Assert.Contains(_game.Logged, line => line.Text.EndsWith("Note, Popup addressable asset is null"));
    }

    [Fact]
    public void The_same_pop_up_can_wait_behind_itself()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        var sequencer = _game.Get<IActionSequencerService>();
        var ended = false;
        for (var i = 0; i < 2; i++)
            sequencer.AddAction(SequenceKind.Loading, new ShowScreenGameAction<ScreenArguments>("PurchaseFailedPopUp", new(), Layer.BaseLayer));
        // The callback is queued last, so it can run only when both pop-ups before it have been
        // dismissed.
        sequencer.AddAction(SequenceKind.Loading, new RunCallbackGameAction(0, () => ended = true));

        _game.Run(1);
        _game.Press("OK");
        _game.Run(1);
        Assert.False(ended);
        _game.Press("OK");
        Assert.True(ended);
    }

    [Fact]
    public void Screens_that_close_in_any_order_give_the_currency_panel_back()
    {
        var panel = UIContainer.Instance!.CurrencyVisualizerContainer;
        Assert.False(panel.Owner.Active);
        _screens.OpenScreen("Map");
        _screens.OpenScreen("Note");
        // The panel shows what the top screen asks for and stands one above it: 160 + 1 for Note,
        // 52 + 1 for Map.
        Assert.Equal((false, true, 161), Panel());
        _screens.CloseScreen("Note");
        Assert.Equal((true, false, 53), Panel());
        _screens.OpenScreen("Note");
        // Map closes while Note covers it. When Note goes too, the panel must not return to the
        // settings of a screen that is no longer open.
        _screens.CloseScreen("Map");
        _screens.CloseScreen("Note");
        Assert.False(panel.Owner.Active);

        (bool, bool, int) Panel() =>
            (panel.CurrencyPanelVisibility.ShowCoin, panel.CurrencyPanelVisibility.ShowLife, panel.CurrencyPanelVisibility.SortingOrder);
    }

    [Fact]
    public void Closing_all_pop_ups_skips_those_that_went_without_a_word()
    {
        var provider = _game.Get<ILegacyPopUpsProvider>();
        _screens.OpenScreen("Map");
        _screens.OpenScreen("Note");
        _screens.OpenScreen("Letter");
        // Note is taken out of the middle at once. Closing the rest must still finish and not wait
        // for it.
        _screens.CloseScreenNow("Note");
        _game.Finish(provider.CloseAllLegacyPopUps());
        Assert.Equal("Map", _screens.Peek()!.GetName());
        Assert.Equal(1, _screens.GetOpenedScreenAmount());
    }

    [Fact]
    public void Locks_keep_taps_away_until_the_last_is_gone()
    {
        var root = UIContainer.Instance!;
        root.BlockInput("a");
        root.BlockInput("b");
        // Each name holds its own lock, so releasing "a" leaves the one held by "b".
        root.DontBlockInput("a");
        Assert.True(root.Curtain.BlocksInput);
        root.DontBlockInput("b");
        Assert.False(root.Curtain.BlocksInput);

        root.BlockInputPriority("p");
        // A release without a name does not lift a priority lock.
        root.DontBlockInput();
        Assert.True(root.Curtain.BlocksInput);
        // A lock asked for while the priority lock stands does not outlast it: releasing "p" alone
        // frees the input.
        root.BlockInput("a");
        root.DontBlockInputPriority("p");
        Assert.False(root.Curtain.BlocksInput);
        root.DontBlockInput("a");

        // A window that is still being built when something else takes the input.
        var load = new TaskCompletionSource<bool>();
        var building = root.Curtain.BlockWhile(load.Task);
        // This lock is separate from the one tied to the task. When the task completes, only its
        // own lock may go.
        root.Curtain.BlockInput();
        load.SetResult(true);
        _game.Finish(building);
        Assert.True(root.Curtain.BlocksInput);
        root.Curtain.DontBlockInput();

        // The exception must come back inside the task, and the input must be free again although
        // the action failed.
        var failure = _game.Get<IUIContainerService>().RunBlockedAction(() => throw new IOException());
        Assert.True(failure.IsFaulted);
        Assert.False(root.Curtain.BlocksInput);
    }

    /// <summary>Fifty things a second for a minute, as an impatient player and the game behind him do them.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Whatever_opens_and_closes_the_screen_on_top_can_be_used(int seed)
    {
        _game.AllowErrors("the popup already opened: Guest");
        // A fixed seed repeats the same choices, so a failing run can be played again.
        var dice = new Random(seed);
        _screens.OpenScreen("Map");
        for (var i = 0; i < 60 * 50; i++)
        {
            var name = Names[dice.Next(Names.Length)];
            switch (dice.Next(8))
            {
                // The tasks are not awaited here, so new actions can land in the middle of an
                // opening or closing.
                case 0 or 1 when name == "Guest":
                    _screens.OpenScreenAsync(name);
                    break;
                case 0 or 1:
                    _screens.OpenScreen(name);
                    break;
                case 2:
                    _screens.CloseScreen(name, new(dice.Next(2) * 0.1f));
                    break;
                case 3:
                    _screens.CloseScreenAsync(name);
                    break;
                // The guards are tried in order, and each rolls anew. Of the fours, 10% close
                // everything, 18% (a fifth of the other 90%) close one screen at once, and the
                // rest fall through to a random tap.
                case 4 when dice.Next(10) == 0:
                    _screens.CloseAllScreens();
                    break;
                case 4 when dice.Next(5) == 0:
                    _screens.CloseScreenNow(name);
                    break;
                case 5 when _game.IsVisible($"Close {name}"):
                    var closing = ((Element)_game.Find($"Close {name}")!).WorldRect.Center;
                    // The rectangle is measured from the middle of the display but PressAt from
                    // its corner, hence the added half size.
                    _game.PressAt(closing + Display.Size / 2);
                    break;
                case 6:
                    _game.PressKey(Key.Back);
                    break;
                default:
                    _game.PressAt(dice.Next((int)Display.Size.X), dice.Next((int)Display.Size.Y));
                    break;
            }

            _game.Run(0.02);
        }

        _game.Run(1);
        // With nothing open the loop below would not run and the test would prove little.
        if (_screens.Peek() == null)
            _screens.OpenScreen("Map");
        _game.Run(1);
        Assert.DoesNotContain(_game.Logged, line => line.Cause != null);
        // Takes the stack down from the top. At each level the visible screens must match the
        // active ones, and one press must count exactly once, so neither a leftover cover nor a
        // doubled button goes unnoticed.
        while (_screens.Peek() is { } top)
        {
            AssertOnly(Names.Where(_screens.IsScreenActive));
            TestScreens.Clicks = 0;
            _game.Press($"Use {top.GetName()}");
            Assert.Equal(1, TestScreens.Clicks);
            _game.Press($"Close {top.GetName()}");
            _game.Run(0.5);
        }

        AssertOnly([]);
    }

    /// <summary>
    /// Both lists are filtered from Names and so have the same order. The check for a Screen
    /// component leaves out other objects that happen to share a name.
    /// </summary>
    private void AssertOnly(IEnumerable<string> open) =>
        Assert.Equal(open, Names.Where(name => _game.Find(name) is { } found && found.Get<Screen>() != null && HeadlessHost.IsVisible(found)));
}
