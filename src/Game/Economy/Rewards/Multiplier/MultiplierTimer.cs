using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Economy.Rewards.Multiplier;

/// <summary>Counts down how long levels still pay double, and says so when that is over.</summary>
public sealed class MultiplierTimer(Label timerText) : Component, IUpdate
{
    private readonly SecondsToWatchFormatHandler _words = new(timerText);

    public void Update()
    {
        if (ServiceLocator.Get<IRewardMultiplierService>()?.TryGetRemainingSeconds(out var remaining) == true)
            _words.Update((int)remaining.TotalSeconds);
        else
            SignalBus.Get<RefreshPlayButtonUISignal>().Invoke();
    }
}
