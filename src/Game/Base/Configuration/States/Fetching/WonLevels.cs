using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>
/// What each level has brought that was won here. A newer state from elsewhere takes the place of this machine's, but takes no level back:
/// those that it doesn't know count on top of it, with their coins.
/// </summary>
public static class WonLevels
{
    private const string Key = "won_levels";

    // Those of the league follow the last level.
    public static int CountHere => CountOf(PlayerData.PlayerData.Progress, PlayerData.PlayerData.Round);

    private static Dictionary<int, int> Gains => Json.Read<Dictionary<int, int>>(Preferences.Current.GetText(Key, "{}")) ?? [];

    /// <param name="level">How many were won before it.</param>
    /// <param name="coins">Without what was paid to win it; then it may be less than nothing.</param>
    public static void Add(int level, int coins)
    {
        Preferences.Current.Set(Key, Json.Write(new Dictionary<int, int>(Gains) { [level] = coins }));
        Preferences.Current.Flush();
    }

    private static int CountOf(int progress, int round) => progress + Math.Max(round, 0);

    /// <summary>The fetched state holds them.</summary>
    internal static void Forget() => Preferences.Current.Delete(Key);

    /// <summary>Adds those that the fetched records lack.</summary>
    /// <returns>The domains that it has changed.</returns>
    internal static string[] AddTo(StatesPayload fetched)
    {
        if (fetched.States["level"] is not { } levels || (int?)levels["level"] is not { } progress || CountOf(progress, (int?)levels["egtLevel"] ?? -1) is var known && known >= CountHere)
            return [];

        (levels["level"], levels["egtLevel"]) = (PlayerData.PlayerData.Progress, PlayerData.PlayerData.Round);
        if (fetched.States["storeCoin"] is not { } purse)
            return ["level"];
        purse["coins"] = Math.Max(0, ((int?)purse["coins"] ?? 0) + Gains.Where(won => won.Key >= known).Sum(won => won.Value));
        return ["level", "storeCoin"];
    }
}
