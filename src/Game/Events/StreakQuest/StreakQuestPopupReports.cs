/*
 * Sends one report when a quest page is shown and one when it is closed. The constructor takes the
 * event, multiplier, streak and mission values from the service once, so both reports describe the
 * same state even if the player's progress changes meanwhile. Just the time left is renewed before
 * each sending. ReportDisplayed must come before ReportClosed, which otherwise does nothing.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Reports that the quest's page was opened and closed, as the quest stood when it opened.</summary>
public sealed class StreakQuestPopupReports
{
    private readonly StreakQuestPopupData _data;
    private readonly LiveEventAnalyticsService _analytics;
    private readonly OnlineGaeEvent _event;
    private readonly Dictionary<string, object?> _parameters;
    private bool _displayReported;
    private bool _closeReported;

    public StreakQuestPopupReports(StreakQuestPopupData data, LiveEventAnalyticsService analytics)
    {
        var quest = data.Service;
        (_data, _analytics, _event) = (data, analytics, quest.CreateGaeEventStat("popup_displayed", "defaultTheme"));
        // Both reports share this dictionary, and UpdateTimeLeft writes its entry into it.
        _parameters = new()
        {
            ["configuration_id"] = quest.GenerateConfigurationId(),
            ["start_date"] = Milliseconds(_event.startTime),
            ["end_date"] = Milliseconds(_event.endTime),
            ["gae_event_id"] = _event.eventId,
            ["gae_multiplier"] = quest.GetStreakQuestMultiplier(),
            ["gae_streak"] = quest.GetStreakQuestWinStreak(),
            ["gae_mission_index"] = _event.missionIndex,
            ["current_mission_index"] = _event.missionIndex,
            ["mission_target"] = _event.currentMissionTarget,
            ["current_points_in_mission"] = _event.currentMissionProgress,
            ["is_ftue"] = data.IsFtue ? 1 : 0,
            ["state"] = _event.State,
        };
        // The map's report also lists the stages with their targets and rewards; the explanation's
        // leaves the key out.
        if (!data.IsInfo)
            _parameters["rewards_configuration"] = Json.Write(quest.GetStreakQuestStages().Select((stage, index) =>
                new { mission_index = index, mission_target = stage.targetGoldenTileCount, reward_items = StreakQuestRewards.Of(stage) }));
    }

    private string Page => _data.IsInfo ? "Info" : "Map";

    public void ReportDisplayed()
    {
        if (_displayReported)
            return;
        _displayReported = true;
        UpdateTimeLeft();
        _analytics.SendSpecialEventPopupDisplayedStat(_event, Page, _parameters);
    }

    public void ReportClosed()
    {
        // Skips a page that was never reported as shown, and a second closing.
        if (!_displayReported || _closeReported)
            return;
        _closeReported = true;
        UpdateTimeLeft();
        _analytics.SendSpecialEventPopupClosedStat(_event, Page, _parameters);
    }

    /// <summary>
    /// ToUniversalTime takes a time without a kind for local time, so the event's times should
    /// carry theirs.
    /// </summary>
    private static long Milliseconds(DateTime time) => new DateTimeOffset(time.ToUniversalTime()).ToUnixTimeMilliseconds();

    /// <summary>
    /// The cast cuts off part minutes, so 59 seconds give 0, and a time past the end is raised to
    /// 0.
    /// </summary>
    private void UpdateTimeLeft() => _parameters["time_left"] = Math.Max(0, (int)(_event.endTime - Base.Network.ServerClock.Current.UtcNow).TotalMinutes);
}
