/*
 * Reports lobby actions as stats through GameStatsManager, which adds the common game stats to the
 * few values set here. Page views are also told to the app cycle service, while the play button
 * sends a stat only.
 */
using Oravine.Game.Base.PlayerData;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.GameStats;

/// <summary>The stats of the lobby's pages and of its play button.</summary>
public sealed class GameStateEventsModule(GameStatsManager stats, IAppCycleAnalyticsService appCycle)
{
    public void OnCollectionView(string pageName, string impressionSource)
    {
        stats.LogWithStats("on_collection_view", new() { ["session"] = Player.SessionCount, ["page_name"] = pageName, ["piggyBank"] = PiggyBankData.Coins });
        // The impression source goes only to this service; the stat does not carry it.
        appCycle.SendOnCollectionView(pageName, impressionSource);
    }

    public void OnDailyPuzzleScreenView(string impressionSource)
    {
        Log("on_daily_quest_screen_view");
        appCycle.SendDailyPuzzleScreenView(impressionSource);
    }

    public void OnLobbyScreenLevelButtonDown() => Log("on_lobby_screen_level_button_down");

    /// <summary>
    /// Makes a new dictionary for each event, because LogWithStats adds to the one it is given.
    /// </summary>
    private void Log(string name) => stats.LogWithStats(name, new() { ["session"] = Player.SessionCount, ["piggyBank"] = PiggyBankData.Coins });
}
