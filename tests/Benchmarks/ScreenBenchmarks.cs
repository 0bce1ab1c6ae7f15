/*
 * Times how long screens take from the request to their first drawn frame, and what a frame costs
 * in a resting lobby or level. Most openings go through Measure, which takes one action to lay the
 * ground and one to put on the clock. The store has a loop of its own, since it may need several
 * frames to appear. The resting cases wait until things have settled and then return the bare
 * frame action.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Home.Collection;
using Oravine.Game.Home.Lobby.Map;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Oravine.Benchmarks;

internal static class ScreenBenchmarks
{
    [Benchmark("Frame of the resting lobby with its map", 4, NoGarbage = true)]
    private static Action RestingLobby(TestGame game)
    {
        (game.Level, game.HasPreviews, game.Toggles["vi_levels_map_lobby"]) = (27, true, true);
        game.Backend.Restart();
        game.SwitchTo("in the valley");
        // Waits for the sprite of level 27 + 49 = 76, so that its loading doesn't fall into the
        // measured frames.
        game.RunUntil(() => game.Get<ILobbyMapAssetsController>().IsSpriteLoaded(game.Level + 49));
        game.Run(5);
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }

    /// <summary>
    /// Going to the lobby first makes each call a real opening, even though the call before has
    /// left the settings open.
    /// </summary>
    [Benchmark("From the tap to the settings' first frame", 100)]
    private static Func<double> Opening(TestGame game) => () => Measure(
        () => game.Screens.OpenScreen(MenuManager.LobbyScreen),
        () => game.Screens.OpenScreen("SettingsPopUpLifeSystem"));

    [Benchmark("From the tap to the collection's first frame", 100)]
    private static Func<double> Collection(TestGame game) => () => Measure(
        () => game.Screens.OpenScreen(MenuManager.LobbyScreen),
        () => game.Screens.OpenScreen(CollectionScreen.Name));

    /// <summary>
    /// The opener is handed over as a method and not called here, so its work falls into the timed
    /// part.
    /// </summary>
    [Benchmark("From the tap to the first frame of the profile's editor", 100)]
    private static Func<double> EditingProfile(TestGame game) => () => Measure(
        () => game.Screens.OpenScreen(MenuManager.LobbyScreen), ProfileEditOpener.Open);

    [Benchmark("From the tap to the dynamic store's first frame", 100)]
    private static Func<double> Store(TestGame game)
    {
        game.Screens.OpenScreen(MenuManager.LobbyScreen);
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        return () =>
        {
            // Off the clock, the store of the previous call is closed and given a second, so that
            // each measurement starts with a closed store.
            new CloseStoreCommand(CloseStoreReason.UserClose).Execute();
            game.Run(1);
            frame();

            // The store takes its turn among the pop-ups, so it may open a frame later.
            var started = Stopwatch.GetTimestamp();
            new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute();
            // Up to three frames may pass before the store is on top; if it still isn't, the check
            // throws instead of drawing a fourth. Without this limit, a store that doesn't open
            // would keep the loop running forever.
            for (var frames = 0; game.TopScreen != DynamicStorePopUp.Name; frames++)
            {
                if (frames == 3)
                    throw new InvalidOperationException("The store has not opened");
                frame();
            }

            // The loop ends once the store is the top screen, which doesn't yet mean that it was
            // drawn. This frame draws it and is part of the time.
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }

    /// <summary>
    /// The ground here is the win screen, not the lobby. It is requested anew in each call, off the
    /// clock, before the chest's screen is timed.
    /// </summary>
    [Benchmark("From a full chest to the first frame of its opening", 100)]
    private static Func<double> OpeningChest(TestGame game) => () => Measure(
        () => game.Screens.OpenScreen(WinScreen.Name, new WinScreenArguments(new(20), WinScreenAction.GoToNextLevel)),
        () => game.Screens.OpenScreen(
            ChestClaimScreen.Name, new ChestClaimScreenArguments([new(100, 0, GiftType.Coin), new(1, 0, GiftType.Booster)], null, ChestType.ContentChest)));

    [Benchmark("Frame of a level with its bars while nothing happens", 4, NoGarbage = true)]
    private static Action Waiting(TestGame game)
    {
        var frame = DrawingBenchmarks.FrameOf(new Slot("Game") { Inset = default });
        game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        // Until everything has come in.
        for (var i = 0; i < 180; i++)
            frame();
        return frame;
    }

    /// <summary>
    /// Runs the first action and draws a frame off the clock, then times the second action together
    /// with one frame. This fits screens that are there at once: one that opens a few frames later
    /// would be timed without its content.
    /// </summary>
    private static double Measure(Action before, Action tapped)
    {
        // The screen with the button that is tapped has been drawn before.
        var frame = DrawingBenchmarks.FrameOf(new Slot("Lobby") { Inset = default, Content = [SmallButton.WithIcon("icons/gear")] });
        before();
        frame();
        var started = Stopwatch.GetTimestamp();
        tapped();
        frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }
}
