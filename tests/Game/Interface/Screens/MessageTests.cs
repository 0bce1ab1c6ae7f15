/*
 * Plays through the pop-ups, floating notices and bubbles of a started TestGame as a player would:
 * a test opens a message by a screen's name or a signal, lets time pass, presses buttons and reads
 * the text, the signals or the number of open screens. Errors that the game is meant to log are
 * announced with ExpectError before the step that causes them.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Bubbles;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Tests.Base.Analytics.Catalogue;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class MessageTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly ScreenManager _screens;

    public MessageTests()
    {
        _screens = _game.Screens;
        // Clears whatever the start has opened, since the tests count open screens and expect only
        // their own.
        _screens.CloseAllScreensNow();
    }

    public void Dispose() => _game.Dispose();

    [Theory, InlineData("Close", "x"), InlineData("OK", "ok")]
    public void An_error_tells_how_it_was_closed_and_lets_the_game_go_on(string button, string told)
    {
        object? clicked = null;
        var isDone = false;
        // A named function, so that Unsubscribe gets the same handler as Subscribe and nothing
        // stays on the bus for other tests.
        void Remember(Dictionary<string, object?> values) => clicked = values["clicked_button"];
        SignalBus.Get<RewardClaimFailedPopupClosedSignal>().Subscribe(Remember);
        _screens.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(() => isDone = true, SomethingWentWrongPopUpType.SeasonalAlbumPackFailed));
        _game.Run(0.5);
        _game.Press(button);
        SignalBus.Get<RewardClaimFailedPopupClosedSignal>().Unsubscribe(Remember);
        Assert.Equal((told, true, 0), (clicked, isDone, _screens.GetOpenedScreenAmount()));
    }

    /// <summary>
    /// Only an https address is opened. Plain http, a file, a bare name and no address at all are
    /// refused with an error in the log.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/store", true)]
    [InlineData("http://example.com/store", false)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("calc.exe", false)]
    [InlineData(null, false)]
    public void Only_safe_addresses_lead_to_an_update(string? address, bool isOpened)
    {
        if (!isOpened)
            _game.ExpectError("Tried to update update url");
        _game.Get<UpdatePopupModel>().UpdateUrl = address;
        _screens.OpenScreen("UpdatePopUp");
        _game.Run(0.5);
        _game.Press("UPDATE_BUTTON");
        Assert.Equal(isOpened ? 1 : 0, _game.OpenedLinks.Count);
    }

    [Fact]
    public void A_retry_closes_the_pop_up_first()
    {
        var open = -1;
        // Counts the open screens at the moment of the retry. The start value of -1 would give
        // away an action that never ran, and 0 proves that the pop-up was gone before it.
        _screens.OpenScreen("NoInternetConnectionPopUp", new NoInternetConnectionPopUpScreenArguments(() => open = _screens.GetOpenedScreenAmount()));
        _game.Run(0.5);
        _game.Press("TRY_AGAIN");
        Assert.Equal(0, open);
    }

    [Fact]
    public void What_needs_the_internet_says_so_once()
    {
        SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
        // Sent while the first notice is still up; the text below is that of the first, so the
        // second neither replaces it nor follows it.
        SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
        Assert.Equal("Connect to the internet to visit the store!", _game.Text("Warnings"));
        _game.Run(3);
        Assert.False(UIContainer.Instance!.WarningNotificationManager.IsShown);
    }

    /// <summary>
    /// A short notice is gone after 3 seconds, as the test above shows. This one is still there
    /// after 4 and gone after 6, so the time depends on the text.
    /// </summary>
    [Fact]
    public void A_long_notice_stays_until_it_is_read()
    {
        var warnings = UIContainer.Instance!.WarningNotificationManager;
        warnings.Show(Text.Of("LINK_FAILED", "", "127.0.0.1:37375/legal/privacy.html"));
        _game.Run(4);
        Assert.True(warnings.IsShown);
        _game.Run(2);
        Assert.False(warnings.IsShown);
    }

    [Fact]
    public void A_notice_of_the_teams_is_shown_with_its_values_and_no_notice_shows_nothing()
    {
        var warnings = UIContainer.Instance!.WarningNotificationManager;
        warnings.WarnTeamsMessage(default);
        Assert.False(warnings.IsShown);
        Assert.Equal("", warnings.ResolveTeamsMessage(default));
        warnings.WarnTeamsMessage(new(TeamsFloatingTextId.UnlockLevel, 12));
        Assert.Equal("Reach Level 12 to join teams!", _game.Text("Warnings"));
        // GetValues sorts by value, so the slice leaves out the first id, the one for no notice. A
        // new id without a text of its own fails here.
        Assert.All(Enum.GetValues<TeamsFloatingTextId>()[1..], id => Assert.NotEqual("", warnings.ResolveTeamsMessage(new(id, 5))));
    }

    /// <summary>
    /// There is no address to update from, so the button logs an error, yet the pop-up stays open
    /// and the click is reported. Only leaving closes it, by the button or by a press near the
    /// corner of the screen, outside of the message.
    /// </summary>
    [Theory, InlineData("Close"), InlineData("Dim")]
    public void A_level_that_needs_an_update_reports_how_its_message_was_left(string leave)
    {
        _game.ExpectError("Tried to update update url");
        var reports = new SentEvents(_game);
        _screens.OpenScreen("LevelUpdatePopup");
        Stage.Find<LevelUpdatePopup>()!.Initialize("unknown toy", 7);
        _game.Run(0.5);
        _game.Press("UPDATE_BUTTON");
        Assert.Equal(1, _screens.GetOpenedScreenAmount());
        if (leave == "Dim")
            _game.PressAt(5, 5);
        else
            _game.Press(leave);
        // Other events are sent as well, so only those of this pop-up are compared, in the order
        // in which they were sent.
        Assert.Equal(
            ["level_compatibility_popup_opened", "level_compatibility_popup_button_clicked", "level_compatibility_popup_closed"],
            reports.All.Select(sent => sent.Name).Where(name => name.StartsWith("level_compatibility")));
        Assert.Equal(["unknown toy"], reports.Read("level_compatibility_popup_opened", "reason"));
        Assert.Equal(0, _screens.GetOpenedScreenAmount());
    }

    [Fact]
    public void A_bubble_of_an_unknown_kind_is_a_plain_one_and_an_error_in_the_log()
    {
        _game.ExpectError("GetDisplayer cannot convert displayer kind 9");
        var tile = new Slot();
        Stage.Add(tile);
        // The cast makes a kind that the enum doesn't name. The message must still be shown rather
        // than lost.
        SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(new("Hello", default, tile, new(0, 1), (BubbleTextDisplayKind)9));
        Assert.Equal("Hello", _game.Text("Bubble"));
    }

    [Fact]
    public void The_second_tap_on_a_button_closes_its_bubble_and_another_button_opens_its_own()
    {
        var bubbles = Stage.Find<TextBubbleDisplayerManager>()!;
        Stage.Add(new Slot { Inset = default, Content = [Asks("one", -300), Asks("two", 300)] });
        _game.Step();

        // Each pair is a button and the text expected after its press. The second "one" expects no
        // bubble, the third opens it anew, and from then on each press on the other button swaps
        // the bubble in a single tap.
        foreach (var (button, shown) in new[] { ("one", "one"), ("one", null), ("one", "one"), ("two", "two"), ("one", "one") })
        {
            _game.Press(button);
            Assert.Equal(shown, bubbles.IsBubbleShown ? _game.Text("Bubble") : null);
        }

        _game.PressAt(5, 5);
        Assert.False(bubbles.IsBubbleShown);
    }

    /// <summary>
    /// The button's name is also its bubble's text, which tells the test whose bubble is open.
    /// </summary>
    private static Button Asks(string text, float x)
    {
        var button = new SmallButton(text) { Offset = new(x, 0) };
        button.Clicked += () => SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(
            new(text, new(0, 70), button, new(0, 1), BubbleTextDisplayKind.TextBubbleDisplayer));
        return button;
    }
}
