using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>Somebody who taps every booster and every shooter as fast as they can.</summary>
public sealed class BusyBoosterTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _game = QiroApplication.StartServices();

    public BusyBoosterTests()
    {
        foreach (var load in (Action[])[() => PlayerData.LoadData(), () => LifeSystemData.LoadData(), () => LevelHistoryData.LoadData(), () => BoosterData.LoadData()])
            load();
        _game.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["boosters_magnet_on"] = true }, null);
        _game.Spawn(UIContainer.Template);
    }

    public void Dispose()
    {
        ServiceLocator.Clear();
        _host.Finish(QiroApplication.Shutdown());
        _host.Dispose();
    }

    [Theory, InlineData(3), InlineData(12)]
    public void Whatever_is_tapped_the_level_can_be_played_on(int seed)
    {
        var random = new Random(seed);
        PlayerData.Progress = seed * 7 % 60;
        PlayerData.Coin = 1_000_000;
        var levels = _game.Resolve<VedevIvuveLevelManager>();
        var uses = 0;
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Subscribe(Count);
        _game.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        _host.Run(2);
        for (var tap = 0; tap < 400 && levels.LevelState == LevelState.InLevel; tap++)
        {
            // The bar at the foot, or the shooters above it.
            var y = random.Next(2) == 0 ? random.Next(60, 230) : random.Next(300, 1100);
            _host.PressAt(random.Next(100, 1025), y);
            _host.Run(random.NextDouble() * 0.4);
        }

        if (_host.IsVisible("Cancel booster"))
            _host.Press("Cancel booster");
        _host.Run(3);
        var isPlayingItselfOut = _game.Resolve<IVedevIvuveController>().CurrentLevelState!.IsInFastLoopAnimation.Value;
        if (levels.LevelState == LevelState.InLevel && isPlayingItselfOut)
            _host.RunUntil(() => levels.LevelState == LevelState.LevelWon);
        if (levels.LevelState == LevelState.InLevel)
            Assert.Equal((false, true), (_game.Resolve<IVedevIvuveUILockService>().IsLocked, _host.IsVisible("Merger")));
        Assert.DoesNotContain(_host.Logged, line => line.Level >= LogLevel.Error);
        Assert.InRange(uses, 5, 400);
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Unsubscribe(Count);

        void Count(BoosterType type) => uses++;
    }
}
