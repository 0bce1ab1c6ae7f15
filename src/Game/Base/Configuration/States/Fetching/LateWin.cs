using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>
/// A level whose last shots were under way when the player went on elsewhere. From then on nobody could spend anything here, so its win
/// counts, unless the level was won elsewhere too.
/// </summary>
internal static class LateWin
{
    private const string LevelKey = "stood_back_at_level";
    private const string CoinsKey = "stood_back_with_coins";

    public static void Expect()
    {
        Preferences.Current.Set(LevelKey, PlayerData.PlayerData.Progress);
        Preferences.Current.Set(CoinsKey, PlayerData.PlayerData.Coin);
    }

    public static void Forget() => Preferences.Current.Delete(LevelKey);

    /// <summary>Adds it to the fetched records.</summary>
    /// <returns>The domains that it has changed; none without such a win.</returns>
    public static string[] AddTo(StatesPayload fetched)
    {
        var level = Preferences.Current.GetInt(LevelKey, fallback: -1);
        if (level < 0 || PlayerData.PlayerData.Progress != level + 1 || fetched.States["level"] is not { } levels || (int?)levels["level"] != level)
            return [];

        levels["level"] = level + 1;
        if (fetched.States["storeCoin"] is not { } purse)
            return ["level"];
        purse["coins"] = (int?)purse["coins"] + Math.Max(0, PlayerData.PlayerData.Coin - Preferences.Current.GetInt(CoinsKey));
        return ["level", "storeCoin"];
    }
}
