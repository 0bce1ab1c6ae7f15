/*
 * Checks the parts that stand beside the main content of a pop-up before a level: cups, win
 * streak, calendar and explanation. The parts are mostly built alone and activated with a game
 * state, without opening the pop-up around them. Place gives a part its services and puts it on
 * the stage, after which a test reads what it shows. xUnit makes a new instance for each test
 * case, so the game in _game is started and disposed per case and nothing carries over.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Boosters.PreLevel.SideViews;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.WinStreak.Views;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>The parts that a pop-up before a level may hold beside its own.</summary>
public sealed class PreLevelSideViewTests : IDisposable
{
    /// <summary>
    /// Pass is bound before the start, so that the cups view finds cups to claim; otherwise it
    /// would depend on a real pass being under way.
    /// </summary>
    private readonly TestGame _game = new TestGame { Level = 20, Bind = bind => bind.Single<Pass>().AsInterfaces() }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_attempt_promises_a_cup_less_and_a_daily_puzzle_none()
    {
        var cups = Place(new QiroPassCupsView());
        // The attempt number rises after each look, so the cups fall from 3 to 2 to 1 and then
        // stay: the fourth attempt still promises one.
        foreach (var expected in new[] { 3, 2, 1, 1 })
        {
            cups.Activate(GameState.NORMALSEQUENCE);
            Assert.Equal(expected, cups.GetAllBelow<Picture>().Count(picture => picture.Name == "Cup"));
            _game.Get<ILevelAttemptNumberService>().IncreaseLevelAttemptNumber();
        }

        cups.Activate(GameState.DAILYQUEST);
        Assert.False(cups.Active);
    }

    [Fact]
    public void The_win_streak_shows_as_lost_before_another_try()
    {
        // A level has to be won first, or there would be no streak whose loss could show.
        _game.WinLevel();
        var selector = new WinStreakUIModuleSelector();
        var streak = new WinStreakProgressController(selector);
        Place(new Slot { Content = [selector, streak] });
        // Joins the values of the bars into one string, so that two situations can be compared
        // without fixing the numbers themselves.
        string Shown(bool isFromContinue, GameState now)
        {
            streak.Activate(GameState.NORMALSEQUENCE, isFromContinue, now);
            Assert.True(streak.IsVisualizerActive());
            return string.Join(' ', selector.GetAllBelow<ProgressBar>().Select(bar => bar.Value));
        }

        // Going on from a won level shows the same streak as coming from the lobby. The next line
        // differs only in isFromContinue, which makes it another try after a loss.
        Assert.Equal(Shown(isFromContinue: true, GameState.NORMALSEQUENCE), Shown(isFromContinue: false, GameState.LOBBY));
        Assert.NotEqual(Shown(isFromContinue: true, GameState.NORMALSEQUENCE), Shown(isFromContinue: false, GameState.NORMALSEQUENCE));
        streak.Activate(GameState.DAILYQUEST, isFromContinue: false, GameState.LOBBY);
        Assert.False(streak.IsVisualizerActive());
    }

    /// <summary>
    /// The view and the report follow different rules: the second case hides the calendar in the
    /// lobby but still sends the signal, as the state is a daily puzzle. Only the third case, an
    /// ordinary level, sends none.
    /// </summary>
    [Theory]
    [InlineData(PreBoosterPopUpLocation.FailScreen, GameState.DAILYQUEST, true, 1)]
    [InlineData(PreBoosterPopUpLocation.Lobby, GameState.DAILYQUEST, false, 1)]
    [InlineData(PreBoosterPopUpLocation.FailScreen, GameState.NORMALSEQUENCE, false, 0)]
    public void The_calendar_stands_only_before_another_try_at_a_day(PreBoosterPopUpLocation location, GameState gameState, bool isShown, int reports)
    {
        var (calendar, opened) = (new Slot(), 0);
        using var listening = new Subscriptions().On<DailyPuzzleRetryScreenOpenedSignal>(() => opened++);
        _game.Services.Create<CalendarViewController>(calendar).Activate(location, gameState);
        Assert.Equal((isShown, reports), (calendar.Active, opened));
    }

    [Fact]
    public void The_explanation_unfolds_anew_each_time()
    {
        // The second round shows that the steps start folded again and do not keep the full scale
        // from the first.
        for (var i = 0; i < 2; i++)
        {
            _game.Screens.OpenScreen(PreBoosterInfoPopUp.Name);
            var popUp = (PreBoosterInfoPopUp)_game.Screens.Peek()!;
            var steps = popUp.Owner.GetAllBelow<QiroPassInfoPopUpElement>();
            _game.Run(0.4);
            // The steps unfold one after the other: at 0.4 the first has its full scale while the
            // last is still at 0.
            Assert.Equal((1, 0), (steps[0].Owner.Scale.X, steps[^1].Owner.Scale.X));
            _game.Run(2);
            Assert.All(steps, step => Assert.Equal(1, step.Owner.Scale.X));
            _game.PressAt(Display.Size / 2);
            _game.Step();
            Assert.False(popUp.IsShown);
        }
    }

    /// <summary>
    /// Services are injected before the part joins the stage, so that it never runs there without
    /// them.
    /// </summary>
    private T Place<T>(T part) where T : SceneObject
    {
        _game.Services.InjectTree(part);
        Stage.Add(part);
        return part;
    }

    private sealed class Pass : IQiroPassClaimableCups
    {
        public bool IsAvailableToClaimCups() => true;
    }
}
