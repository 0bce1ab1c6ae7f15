namespace Oravine.Game.Base.Analytics.Sessions;

/// <summary>Keeps the time at which the game last ran, and reports at each later start the span from the first open to it.</summary>
public sealed class SessionDurationTracker(IAppCycleAnalyticsService analytics) : ITickable
{
    /// <summary>In frames.</summary>
    private const int SavePeriod = 300;

    private int _updateCount;
    private bool _hasBegun;

    public void Tick()
    {
        if (!_hasBegun)
            Begin();
        if (_updateCount == SavePeriod)
            SaveCurrentTime();
        _updateCount++;
    }

    private void Begin()
    {
        _hasBegun = true;
        if (!SessionDurationTrackerData.IsInitialized)
        {
            SessionDurationTrackerData.RecordFirstOpen();
            return;
        }

        analytics.SendOnSessionStartStat();
        SaveCurrentTime();
    }

    private void SaveCurrentTime()
    {
        SessionDurationTrackerData.LastActiveTime = Stage.Clock.LocalNow;
        _updateCount = 0;
    }
}
