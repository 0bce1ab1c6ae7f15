/*
 * Adds what is known of daily puzzle tickets, missions, watched ads and cooldowns to events that
 * other methods create and send. The private members read the current game state, a toggle and the
 * shared blue hearts data at the moment of the call, so the values belong to that moment. The
 * helpers change the event they are given and return nothing, which means they must run before its
 * Send.
 */
using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Analytics;

// What several events tell of tickets and missions.
public sealed partial class AppCycleAnalyticsService
{
    private const string NewDailyPuzzleToggle = "new_daily_puzzle";

    /// <summary>
    /// Stays null until InjectDailyPuzzle has run, so the injection must come before any event that
    /// needs missions or the daily puzzle state.
    /// </summary>
    private Lazy<IDailyPuzzleAnalytics> _dailyPuzzle = null!;

    /// <summary>
    /// The cap less what is still available: with a cap of 5 and 2 ads left, 3 were watched.
    /// </summary>
    private static int AdsWatched => BlueHeartsSystemData.AdsSettings.adsCapping - DailyPuzzleAdsData.GetAvailableAds();

    private static string? LastPickedDay => BlueHeartsSystemData.Instance.model.LastPickedDay?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// In DAILYQUEST the daily puzzle supplies its own finer state; otherwise the name of the game
    /// state is used and the lazy service is not touched.
    /// </summary>
    private string DailyState => GameState == GameState.DAILYQUEST ? _dailyPuzzle.Value.AnalyticsGameState : $"{GameState}";

    /// <summary>
    /// The "or" belongs to the pattern, so the toggle must be on in both states, not in DAILYQUEST
    /// alone.
    /// </summary>
    private bool AreTicketsInPlay => IsOn(NewDailyPuzzleToggle) && GameState is GameState.DAILYQUEST or GameState.LOBBY;

    [Inject]
    public void InjectDailyPuzzle(Lazy<IDailyPuzzleAnalytics> dailyPuzzle) => _dailyPuzzle = dailyPuzzle;

    /// <summary>
    /// Without missions the same five keys are still passed to AddParam, each with a null value.
    /// </summary>
    internal static void AddMissions(IAnalyticsEvent analyticsEvent, DailyMissionProgress? missions) => analyticsEvent
        .AddParam("total_missions_count", missions?.MissionCount)
        .AddParam("current_mission_index", missions?.MissionIndex)
        .AddParam("mission_target", missions?.MissionTarget)
        .AddParam("current_points_in_mission", missions?.PointsInMission)
        .AddParam("accumulated_points", missions?.AccumulatedPoints);

    private static void AddCooldown(IAnalyticsEvent analyticsEvent)
    {
        if (!BlueHeartsSystemData.IsBlueLivesFull)
            analyticsEvent.AddParam("cooldown", BlueHeartsSystemData.GetTimeLeftForClaimBlueLife());
    }

    private void AddDailyPuzzle(IAnalyticsEvent analyticsEvent, bool earned, InventoryUpdateReason reason)
    {
        if (!AreTicketsInPlay)
            return;

        // Tickets are added together with the missions, so when there are none both are left out,
        // while ads_watched below is added either way.
        if (_dailyPuzzle.Value.Missions is { } missions)
            AddMissions(analyticsEvent.AddParam("tickets", BlueHeartsSystemData.CurrentBlueLifeCount), missions);
        analyticsEvent.AddParam("ads_watched", AdsWatched);
        if (reason == InventoryUpdateReason.Dailyquest)
            analyticsEvent.AddParam("daily_quest_date", LastPickedDay);
        else if (reason == InventoryUpdateReason.Rewarded)
            analyticsEvent.AddParam("game_state", GameState);
        // For something spent, the cap is added first and the cooldown follows if the blue lives
        // are not full.
        if (!earned)
            AddCooldown(analyticsEvent.AddParam("configured_ad_capping", BlueHeartsSystemData.AdsSettings.adsCapping));
    }

    private void AddSpentInDailyPuzzle(IAnalyticsEvent spent)
    {
        AddMissions(spent, _dailyPuzzle.Value.Missions);
        if (IsOn(NewDailyPuzzleToggle))
            spent.AddParam("daily_quest_date", LastPickedDay);
    }

    /// <summary>
    /// Unlike AddSpentInDailyPuzzle, this also applies in the lobby, because AreTicketsInPlay
    /// accepts both states.
    /// </summary>
    private void AddSkippedCooldown(IAnalyticsEvent spent)
    {
        if (AreTicketsInPlay)
            AddCooldown(spent.AddParam("tickets", BlueHeartsSystemData.CurrentBlueLifeCount).AddParam("ads_watched", AdsWatched));
    }
}
