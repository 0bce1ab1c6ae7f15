using Oravine.Game.Base.Configuration.States.Transport;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>
/// What each level has brought that was won here, until the backend knows of it. A newer state from elsewhere takes the place of this machine's,
/// but takes no level back: those that it doesn't know count on top of it, with their coins.
/// </summary>
public static class WonLevels
{
    private const string Key = "won_levels";

    /// <summary>The number of the level that the player stands before. The rounds of the league go down from -1, for newer levels may follow them.</summary>
    public static int Next => Here.Round < 0 ? Here.Progress : -1 - Here.Round;

    private static (int Progress, int Round) Here => (PlayerData.PlayerData.Progress, PlayerData.PlayerData.Round);

    private static Dictionary<int, int> Gains
    {
        get => Json.Read<Dictionary<int, int>>(Preferences.Current.GetText(Key, "{}")) ?? [];
        set
        {
            Preferences.Current.Set(Key, Json.Write(value));
            Preferences.Current.Flush();
        }
    }

    /// <param name="level">See <see cref="Next"/>.</param>
    /// <param name="coins">Without what was paid to win it; then it may be less than nothing.</param>
    public static void Add(int level, int coins) => Gains = new(Gains) { [level] = coins };

    /// <summary>The backend's state holds it.</summary>
    public static void Forget(int level) => Gains = new(Gains.Where(won => won.Key != level));

    /// <summary>The fetched state holds them all.</summary>
    internal static void Forget() => Preferences.Current.Delete(Key);

    /// <summary>Adds those that the fetched records lack.</summary>
    /// <returns>The domains that it has changed.</returns>
    internal static string[] AddTo(StatesPayload fetched)
    {
        if (fetched.States["level"] is not { } levels || (int?)levels["level"] is not { } progress)
            return [];
        var round = (int?)levels["egtLevel"] ?? -1;
        if (Here.CompareTo((progress, round)) <= 0)
            return [];

        (levels["level"], levels["egtLevel"]) = Here;
        if (fetched.States["storeCoin"] is not { } purse)
            return ["level"];
        var gains = Gains.Where(won => won.Key < 0 ? -1 - won.Key >= round : won.Key >= progress).Sum(won => won.Value);
        purse["coins"] = Math.Max(0, ((int?)purse["coins"] ?? 0) + gains);
        return ["level", "storeCoin"];
    }
}
