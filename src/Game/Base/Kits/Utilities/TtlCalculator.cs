using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Kits.Utilities;

/// <summary>Tells until when something is kept, by a number of days that the configuration may change.</summary>
public interface ITtlCalculator
{
    /// <param name="time">Milliseconds since 1970, as is the result.</param>
    /// <param name="defaultTtl">In days.</param>
    long GetTimeWithTtl(long time, string ttlConfigKey, int defaultTtl);

    long GetCurrentServerTimeWithTtl(string ttlConfigKey, int defaultTtl);
}

public sealed class TtlCalculator(IConfigDefaultsService configDefaults, ITimeProvider clock) : ITtlCalculator
{
    public long GetTimeWithTtl(long time, string ttlConfigKey, int defaultTtl) =>
        time + configDefaults.GetClientDefault(ttlConfigKey, defaultTtl) * TimeSpan.MillisecondsPerDay;

    public long GetCurrentServerTimeWithTtl(string ttlConfigKey, int defaultTtl) =>
        GetTimeWithTtl(clock.ServerTimeInMilliseconds, ttlConfigKey, defaultTtl);
}
