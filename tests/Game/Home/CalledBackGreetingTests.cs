/*
 * Covers the moment when a player taps something in the lobby just as a greeting is about to
 * appear. TapAsItComes queues two greetings, closes the first and taps a fixed place shortly
 * afterwards, while the second is on its way. The tap has to win: the greeting vanishes and comes
 * back once the player is in the lobby again. A greeting completes only when its window is closed,
 * and the tests wait for that to know that the sequence has moved on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Profile.Community;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home;

public sealed class CalledBackGreetingTests : IDisposable
{
    private const string Window = "ComingSoon";
    private const string Page = "News page";

    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The delays from 0.2 to 0.5 seconds put the tap at different points of the greeting's
    /// arrival. The last column names the button that leads home from whatever the tap opened.
    /// </summary>
    [Theory]
    [InlineData("Play", 0.2, Window, "Close")]
    [InlineData("Play", 0.5, Window, "Close")]
    [InlineData("Play", 0.4, Page, "Close")]
    [InlineData("Play", 0.4, FBCommunityPopUp.Name, "Close")]
    [InlineData("Profile", 0.3, Window, "Close")]
    [InlineData("garden", 0.4, Window, "Close")]
    [InlineData("TAB_DAILY", 0.4, Window, "TAB_HOME")]
    public void Who_taps_as_a_greeting_comes_gets_what_they_tapped_and_the_greeting_at_home(string target, double seconds, string window, string wayHome)
    {
        var greeting = TapAsItComes(target, seconds, window);
        _game.Run(3);
        Assert.False(_game.IsVisible(window));
        // Either a window stands in front of the lobby or the player has left its main screen; if
        // neither holds, the tap was lost.
        Assert.True(_game.Get<ILobbyFront>() is { HasWindow: true } or { IsInMainScreen: false });

        _game.Press(wayHome);
        _game.PressWhenReady($"{window}/Close");
        _game.RunUntil(() => greeting.IsCompleted);
        _game.Run(3);
        Assert.False(_game.IsVisible(window));
    }

    [Fact]
    public void One_that_was_called_back_for_a_level_comes_after_it()
    {
        var greeting = TapAsItComes("Play", 0.4, Window);
        _game.PressWhenReady("PlayLevel");
        _game.RunUntil(() => _game.IsInLevel);
        _game.WinLevel();
        // The level is won but the player is not home yet, so the greeting must still be held
        // back.
        Assert.False(_game.IsVisible(Window));

        _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        _game.PressWhenReady($"{Window}/Close");
        _game.RunUntil(() => greeting.IsCompleted);
    }

    /// <summary>Closes a greeting before it, and taps where something stands in the lobby, whatever comes up there.</summary>
    private Greeting TapAsItComes(string target, double seconds, string window)
    {
        // Worked out before any greeting is up, because the later tap goes to this place and not
        // to the element itself.
        var place = ((Element)_game.Find(target)!).WorldRect.Center + Display.Size / 2;
        var greeting = new Greeting(window);
        // The first greeting uses the plain window whatever the second one shows; closing it lets
        // the sequence go on, and the delay counts from there.
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new Greeting(Window));
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, greeting);
        _game.PressWhenReady($"{Window}/Close");
        _game.Run(seconds);
        _game.PressAt(place);
        return greeting;
    }

    /// <summary>
    /// The tappable ground fills the page, so this greeting covers the lobby completely, unlike the
    /// smaller windows.
    /// </summary>
    [Template("tests/news-page")]
    private static SceneObject BuildPage()
    {
        var view = new PageView();
        return new Slot(Page) { Inset = default, Content = [new Slot("Ground") { Inset = default, Tappable = true }, new CloseButton(view.Close), view] };
    }

    private sealed class PageView : PopupViewBase;

    private sealed class Greeting(string window) : GameAction(priority: 0)
    {
        protected override Turn UsualTurn => Turn.News;

        /// <summary>
        /// The community pop-up is handed Complete as a callback, while the other windows are
        /// awaited in Show. Both ways must end in Complete, or the tests would wait for the
        /// greeting in vain.
        /// </summary>
        public override void Run()
        {
            base.Run();
            if (window == FBCommunityPopUp.Name)
                UIContainer.Instance!.ScreenManager.OpenScreen(window, new FBCommunityPopUpArguments(default, Complete));
            else
                Show(new(window == Page ? "tests/news-page" : ComingSoonPopup.Asset)).Forget();
        }

        /// <summary>
        /// Completion hangs on the closing of the view, not on its appearance.
        /// </summary>
        private async Task Show(AddressableAsset asset)
        {
            var view = await QiroApplication.RootContainer.Resolve<IPopupService>().ShowAsync(asset, new ComingSoonViewData());
            await view!.WhenClosed();
            Complete();
        }
    }
}
