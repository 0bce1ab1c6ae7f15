using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>What the events of a daily puzzle tell of tickets and missions.</summary>
public sealed class DailyPuzzleFields(IGameStateManager gameState, IConfigDefaultsService toggles, Lazy<IDailyPuzzleAnalytics> dailyPuzzle) : ILevelEventDecorator
{
    public const string Toggle = "new_daily_puzzle";

    public static string? DayText(DateTime? day) => day?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status)
    {
        if (gameState.GameState != GameState.DAILYQUEST || !toggles.GetToggle(Toggle, false))
            return;

        var missions = dailyPuzzle.Value.Missions;
        var adsCapping = BlueHeartsSystemData.AdsSettings.adsCapping;
        report
            .AddParam("tickets", BlueHeartsSystemData.CurrentBlueLifeCount)
            .AddParam("total_missions_count", missions?.MissionCount)
            .AddParam("current_mission_index", missions?.MissionIndex)
            .AddParam("mission_target", missions?.MissionTarget)
            .AddParam("current_points_in_mission", missions?.PointsInMission)
            .AddParam("accumulated_points", missions?.AccumulatedPoints)
            .AddParam("configured_ad_capping", adsCapping)
            .AddParam("ads_watched", adsCapping - DailyPuzzleAdsData.GetAvailableAds())
            .AddParamIfNotNull("cooldown", BlueHeartsSystemData.IsBlueLivesFull ? null : BlueHeartsSystemData.GetTimeLeftForClaimBlueLife())
            .AddParam("daily_quest_date", DayText(dailyPuzzle.Value.PlayedDay))
            .AddParam("daily_quest_algo", dailyPuzzle.Value.GetAnalyticsValueForSelectedLevelsAlgo())
            .AddParam("is_random_seed", Convert.ToInt32(BlueHeartsSystemData.IsRandomSeedDailyPuzzle));
        if (status is LevelStatus.Fail or LevelStatus.Success or LevelStatus.Start or LevelStatus.Continue)
            report.AddParams(dailyPuzzle.Value.AddTimeRelatedParameters(status));
    }
}
