using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play;

public sealed class TimedLevelTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly List<string> _told = [];
    private readonly string _board = Path.GetTempFileName();

    public TimedLevelTests()
    {
        (PlayerData.Progress, PlayerData.Coin) = (5, 1000);
        SignalBus.Get<TimeBaseLevelTimeStoppedSignal>().Subscribe(_told.Add);
    }

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    private GameStateManager Levels => _game.Get<GameStateManager>();

    private static TimeBaseLevelTimerView Clock => Stage.FindAll<TimeBaseLevelTimerView>()[0];

    public void Dispose()
    {
        SignalBus.Get<TimeBaseLevelTimeStoppedSignal>().Unsubscribe(_told.Add);
        _game.Dispose();
        TestLevelService.Board = null;
        File.Delete(_board);
    }

    [Fact]
    public void The_clock_runs_from_the_first_tap_stands_under_pop_ups_and_warns_before_the_end()
    {
        Begin(40);
        _game.Run(5);
        Assert.Equal(("00:40", TimeBaseLevelTimerState.None), (Clock.Counter.Shown, Clock.State));
        Tap();
        _game.Run(5.5);
        Assert.Equal(("00:35", TimeBaseLevelTimerState.Idle), (Clock.Counter.Shown, Clock.State));
        _game.Run(25);
        Assert.Equal(("00:10", TimeBaseLevelTimerState.Alert), (Clock.Counter.Shown, Clock.State));

        Screens.OpenScreen(AreYouSurePopUp.Name);
        _game.Run(20);
        Assert.Equal(("00:10", TimeBaseLevelTimerState.IdleAlert), (Clock.Counter.Shown, Clock.State));
        Assert.Single(_told);
        Screens.CloseScreen(AreYouSurePopUp.Name);
        _game.Run(7);
        Assert.Equal(TimeBaseLevelTimerState.FastAlert, Clock.State);
    }

    [Fact]
    public void Time_that_runs_out_loses_the_level_and_can_be_bought_again()
    {
        Begin(10);
        Tap();
        _game.Run(14);
        Assert.Equal((LevelState.LevelFailed, "Out of time"), (Levels.LevelState, _game.Text("Banner")));

        _game.Press("PLAY_ON");
        _game.Run(2);
        Assert.Equal((LevelState.InLevel, 100), (Levels.LevelState, PlayerData.Coin));
        Assert.InRange(int.Parse(Clock.Counter.Shown[3..]), 28, 30);
        _game.Run(31);
        Assert.Equal(LevelState.LevelFailed, Levels.LevelState);
    }

    [Fact]
    public void No_time_runs_out_while_the_level_plays_itself_to_its_end()
    {
        Begin(10);
        Tap();
        _game.Run(1);
        _game.Get<IVedevIvuveController>().CurrentLevelState!.EnterFastLoopAnimation();
        _game.Run(14);
        Assert.NotEqual(LevelState.LevelFailed, Levels.LevelState);
    }

    [Fact]
    public void A_won_level_runs_out_no_more_and_the_next_one_has_no_clock()
    {
        Begin(10);
        Tap();
        _game.Run(9);
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        _game.Run(10);
        Assert.Equal(LevelState.LevelWon, Levels.LevelState);

        Begin(0);
        Tap();
        _game.Run(15);
        Assert.Equal((LevelState.InLevel, false), (Levels.LevelState, Stage.FindAll<TimeBaseLevelTimerView>().Count > 0));
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(0, false)]
    public void Only_a_level_against_the_clock_pauses_when_the_player_leaves_the_window(int duration, bool isPaused)
    {
        Begin(duration);
        foreach (var hasFocus in (bool[])[false, true])
        {
            Platform.Focus(hasFocus);
            _game.Run(1);
        }

        Assert.Equal(isPaused, _game.IsVisible("RESUME"));
    }

    private void Begin(int duration)
    {
        var board = Directory.GetFiles(ContentFolder.File("boards")).Order(StringComparer.Ordinal).First();
        File.WriteAllText(_board, File.ReadAllText(board).Insert(1, $"\"duration\":{duration},"));
        TestLevelService.Board = _board;
        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        _game.Run(3);
    }

    private static void Tap() => SignalBus.Get<VedevIvuveBoardClickedSignal>().Invoke(default);
}
