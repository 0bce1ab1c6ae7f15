/*
 * Writes the player's values into dictionaries that the callers pass in for their reports. The
 * league values come from a service that may be absent; then the player counts as not joined and
 * not listed, and the block is NoLeagueBlock.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData;

public sealed partial class PlayerData : IStatReporter
{
    private const string NoLeagueBlock = "OVBlock";

    // Reports still go out while the game closes, when nobody answers any more.
    private static ILeagueStanding? League => ServiceLocator.Get<ILeagueStanding>();

    public static bool QiroMasterJoined() => League is { HasJoined: true };

    public static bool QiroMasterInLeaderboard() => League is { IsInWorldLeaderboard: true };

    public static string QiroMasterCurrentBlockId() => League?.CurrentBlockId ?? NoLeagueBlock;

    /// <summary>
    /// Add throws on a key that is already there, so the dictionary must not yet hold any of these.
    /// </summary>
    public void AddStat(Dictionary<string, object?> dictionary)
    {
        dictionary.Add("Lotus", Lotus);
        dictionary.Add("coin", Coin);
        dictionary.Add("PayingUser", PayingUser);
        dictionary.Add("CurrentBlockId", QiroMasterCurrentBlockId());
        dictionary.Add("IsinOV", QiroMasterJoined());
        dictionary.Add("IsinLeaderboard", QiroMasterInLeaderboard());
        dictionary.Add("ccpaToggleDisabled", CCPAToggleDisabled);
    }

    /// <summary>
    /// Unlike the other two, keeps a "progress" that is already present.
    /// </summary>
    public static void AddProgressStat(Dictionary<string, object?> dictionary) => dictionary.TryAdd("progress", Progress);

    /// <summary>
    /// Shares two keys with AddStat, so one dictionary cannot go through both.
    /// </summary>
    public static void AddLevelEventStat(Dictionary<string, object?> dictionary)
    {
        dictionary.Add("coin", Coin);
        dictionary.Add("PayingUser", PayingUser);
    }
}
