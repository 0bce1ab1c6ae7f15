/*
 * Builds and sends the events of the win streak and of the choices at a level's end. Streak events
 * start from CreateStreakEvent, which adds the record, and some pass through WithSchedule, which
 * adds the dates of a calendric streak. The streak services come in lazily through InjectStreaks,
 * which must have run before a method that reads them is called.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Base.Analytics;

// The win streak, which reports call "fortune path", and the choices at a level's end.
public sealed partial class LiveEventAnalyticsService
{
    /// <summary>
    /// Sent as null when the present step has no reward, so that the event still carries these
    /// names.
    /// </summary>
    private static readonly string[] RewardsOfNoStep = ["reward_coins", "reward_life", "reward_unlimited_life", "reward_lotus", "reward_multiplier_2"];

    private Lazy<IWinStreakService> _winStreak = null!;
    private Lazy<ILevelWinStreakService> _levelWinStreak = null!;

    private IWinStreakService WinStreak => _winStreak.Value;

    /// <summary>Call it before the counts are cleared.</summary>
    public void SendWinStreakBrokenStat() => CreateStreakEvent("on_win_streak_broken").AddParam("level_source", ResolveOtaSource()).Send();

    /// <summary>
    /// When no remaining duration can be told, time_left is sent as null, not as 0.
    /// </summary>
    public void SendWinStreakLobbyClickStat() =>
        CreateEvent("OnWinStreakLobbyClick").AddParam("time_left", WinStreak.TryGetRemainingDurationAsSeconds(out var seconds) ? seconds : null).Send();

    public void SendWinStreakRecordBrokenStat(int newRecord) => CreateEvent("WinStreakRecordBroken").AddParam("win_streak_record", newRecord).Send();

    public void SendFortunePathLevelCompletedStat()
    {
        // Levels of the daily quest are not reported here.
        if (GameState == GameState.DAILYQUEST)
            return;
        var completed = WithSchedule(CreateStreakEvent("fortune_path_level_complete").AddParam("is_rewarded", WinStreak.ShouldGiveReward() ? 1 : 0));
        if (WinStreak.TryGetCurrentReward(out var reward))
            WithRewards(completed, reward.giftData);
        else
            Array.ForEach(RewardsOfNoStep, name => completed.AddParam(name, null));
        // Runs once the streak's own parameters are in place, just before sending.
        AppCycleAnalyticsService.Instance.OverrideLevelAnalyticsWithCurrent(completed);
        completed.Send();
    }

    /// <summary>
    /// Sends nothing while the level streak has steps at stake; SendStreakAtStake decides.
    /// </summary>
    public void SendAreYouSurePopupFortunePathStat() => SendStreakAtStake("are_you_sure_pop_up_fortune_path");

    public void SendAreYouSurePopupFortunePathPlayOnClickedStat() => SendStreakAtStake("are_you_sure_pop_up_fortune_path_play_on_clicked");

    public void SendFortunePathInfoClickStat() => SendNextStep("fortune_path_info_click");

    public void LevelWinStreakSendAreYouSureStat(string currentContent) => CreateEvent("are_you_sure_popup_displayed").AddParam("reason", currentContent).Send();

    /// <summary>
    /// Each of the two values goes out under two parameter names, so a change to one must be made
    /// to its twin.
    /// </summary>
    public void SendOnAreYouSureScreenButtonSelectionStat(ButtonType buttonType, string content) => CreateEvent("areyousure_screen_button_chose")
        .AddParam("button_type", buttonType)
        .AddParam("clicked_button", buttonType)
        .AddParam("content", content)
        .AddParam("reason", content)
        .Send();

    public void SendRewardedButtonClickedStat(int multiplierCoefficient, int capPerDay) => CreateEvent("reward_multiplier_clicked")
        .AddParam("multiplier_coeff", multiplierCoefficient)
        .AddParam("game_state", GameState)
        .AddParam("impressions_per_day", capPerDay)
        .Send();

    /// <summary>
    /// Only the Lazy wrappers are stored; a service is resolved when its Value is first read.
    /// </summary>
    [Inject]
    private void InjectStreaks(Lazy<IWinStreakService> winStreak, Lazy<ILevelWinStreakService> levelWinStreak) =>
        (_winStreak, _levelWinStreak) = (winStreak, levelWinStreak);

    // A player who has steps of the level streak to lose is warned of those instead.
    private void SendStreakAtStake(string name)
    {
        // InitialProgress is what counts here, not the present step. With the level streak on and
        // InitialProgress at 2 nothing is sent; at 0, or with that streak off, the event goes out.
        if (!_levelWinStreak.Value.GetFeatureActiveState() || _levelWinStreak.Value.InitialProgress <= 0)
            SendNextStep(name);
    }

    private void SendNextStep(string name) => WithSchedule(CreateStreakEvent(name).AddParam("next_rewarded_step", WinStreak.GetNextRewardedStep())).Send();

    /// <summary>
    /// The max_streak parameter holds the player's record, not the present run of wins.
    /// </summary>
    private IAnalyticsEvent CreateStreakEvent(string name) => CreateEvent(name).AddParam("max_streak", WinStreak.GetMaxWinStreakRecord());

    /// <summary>
    /// Dates are added only for a calendric streak that is active and has a schedule; otherwise the
    /// event comes back without them and is still sent.
    /// </summary>
    private IAnalyticsEvent WithSchedule(IAnalyticsEvent analyticsEvent) =>
        WinStreak.GetWinStreakKind() == WinStreakKind.Calendric && WinStreak.IsActive() && WinStreak.GetSchedule() is { } schedule
            ? WithDates(analyticsEvent, schedule.startDateTime, schedule.endDateTime)
            : analyticsEvent;
}
