/*
 * Writes the shared dimensions onto a metric before its caller adds its own. MetricsTrackerManager
 * calls WriteTo for each metric it tracks, so values that change, such as the screen or the user
 * id, are read afresh each time.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Metrics;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>What every metric tells first: the machine, the player, the place in the game and the time.</summary>
public sealed class DefaultMetricDimensions(
    IUserInfo userInfo, ITimeProvider time, ProfileInformationService profile, IGameStateManager gameState, AnalyticsWrapperSender analytics)
{
    /// <summary>
    /// Read once, as it stays the same while the game runs. The division drops the remainder: 16000
    /// MB becomes 15.
    /// </summary>
    private readonly string _systemMemory = $"{MemorySnapshotUtility.TotalMemoryInGB}";

    public void WriteTo(IMetric metric)
    {
        // Player data and game state are read only once local data is loaded. Until then progress,
        // screen and inQiroMaster are written as null, so early loading metrics can still be
        // tracked.
        var isLoaded = analytics.IsLocalDataLoaded;
        metric.Write("os", PlatformApplication.PlatformName);
        metric.Write("deviceMemory", _systemMemory);
        metric.Write("deviceModel", PlatformApplication.DeviceModel);
        metric.Write("appVersion", PlatformApplication.Version);
        metric.Write("osVersion", PlatformApplication.OperatingSystem);
        metric.Write("progress", isLoaded ? $"{Player.NormalizedProgress}" : null);
        metric.Write("firstTimeSession", userInfo.IsFirstSessionAfterInstall.ToString());
        metric.Write("screen", isLoaded ? ScreenOf(gameState.GameState) : null);
        metric.Write("inQiroMaster", isLoaded ? Player.QiroMasterJoined().ToString() : null);
        metric.Write("profileId", profile.ProfileId);
        metric.Write("send_timestamp_client", $"{Stage.Clock.UtcNow.ToUnixTimeMilliseconds()}");
        metric.Write("send_timestamp_server", $"{time.ServerTimeInMilliseconds}");
        // Before a user id exists the dimension is left out altogether, not written as null.
        if (!string.IsNullOrEmpty(userInfo.UserId))
            metric.Write("user_id", userInfo.UserId);
    }

    /// <summary>
    /// A state not listed here counts as other, so a new kind of level must be added to be reported
    /// as one.
    /// </summary>
    private static string ScreenOf(GameState state) => state switch
    {
        GameState.LOBBY => "lobby",
        GameState.NORMALSEQUENCE or GameState.DAILYQUEST => "level",
        _ => "other",
    };
}
