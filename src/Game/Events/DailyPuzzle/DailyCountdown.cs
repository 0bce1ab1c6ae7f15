/*
 * Runs a LevelTimer in a scene object of its own and turns level events, pop-ups and pause signals
 * into stops and resumes of it. Begin puts timer and countdown under one owner on the stage before
 * it starts the timer, so End takes both away by destroying that owner. OnCreate ties the
 * subscriptions to this component.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The countdown of a day that has one. It rests while anything covers the level, and says when the time is up.</summary>
public sealed class DailyCountdown(LevelTimer timer, ScreenManager screens) : Component
{
    private int _pauses;

    public LevelTimer Timer => timer;

    public static DailyCountdown Begin(int seconds)
    {
        var timer = new LevelTimer(() => QuestData.GetOnLevelFailAddXSeconds());
        var countdown = new DailyCountdown(timer, UIContainer.Instance!.ScreenManager);
        Stage.Add(new SceneObject("Countdown") { timer, countdown });
        timer.Initialize(seconds);
        return countdown;
    }

    public void End() => Owner.DestroyNow();

    protected override void OnCreate() => Subscriptions.Of(this)
        .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, timer.LevelInitialize)
        .On<double>(add => EventManager.TimerChanged += add, remove => EventManager.TimerChanged -= remove, OnTimerChanged)
        .On(add => screens.PopUpOpenedInLevelEvent += add, remove => screens.PopUpOpenedInLevelEvent -= remove, StopOrResume)
        .On(add => screens.PopUpClosedInLevelEvent += add, remove => screens.PopUpClosedInLevelEvent -= remove, StopOrResume)
        .On<LevelPauseSignal>(() => CountPauses(+1))
        .On<LevelContinueSignal>(() => CountPauses(-1));

    private static void OnTimerChanged(double seconds)
    {
        if (seconds <= 0)
            SignalBus.Get<TimeBaseLevelTimeIsUpSignal>().Invoke();
    }

    private void CountPauses(int change)
    {
        // Held at zero so that a continue without a pause before it leaves no debt: from 0, -1
        // stays 0, and the next pause gives 1 and still stops the timer.
        _pauses = Math.Max(0, _pauses + change);
        StopOrResume();
    }

    // Pop-ups and adverts stand on top of each other, and the countdown rests until the last has gone.
    private void StopOrResume()
    {
        // Both conditions are read afresh at each event. After two pauses, one continue leaves 1
        // and the timer rests; at 0 a pop-up on top still holds it.
        if (_pauses > 0 || screens.Peek() is PopUp)
            timer.StopTimer();
        else
            timer.ResumeTimer();
    }
}
