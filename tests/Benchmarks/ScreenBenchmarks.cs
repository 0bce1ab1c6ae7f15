using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Store;
using Oravine.Game.Home.Collection;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Oravine.Benchmarks;

internal static class ScreenBenchmarks
{
    [Benchmark("From the tap to the settings' first frame", 100)]
    private static Func<double> Opening() => () => Measure(
        () => UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen),
        () => UIContainer.Instance!.ScreenManager.OpenScreen("SettingsPopUpLifeSystem"));

    [Benchmark("From the tap to the collection's first frame", 100)]
    private static Func<double> Collection() => () => Measure(
        () => UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen),
        () => UIContainer.Instance!.ScreenManager.OpenScreen(CollectionScreen.Name));

    [Benchmark("From the tap to the first frame of the profile's editor", 100)]
    private static Func<double> EditingProfile() => () => Measure(
        () => UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen), ProfileEditOpener.Open);

    [Benchmark("From the tap to the store's first frame", 100)]
    private static Func<double> Store() => () => Measure(
        () => UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen),
        () => new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute());

    [Benchmark("From a cleared board to the win screen's first frame", 100)]
    private static Func<double> Winning() => () => Measure(
        () => Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE)),
        () => UIContainer.Instance!.ScreenManager.OpenScreen(WinScreen.Name, new WinScreenArguments(new(20), WinScreenAction.GoToNextLevel)));

    [Benchmark("From a full chest to the first frame of its opening", 100)]
    private static Func<double> OpeningChest() => () => Measure(
        () => UIContainer.Instance!.ScreenManager.OpenScreen(WinScreen.Name, new WinScreenArguments(new(20), WinScreenAction.GoToNextLevel)),
        () => UIContainer.Instance!.ScreenManager.OpenScreen(
            ChestClaimScreen.Name, new ChestClaimScreenArguments([new(100, 0, GiftType.Coin), new(1, 0, GiftType.Booster)], null, ChestType.ContentChest)));

    [Benchmark("From the win screen to the next level's first frame", 150)]
    private static Func<double> GoingOn() => () => Measure(
        () => Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE)),
        () => Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE)));

    [Benchmark("Frame of a level with its bars while nothing happens", 4, NoGarbage = true)]
    private static Action Waiting()
    {
        QiroApplication.StartServices();
        var frame = DrawingBenchmarks.FrameOf(new Slot("Game") { Inset = default });
        Engine.Scenes.Stage.Add(UIContainer.Build());
        Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE));
        // Until everything has come in.
        for (var i = 0; i < 180; i++)
            frame();
        return frame;
    }

    private static EnvironmentManager Environment => QiroApplication.RootContainer.Resolve<EnvironmentManager>();

    private static double Measure(Action before, Action tapped)
    {
        QiroApplication.StartServices();
        // The screen with the button that is tapped has been drawn before.
        var frame = DrawingBenchmarks.FrameOf(new Slot("Lobby") { Inset = default, Content = [SmallButton.WithIcon("icons/gear")] });
        Engine.Scenes.Stage.Add(UIContainer.Build());
        before();
        frame();
        var started = Stopwatch.GetTimestamp();
        tapped();
        frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }
}
