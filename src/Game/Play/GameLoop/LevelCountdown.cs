using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The countdown of a level that has one. It rests while anything covers the level, and says when the time is up.</summary>
public sealed class LevelCountdown(LevelTimer timer, ScreenManager screens) : Component
{
    private int _pauses;

    public LevelTimer Timer => timer;

    public static LevelCountdown Begin(int seconds, SceneObject parent, Action<float, float> reportTime)
    {
        var timer = new LevelTimer(() => QiroApplication.RootContainer.Resolve<IAreYouSureReviveService>().GetReviveSeconds(), reportTime);
        var countdown = new LevelCountdown(timer, UIContainer.Instance!.ScreenManager);
        parent.Add(new SceneObject("Countdown") { timer, countdown });
        timer.Initialize(seconds);
        return countdown;
    }

    public void End() => Owner.DestroyNow();

    protected override void OnCreate()
    {
        var (opened, closed) = (screens.ScreenOpenedEventHandler, screens.ScreenClosedEventHandler);
        Subscriptions.Of(this)
            .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, timer.LevelInitialize)
            .On<double>(add => EventManager.TimerChanged += add, remove => EventManager.TimerChanged -= remove, OnTimerChanged)
            .On(add => opened.PopUpOpenedInLevelEvent += add, remove => opened.PopUpOpenedInLevelEvent -= remove, StopOrResume)
            .On(add => closed.PopUpClosedInLevelEvent += add, remove => closed.PopUpClosedInLevelEvent -= remove, StopOrResume)
            .On<LevelPauseSignal>(() => CountPauses(+1))
            .On<LevelContinueSignal>(() => CountPauses(-1))
            .On<PromotionTriggeredSignal>(() => CountPauses(+1))
            .On<PromotionPopupClosedSignal>(() => CountPauses(-1))
            .On<LevelReviveSignal>(StopOrResume);
    }

    private static void OnTimerChanged(double seconds)
    {
        if (seconds <= 0)
            SignalBus.Get<TimeBaseLevelTimeIsUpSignal>().Invoke();
    }

    private void CountPauses(int change)
    {
        _pauses = Math.Max(0, _pauses + change);
        StopOrResume();
    }

    // Pop-ups and adverts stand on top of each other, and the countdown rests until the last has gone.
    private void StopOrResume()
    {
        if (_pauses > 0 || screens.Peek() is PopUp)
            timer.StopTimer();
        else
            timer.ResumeTimer();
    }
}
