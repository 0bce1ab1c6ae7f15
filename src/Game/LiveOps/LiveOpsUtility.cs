using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.LiveOps;

/// <summary>What all events agree on.</summary>
public static class LiveOpsUtility
{
    /// <summary>An end time that is never reached.</summary>
    public const long EndlessTimeStamp = long.MaxValue;

    public const string LogTag = "live-ops";

    public static readonly TimeSpan EndlessTimeSpan = TimeSpan.MaxValue;

    /// <summary>Negative after the end; an end that lies further off than a span can hold counts as none.</summary>
    public static TimeSpan TimeLeft(long endTime, long now)
    {
        const long longest = long.MaxValue / TimeSpan.TicksPerMillisecond;
        var milliseconds = (Int128)endTime - now;
        return milliseconds >= longest ? EndlessTimeSpan : TimeSpan.FromMilliseconds((long)Int128.Max(milliseconds, -longest));
    }

    /// <summary>For a player who stands on the event's own page when it ends.</summary>
    public static void TellTimeIsUp() => SignalBus.Get<WarningSignal>().Invoke(new("EVENT_TIME_UP"));

    /// <summary>Whether the player stands on the page of an event that still runs. One that is over can stay open.</summary>
    public static bool IsHostScreenOpen(ILiveOpsService liveOpsService) => liveOpsService.GetActiveEvents<IHostLiveOp>().Any(host => host.IsHostScreenOpen);

    /// <summary>The id under which a reward of an event is claimed.</summary>
    /// <param name="eventMetaData">Names the reward inside the event, such as "milestone_3".</param>
    public static string GetLiveOpsClientRewardsId(string? eventType, string? eventSubType, string? eventId, string? eventMetaData = null) =>
        string.IsNullOrEmpty(eventMetaData) ? $"{eventType}_{eventSubType}_{eventId}" : $"{eventType}_{eventSubType}_{eventId}_{eventMetaData}";
}
