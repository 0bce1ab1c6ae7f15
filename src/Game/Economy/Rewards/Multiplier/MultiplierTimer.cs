using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Economy.Rewards.Multiplier;

/// <summary>Counts down how long levels still pay double, and says so when that is over.</summary>
public sealed class MultiplierTimer(Label timerText) : Component
{
    private readonly SecondsToWatchFormatHandler _words = new(timerText);

    protected override void OnEnable()
    {
        UpdateRunner.SecondsUpdate += Tick;
        ShowTimeLeft();
    }

    protected override void OnDisable() => UpdateRunner.SecondsUpdate -= Tick;

    private void Tick()
    {
        if (!ShowTimeLeft())
            SignalBus.Get<RefreshPlayButtonUISignal>().Invoke();
    }

    private bool ShowTimeLeft()
    {
        if (ServiceLocator.Get<IRewardMultiplierService>()?.TryGetRemainingSeconds(out var remaining) != true)
            return false;

        _words.Update((int)remaining.TotalSeconds);
        return true;
    }
}
