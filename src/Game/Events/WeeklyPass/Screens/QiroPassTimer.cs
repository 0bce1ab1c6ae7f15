using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Counts down to the end of the week while it can be seen.</summary>
public sealed class QiroPassTimer(TimerEndDateTimeUpdater timer) : Component
{
    private QiroPassController _pass = null!;

    /// <summary>A pill with the time and a clock.</summary>
    public static Pill Make()
    {
        var pill = Pill.Timer();
        var updater = new TimerEndDateTimeUpdater();
        pill.Add(new SecondsToWatchTimerUI(pill.Label));
        pill.Add(updater);
        pill.Add(new QiroPassTimer(updater));
        return pill;
    }

    [Inject]
    public void Inject(QiroPassController pass) => _pass = pass;

    protected override void OnEnable()
    {
        _pass.UpdateInfo();
        _pass.SubscribeOnInfoChanged(OnInfoChanged);
        timer.Initialize(_pass.GetLastInfo().endDateTime);
    }

    protected override void OnDisable() => _pass.UnsubscribeOnInfoChanged(OnInfoChanged);

    private void OnInfoChanged(QiroPassStateInfo info) => timer.SetEndTime(info.endDateTime);
}
