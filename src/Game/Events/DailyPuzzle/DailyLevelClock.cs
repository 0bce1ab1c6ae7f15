/*
 * Keeps the advert timer and the optional countdown of a daily level in step with the attempt.
 * LevelInitialized leads to Begin, which clears what the last level left and sets up anew; a fail
 * pauses both, a revive lets them go on, and the end of the attempt drops them. The signals also
 * arrive in levels that aren't daily, so the handlers must cope with fields that are null.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>What runs by the clock in a daily level: the countdown, where the day has one, and the adverts.</summary>
public sealed class DailyLevelClock(
    IDailyPuzzleController puzzles, GameStateManager gameState, AdsManager ads, TimeBaseLevelViewProvider views) : IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private InGameAdsController? _adverts;
    private LevelTimer? _countdown;
    private ScreenManager? _screens;
    private bool _isLevelPaused;

    public Task InitializeAsync()
    {
        EventManager.LevelInitialized += Begin;
        EventManager.TimerChanged += OnTimerChanged;
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelFailedSignal>(), Pause);
        _subscriptions.On(SignalBus.Get<LevelReviveSignal>(), GoOn);
        _subscriptions.On(SignalBus.Get<LevelAttemptOverSignal>(), End);
        _subscriptions.On(SignalBus.Get<LevelPauseSignal>(), () => SetLevelPaused(true));
        _subscriptions.On(SignalBus.Get<LevelContinueSignal>(), () => SetLevelPaused(false));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        EventManager.LevelInitialized -= Begin;
        EventManager.TimerChanged -= OnTimerChanged;
        _subscriptions.Clear();
        // Without this, a countdown still on the stage would outlive the service that stops it.
        End();
        return Task.CompletedTask;
    }

    public void Tick() => _adverts?.CustomUpdate();

    private void Begin()
    {
        // Comes before the check of the game state, so a level of another kind also drops what a
        // daily one left, and StopOrResume is never subscribed twice.
        End();
        if (gameState.GameState != GameState.DAILYQUEST)
            return;
        _adverts = new(() => ads.ShowInter(ignoreConditions: true));
        _adverts.StartTimer();
        // Without a timer in QuestData, a level or a duration above zero, the day has adverts
        // only, and _countdown and _screens stay null.
        if (!QuestData.IsTimer() || puzzles.GetQuest(puzzles.CurrentSelectedDay).levelModel is not { duration: > 0 } level)
            return;

        _countdown = new(() => QuestData.GetOnLevelFailAddXSeconds());
        Stage.Add(new SceneObject("Countdown") { _countdown });
        _countdown.Initialize(level.duration);
        _countdown.LevelInitialize(new(GameState.DAILYQUEST));
        // Kept in a field so that End unsubscribes from the very manager that was subscribed to
        // here.
        _screens = UIContainer.Instance!.ScreenManager;
        _screens.PopUpOpenedInLevelEvent += StopOrResume;
        _screens.PopUpClosedInLevelEvent += StopOrResume;
        views.TimerView?.PlayIntroScenario();
    }

    private void SetLevelPaused(bool isPaused)
    {
        _isLevelPaused = isPaused;
        StopOrResume();
    }

    // Pop-ups and adverts stand on top of each other, and the countdown rests until the last has gone.
    private void StopOrResume()
    {
        if (_isLevelPaused || _screens?.Peek() is PopUp)
            _countdown?.StopTimer();
        else
            _countdown?.ResumeTimer();
    }

    private void OnTimerChanged(double seconds)
    {
        // TimerChanged is a shared event, so a zero counts only while this class has a countdown
        // of its own.
        if (_countdown != null && seconds <= 0)
            SignalBus.Get<TimeBaseLevelTimeIsUpSignal>().Invoke();
    }

    private void Pause()
    {
        _adverts?.PauseTimer();
        _countdown?.LevelFail(new(gameState.LastFailReason ?? FailReason.STACKOVERSHOOT));
    }

    private void GoOn()
    {
        _adverts?.StartTimer();
        _countdown?.LevelRevive(new(gameState.LastFailReason ?? FailReason.STACKOVERSHOOT));
    }

    private void End()
    {
        // The owner and the handlers are let go while the fields still point at them, and the
        // fields are cleared last. A second call finds only nulls and does nothing, so Begin, the
        // signal and DeinitializeAsync can each call it.
        _countdown?.Owner.Destroy();
        _screens?.PopUpOpenedInLevelEvent -= StopOrResume;
        _screens?.PopUpClosedInLevelEvent -= StopOrResume;
        (_adverts, _countdown, _screens) = (null, null, null);
    }
}
