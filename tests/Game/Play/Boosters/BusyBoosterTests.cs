/*
 * Presses up to 400 random points of a level and then requires it to be decided, to finish by
 * itself or to be open for play. A fixed seed chooses both the taps and the player's progress, so
 * a failing run can be repeated. Successful uses are counted through a signal, to show that the
 * taps did reach boosters, and the log must hold no errors.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>Somebody who taps every booster and every shooter as fast as they can.</summary>
public sealed class BusyBoosterTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    public BusyBoosterTests() => _game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["boosters_magnet_on"] = true }, null);

    public void Dispose() => _game.Dispose();

    [Theory, InlineData(3), InlineData(12)]
    public void Whatever_is_tapped_the_level_can_be_played_on(int seed)
    {
        var random = new Random(seed);
        // Seed 3 gives progress 21, and seed 12 gives 84 % 60 = 24.
        PlayerData.Progress = seed * 7 % 60;
        TestBoards.Load();
        PlayerData.Coin = 1_000_000;
        var levels = _game.Get<GameStateManager>();
        var uses = 0;
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Subscribe(Count);
        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        _game.Run(2);
        for (var tap = 0; tap < 400 && levels.LevelState == LevelState.InLevel; tap++)
        {
            // The bar at the foot, or the shooters above it.
            var y = random.Next(2) == 0 ? random.Next(60, 230) : random.Next(300, 1100);
            _game.PressAt(random.Next(100, 1025), y);
            // Pauses stay below 0.4 seconds, so many taps fall into running animations.
            _game.Run(random.NextDouble() * 0.4);
        }

        // A booster that still waits for a choice is taken back first, as the interface is
        // expected to be unlocked below.
        if (_game.IsVisible("Cancel booster"))
            _game.Press("Cancel booster");
        _game.Run(3);
        var isPlayingItselfOut = _game.Get<IVedevIvuveController>().CurrentLevelState!.IsInFastLoopAnimation.Value;
        if (levels.LevelState == LevelState.InLevel && isPlayingItselfOut)
            _game.RunUntil(() => levels.LevelState == LevelState.LevelWon);
        // The state is asked again, because the wait above may have ended the level.
        if (levels.LevelState == LevelState.InLevel)
            Assert.Equal((false, true), (_game.Get<IVedevIvuveUILockService>().IsLocked, _game.IsVisible("Merger")));
        Assert.DoesNotContain(_game.Logged, line => line.Level >= LogLevel.Error);
        // Fewer than five uses would mean that the run tested little; 400 is the number of taps.
        Assert.InRange(uses, 5, 400);
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Unsubscribe(Count);

        void Count(BoosterType type) => uses++;
    }
}
