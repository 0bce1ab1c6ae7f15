using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Tells of midnight: the months go by the backend's clock, the older day quests by the player's.</summary>
public sealed class DayWatch(ITimeProvider time) : ITickable
{
    private (DateTime Server, DateTime Device)? _today;

    public void Tick()
    {
        var today = (time.ServerTimeDate.Date, time.Now.Date);
        var isNew = _today != null && _today != today;
        _today = today;
        if (isNew)
            SignalBus.Get<DailyPuzzleDayChangedSignal>().Invoke();
    }
}
