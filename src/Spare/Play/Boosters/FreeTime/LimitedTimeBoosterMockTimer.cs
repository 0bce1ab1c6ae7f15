using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.Play.Boosters.Buttons;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>Counts a booster's time down for show, beside a <see cref="TimerEndDateTimeUpdater"/>, and lets its button go on at the end.</summary>
public sealed class LimitedTimeBoosterMockTimer : Component
{
    private BoosterType _boosterType;

    private TimerEndDateTimeUpdater Updater => Get<TimerEndDateTimeUpdater>()!;

    public void Initialize(TimeSpan totalTime, BoosterType boosterType)
    {
        _boosterType = boosterType;
        Updater.EndDateTimeTimeOutAction -= OnTimeOut;
        Updater.EndDateTimeTimeOutAction += OnTimeOut;
        Updater.Initialize(ServerClock.Current.LosAngeles + totalTime);
    }

    private void OnTimeOut() => SignalBus.Get<BoosterButtonTimerPauseSignal>().Invoke(_boosterType, BoosterTimerStateKind.Continue);
}

/// <summary>Which time a tutorial shows on a booster: its own, or one for show.</summary>
public sealed record LimitedTimeBoosterTutorialTimerData(bool ShouldShowOriginalTimer, BindableProperty<TimeSpan> OriginalTimer, TimeSpan MockDuration);

/// <summary>Whether a booster's time ran when the level began, and its free use is still there.</summary>
public sealed class LimitedBoosterLevelDataHandler
{
    public bool StateTimedWhenEnterLevel { get; private set; }

    public bool CanUseTimed() => StateTimedWhenEnterLevel;

    public void SetStateTimedWhenEnterLevel() => StateTimedWhenEnterLevel = true;

    public void SetStateNotTimedWhenEnterLevel() => StateTimedWhenEnterLevel = false;

    public void UseInLevel() => StateTimedWhenEnterLevel = false;
}
