using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Play;

/// <summary>What an attempt tells the rest of the game, and how long it says it took.</summary>
public sealed class AttemptStepsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();
    private readonly Subscriptions _subscriptions = new();
    private readonly List<string> _steps = [];

    public AttemptStepsTests()
    {
        Note<LevelEntranceDetails>("prepare", add => EventManager.PreLevelInitializeEvent += add, remove => EventManager.PreLevelInitializeEvent -= remove);
        Note<LevelEntranceDetails>("initialize", add => EventManager.LevelInitializeEvent += add, remove => EventManager.LevelInitializeEvent -= remove);
        Note<LevelEntranceDetails>("start", add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove);
        Note<LevelEntranceDetails>("restart", add => EventManager.LevelRestartEvent += add, remove => EventManager.LevelRestartEvent -= remove);
        Note<LevelLostEventParams>("fail", add => EventManager.LevelFailEvent += add, remove => EventManager.LevelFailEvent -= remove);
        Note<LevelReviveParams>("revive", add => EventManager.LevelReviveEvent += add, remove => EventManager.LevelReviveEvent -= remove);
        Note<LevelCancelParams>("cancel", add => EventManager.LevelCancelledEvent += add, remove => EventManager.LevelCancelledEvent -= remove);
        Note<LevelWinParams>("win", add => EventManager.LevelWinEvent += add, remove => EventManager.LevelWinEvent -= remove);
        _subscriptions.On<LevelAttemptClosedSignal>(() => _steps.Add("closed")).On<LevelAttemptOverSignal>(() => _steps.Add("over"));
        _game.Get<ILevelResultService>().Register(result => _steps.Add($"{result.LevelKind}:{result.LevelResultKind}"));
    }

    private float Played => _game.Get<ILevelUpdateRunner>().TimeSinceLevelStart;

    public void Dispose()
    {
        _subscriptions.Clear();
        _game.Dispose();
    }

    [Theory]
    [InlineData(GameState.NORMALSEQUENCE, "Normal", "prepare initialize start restart")]
    [InlineData(GameState.DAILYQUEST, "Daily", "restart prepare initialize start")]
    public void Each_step_is_told_once_and_in_order_also_after_ten_restarts(GameState mode, string kind, string restart)
    {
        _game.Finish(_game.Get<GameStateManager>().StartGame(mode));
        Assert.Equal("prepare initialize start", TakeSteps());
        for (var i = 0; i < 10; i++)
        {
            FillHolder();
            _game.Get<EnvironmentManager>().RestartLevel();
            _game.Run(0.2f);
            Assert.Equal($"fail closed {kind}:Lose {restart} over", TakeSteps());
        }

        FillHolder();
        FillHolder();
        LevelManager.Instance!.PlayOn(isPaid: false, moreSeconds: 0);
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        _game.Run(1);
        Assert.Equal(mode == GameState.DAILYQUEST ? $"fail revive {kind}:Win win closed over" : $"fail revive win {kind}:Win closed over", TakeSteps());
    }

    [Fact]
    public void Leaving_ends_both_streaks_and_is_told_as_a_loss()
    {
        _game.WinLevel();
        _game.GoHome();
        Assert.Equal(1, _game.Get<IGeneralLevelWinStreakService>().GetGeneralLevelWinStreak());
        _game.EnterLevel();
        TakeSteps();
        _game.GoHome();
        Assert.Equal("cancel over closed Normal:Lose", TakeSteps());
        Assert.Equal((0, 0), (_game.Get<IGeneralLevelWinStreakService>().GetGeneralLevelWinStreak(), _game.Get<ILevelWinStreakService>().GetCurrentStep()));
    }

    [Fact]
    public void The_clock_counts_play_only_and_runs_again_after_a_play_on()
    {
        _game.EnterLevel();
        var before = Played;
        _game.Run(3);
        _game.LoseLevel();
        _game.Run(5);
        Assert.Equal(before + 3, Played, 0.1f);

        PlayerData.Coin = 10_000;
        _game.Press("PLAY_ON");
        _game.Run(4);
        Assert.Equal(before + 7, Played, 0.5f);

        SignalBus.Get<OnApplicationFocusSignal>().Invoke(false);
        var unfocused = Played;
        _game.Run(2);
        Assert.Equal(unfocused, Played);
    }

    private static void FillHolder() => SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);

    private void Note<T>(string step, Action<Action<T>> add, Action<Action<T>> remove) => _subscriptions.On(add, remove, _ => _steps.Add(step));

    private string TakeSteps()
    {
        var steps = string.Join(' ', _steps);
        _steps.Clear();
        return steps;
    }
}
