using System.Diagnostics;

namespace Oravine.Engine.Time;

/// <summary>
/// All clocks of the program. In a window they follow the machine; in a headless host they stand still between
/// steps, and each can be set by itself.
/// </summary>
public sealed class Clock
{
    private readonly Stopwatch? _machine;
    private TimeSpan _stepped;
    private TimeSpan _realOffset;
    private TimeSpan _steadyOffset;
    private TimeSpan _utcOffset;

    public Clock(bool followsMachine)
    {
        if (followsMachine)
            _machine = Stopwatch.StartNew();
        else
            _utcOffset = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc) - DateTime.UnixEpoch;
    }

    public long Frame { get; set; }

    /// <summary>Game time in seconds, slowed or frozen by <see cref="Scale"/>.</summary>
    public double Time { get; set; }

    public float Delta { get; private set; }

    public float Scale { get; set; } = 1f;

    /// <summary>The most game time that one frame may bring, so that a hitch is a pause and not a leap.</summary>
    public float MaximumDelta { get; set; } = 0.1f;

    public float FixedDelta => 0.02f;

    /// <summary>Frame time in seconds without the scale.</summary>
    public double UnscaledTime { get; set; }

    public float UnscaledDelta { get; private set; }

    /// <summary>Seconds since the start; runs on while no frame is drawn.</summary>
    public double RealTime
    {
        get => (Passed + _realOffset).TotalSeconds;
        set => _realOffset = TimeSpan.FromSeconds(value) - Passed;
    }

    /// <summary>Counts steadily, whatever happens to the device's date.</summary>
    public TimeSpan Steady
    {
        get => Passed + _steadyOffset;
        set => _steadyOffset = value - Passed;
    }

    public DateTime UtcNow
    {
        get => _machine != null ? System.DateTime.UtcNow + _utcOffset : System.DateTime.UnixEpoch + _stepped + _utcOffset;
        set => _utcOffset += value - UtcNow;
    }

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    public DateTime LocalNow => ToLocal(UtcNow);

    private bool ShowsMachineZone => Zone.Equals(TimeZoneInfo.Local);

    private TimeSpan Passed => _machine?.Elapsed ?? _stepped;

    /// <summary>
    /// The moment in universal time; unless it is marked as such, it counts as local. <see cref="System.DateTime.ToUniversalTime"/>
    /// goes by the machine's zone, whatever this clock shows.
    /// </summary>
    public DateTime ToUtc(DateTime moment)
    {
        // In the hour that summer's end repeats, only the machine's own conversion knows which one is meant.
        if (moment.Kind == DateTimeKind.Utc || ShowsMachineZone)
            return moment.ToUniversalTime();
        var ticks = moment.Ticks - Zone.GetUtcOffset(DateTime.SpecifyKind(moment, DateTimeKind.Unspecified)).Ticks;
        return new(Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }

    /// <summary>The moment in local time; unless it is marked as such, it counts as universal.</summary>
    public DateTime ToLocal(DateTime moment) =>
        moment.Kind == DateTimeKind.Local || ShowsMachineZone
            ? moment.ToLocalTime()
            : DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(moment, DateTimeKind.Utc), Zone), DateTimeKind.Local);

    /// <summary>Begins the next frame.</summary>
    public void Advance(double seconds)
    {
        if (_machine == null)
            _stepped += TimeSpan.FromSeconds(seconds);

        Frame++;
        UnscaledDelta = (float)seconds;
        UnscaledTime += seconds;
        Delta = Math.Min((float)seconds, MaximumDelta) * Scale;
        Time += Delta;
    }
}
