namespace Oravine.Game.LiveOps.Sales;

/// <summary>The windows of one player's run of a sale, in Unix milliseconds. Each is followed by a pause, and none reaches past the event.</summary>
internal readonly record struct SaleCycle(long ActivatedAt, long EndDate, SaleSettingsData Settings)
{
    private long CycleLength => MinutesToMilliseconds((long)Settings.TimeFrameMinutes + Math.Max(0, Settings.CooldownInMinutes));

    public int GetWindowIndex(long time) => (int)((time - ActivatedAt) / CycleLength);

    public long GetWindowStart(int index) => ActivatedAt + CycleLength * index;

    public long GetWindowEnd(int index) => Math.Min(GetWindowStart(index) + MinutesToMilliseconds(Settings.TimeFrameMinutes), EndDate);

    public int GetLastWindowIndex() => (int)Math.Max(0, Math.Min(Settings.MaxAmount - 1L, (EndDate - ActivatedAt - 1) / CycleLength));

    /// <summary>No pause follows the last window.</summary>
    public bool IsOver(int index, bool isOpen) => (!isOpen && index >= GetLastWindowIndex()) || index >= Settings.MaxAmount || GetWindowStart(index) >= EndDate;

    private static long MinutesToMilliseconds(long minutes) => minutes * TimeSpan.MillisecondsPerMinute;
}
