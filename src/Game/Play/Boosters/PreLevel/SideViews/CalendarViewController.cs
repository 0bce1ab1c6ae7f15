using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle;

namespace Oravine.Game.Play.Boosters.PreLevel.SideViews;

/// <summary>Shows the calendar before another try at a daily puzzle.</summary>
public sealed class CalendarViewController(SceneObject calendarContainer) : Component
{
    private IConfigDefaultsService _config = null!;

    [Inject]
    public void Inject(IConfigDefaultsService config) => _config = config;

    public void Activate(PreBoosterPopUpLocation location, GameState willOpenGameState)
    {
        var isDaily = willOpenGameState == GameState.DAILYQUEST;
        calendarContainer.Active = isDaily && location == PreBoosterPopUpLocation.FailScreen;
        if (isDaily && _config.GetToggle("new_daily_puzzle", false))
            SignalBus.Get<DailyPuzzleRetryScreenOpenedSignal>().Invoke();
    }
}
