using Oravine.Game.Base.Network;

namespace Oravine.Game.Teams.Service;

/// <summary>The device's time as the teams' records have it. Each service adds the offset that its last answer gave.</summary>
internal static class TeamsTime
{
    public static long DeviceNow => Stage.Clock.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>The wait until a moment in whole seconds, of which a started one counts.</summary>
    public static long SecondsUntil(long moment, long now) => Math.Max(0, (moment - now + 999) / 1000);
}
