/*
 * Taps random visible buttons of the lobby 800 times, then checks that everything can still be
 * closed, that no error was logged and that a level can be entered. The seed fixes the choices, so
 * a failing run can be repeated.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Plants;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home;

/// <summary>The whole lobby under the fingers of somebody who taps everything.</summary>
public sealed class BusyLobbyTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    public void Dispose() => _game.Dispose();

    [Theory, InlineData(1), InlineData(2)]
    public void Whatever_is_tapped_the_way_home_stays_open(int seed)
    {
        PlayerData.Progress = 34;
        _game.Get<EnvironmentManager>().ReturnToLobbyNow();
        var dice = new Random(seed);
        for (var i = 0; i < 800; i++)
        {
            // Happens sixteen times, at 0, 50 and so on up to 750, with random arguments.
            if (i % 50 == 0)
                UIContainer.Instance!.ScreenManager.OpenScreen(PlantPopUp.Name, new PlantPopUpArguments(Stage.Clock.LocalNow, dice.Next(2) == 0, isAllDaysCompleted: true));
            // Gathered anew for each tap, since the one before may have opened or closed
            // something. At least one button must be visible, or the index below throws.
            var buttons = Stage.FindAll<Button>().Where(button => button.Name is not ("Play" or "Now" or "Play day") && HeadlessHost.IsVisible(button)).ToList();
            // The rectangle is measured from the middle of the display and PressAt from its
            // corner, hence the shift by half the size.
            _game.PressAt(buttons[dice.Next(buttons.Count)].WorldRect.Center + Display.Size / 2);
            _game.Run(dice.Next(3) * 0.1);
        }

        // Twenty rounds at most, so a screen that refuses to close can't keep the test running
        // forever.
        for (var i = 0; i < 20 && UIContainer.Instance!.ScreenManager.Peek()?.GetName() != MenuManager.LobbyScreen; i++)
        {
            _game.Run(1);
            // Several may be open, one in front of the other.
            if (UIContainer.Instance.ScreenManager.Peek()?.GetBelow<CloseButton>() is { } close)
                _game.PressAt(close.WorldRect.Center + Display.Size / 2);
            else
                _game.Press("Close");
        }

        _game.Run(1);
        Assert.DoesNotContain(_game.Logged, line => line.Level >= LogLevel.Error);
        _game.Press("Play");
        _game.PressWhenReady("PlayLevel");
        _game.Run(3);
        Assert.True(_game.Get<GameStateManager>().IsInLevel);
    }
}
