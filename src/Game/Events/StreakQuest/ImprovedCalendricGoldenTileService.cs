using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Schedules;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>
/// The quest of the backend's events. The player stays in one for as long as the backend lists it. It runs with golden tiles
/// in the levels, or as a streak quest, in which every won level earns points.
/// </summary>
public sealed partial class ImprovedCalendricGoldenTileService(
    ISaveLoadData<ImprovedCalendricGoldenTileDataModel> data, ISaveLoadData<ImprovedCalendricGoldenTileConfigDataModel> config,
    IStickyConfigurationService sticky, Base.Configuration.IReadOnlyConfigurationResolver configuration, Base.Network.IConfigDefaultsService toggles,
    IReadOnlyLevelAttemptNumber attempts, ILevelRecoveryModeStateProvider recovery, ILogger logger, GoldenTileQuestNeeds needs)
    : ScheduledGoldenTileService<ImprovedGoldenTileQuestEvent>(needs)
{
    private const string Frozen = "freeze";

    private ImprovedGoldenTileQuestEvent? _activeQuest;
    private WeeklySchedule? _activeSchedule;

    protected override IGoldenTileProgress Data => Model;

    protected override IReadOnlyList<IGoldenTileStep> Steps => _activeSchedule != null ? StepsOf(_activeQuest) : [];

    protected override IGoldenTileStep? CurrentStep => Steps is { Count: > 0 } steps ? Model.activeStep ?? steps[Model.currentStepStreak % steps.Count] : null;

    protected override WeeklySchedule? Window => _activeSchedule;

    protected override (DateTime Start, DateTime End) Period => (Utc(Model.startTimeStamp), Utc(Model.endTimeStamp));

    protected override string Segment => Model.segment;

    protected override List<GiftData> ReportedGifts => [.. CurrentStep?.Gifts ?? []];

    private ImprovedCalendricGoldenTileDataModel Model => data.Load();

    private List<ImprovedGoldenTileQuestEvent> Events => config.Load().improvedGoldenTileQuestEvents;

    private ImprovedGoldenTileQuestEvent? OpenEvent => GetScheduledQuestFromConfig().CurrentPayload;

    public override bool IsActive() => IsOpenToPlayer() && IsRunning;

    public override bool CheckShouldShowCurrentLevel() =>
        IsActive() && !IsStreakQuestActive() && IsLevelWithTiles(_activeQuest!.firstLevelToShow, _activeQuest.levelFrequency);

    public override int GetRemainingDurationAsSeconds() =>
        IsRunning ? _activeSchedule!.GetRemainingSeconds(Needs.UtcNow)
        : ShouldShowLockedGoldenTile() ? GetScheduledQuestFromConfig().CurrentSchedule!.GetRemainingSeconds(Needs.UtcNow)
        : -1;

    public override int GetGoldMeltingStep() => 4;

    public override GoldenTileDataForLevel GetGoldenTileDataForLevel() => new(CountType.None, 0);

    public override int? GetFirstLevelToShow() => OpenEvent?.firstLevelToShow;

    public override bool ShouldShowLockedGoldenTile() =>
        OpenEvent is { showLockedBadgeLevel: { } badgeLevel } open && toggles.GetToggle("locked_lobby_badges", false)
        && Needs.LevelProgress < open.firstLevelToShow && Needs.LevelProgress >= badgeLevel;

    public override List<GoldenItemInLevel>? GetGoldenItemsDataForLevel()
    {
        if (IsStreakQuestActive())
            return [];
        sticky.TryGetConfigurationId(StickyConfigurationKind.ImprovedCalendricGae, out var id);
        return Events.Find(configured => configured.id == id) is { } found
            ? found.goldenTileQuest?.goldenItemsPerLevelConfig?.LastOrDefault(items => items.fromLevel <= Needs.LevelProgress)?.goldenItemsPerLevel
            : [];
    }

    public override void SendGaeEventPointsGrantedStat(int amount) =>
        SendPointsGranted(amount, _activeSchedule is { } window ? (window.startDateTime, window.endDateTime) : Period);

    public override string GenerateConfigurationId() => StringUtils.GenerateConfigurationId(EventName, Period.Start, Period.End, Segment);

    public override OnlineGaeEvent CreateGaeEventStat(string action, string creativeTheme)
    {
        var stat = base.CreateGaeEventStat(action, creativeTheme);
        if (ShouldShowLockedGoldenTile())
            (stat.State, stat.UnlockLevel) = ("locked", GetFirstLevelToShow());
        return stat;
    }

    public override void ClaimGoldenTileForGameStart()
    {
        if (!IsOpenToPlayer())
            return;
        var scheduled = GetScheduledQuestFromConfig();
        if (sticky.TryGetConfigurationId(StickyConfigurationKind.ImprovedCalendricGae, out var id) && id.Length > 0)
        {
            if (Events.Find(configured => configured.id == id) is { } pinned && scheduled.CurrentPayload is { } open && StepsOf(pinned).Count > 0)
            {
                GoOn(pinned, open);
                if (IsRunning)
                {
                    StartTrackingCurrentSchedule();
                    return;
                }
            }

            FinishQuest();
            if (Events.Count == 0)
                return;
        }

        TrySetupCurrentAndFutureQuest(scheduled);
    }

    protected override bool IsOpenToPlayer()
    {
        var quest = _activeQuest;
        if (quest == null)
        {
            var scheduled = GetScheduledQuestFromConfig();
            quest = scheduled.CurrentPayload ?? scheduled.NextPayload;
        }

        return quest != null && quest.mode != Frozen && Needs.Progress >= quest.firstLevelToShow;
    }

    /// <summary>An event whose own end has passed gives way to the others, for its weekly window opens again and again.</summary>
    protected override IEnumerable<ScheduleConfigModel<ImprovedGoldenTileQuestEvent>> GetSlots()
    {
        var now = new DateTimeOffset(Needs.UtcNow, TimeSpan.Zero).ToUnixTimeMilliseconds();
        var slots = Events.Select(ToSlot).OfType<ScheduleConfigModel<ImprovedGoldenTileQuestEvent>>().ToList();
        var current = slots.FindAll(slot => slot.Payload.endTimestampMs == 0 || slot.Payload.endTimestampMs > now);
        return current.Count > 0 ? current : slots;
    }

    protected override void Save() => data.Save(Model);

    protected override void OnStepOpened()
    {
        if (Steps is { Count: > 0 } steps)
            Model.SetActiveStep((ImprovedGoldenTileQuestStep)steps[Model.currentStepStreak % steps.Count]);
    }

    protected override void Grant(IGoldenTileStep step)
    {
        if (step.GenericRewards is { Rewards.Count: > 0 } rewards)
        {
            Grant(rewards);
            return;
        }

        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GoldenCollection, isWithCachedDefaults: true);
        foreach (var gift in step.Gifts)
            Needs.Gifts.ClaimGiftData(gift, payload);
    }

    protected override void FinishQuest()
    {
        // Won before the end, and not seen by the lobby yet.
        ClaimQueue();
        sticky.SetConfigurationId(StickyConfigurationKind.ImprovedCalendricGae, "");
        SendEnded();
        ResetGoldenTileQuest();
        _activeSchedule = null;
    }

    protected override void StartNewQuest(ImprovedGoldenTileQuestEvent slot, WeeklySchedule window)
    {
        ResetGoldenTileQuest();
        (_activeQuest, _activeSchedule) = (slot, window);
        Model.SetActiveStep((ImprovedGoldenTileQuestStep)Steps[0]);
        KeepWindowOf(slot);
        sticky.SetConfigurationId(StickyConfigurationKind.ImprovedCalendricGae, slot.id ?? "");
        Save();
        SendMissionStarted();
        if (IsStreakQuestActive())
            SendActivated(window.startDateTime, window.endDateTime, LiveEventAnalyticsService.GaeStreakEventType, "level_complete", Model.configurationName);
        else
            SendActivated(window.startDateTime, window.endDateTime, configuration: Model.configurationName);
        StartTrackingCurrentSchedule();
    }

    private static IReadOnlyList<ImprovedGoldenTileQuestStep> StepsOf(ImprovedGoldenTileQuestEvent? quest) =>
        quest?.goldenTileQuest?.goldenTileQuestSteps is { } steps && steps.All(step => step != null) && IsPlayable(steps) ? steps : [];

    private static DateTime Utc(long milliseconds) => DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).UtcDateTime;

    /// <summary>After a restart the event's own dates hold, not the weekly window. One that has ended meanwhile still pays what was earned.</summary>
    private void GoOn(ImprovedGoldenTileQuestEvent pinned, ImprovedGoldenTileQuestEvent open)
    {
        _activeQuest = pinned;
        _activeSchedule = new(Utc(pinned.startTimestampMs), (int)((pinned.endTimestampMs - pinned.startTimestampMs) / 60000));
        KeepWindowOf(IsRunning ? open : pinned);
        if (pinned.goldenTileQuest?.streakQuest is { enabled: true })
            StreakQuestRules.ResetAfterInterruptedAttempt(Model, attempts.GetLevelAttemptNumber(), recovery.IsSnapshotLoaded);
        Save();
        ClaimQueue();
    }

    private void KeepWindowOf(ImprovedGoldenTileQuestEvent quest)
    {
        (Model.startTimeStamp, Model.endTimeStamp) = (quest.startTimestampMs, quest.endTimestampMs);
        (Model.segment, Model.configurationName) = (quest.segment ?? "", quest.configurationName);
    }

    private void ResetGoldenTileQuest()
    {
        (Model.startTimeStamp, Model.endTimeStamp, Model.segment) = (0, 0, "");
        StreakQuestRules.ResetStreak(Model);
        (Model.streakQuestHasLastWonLevel, Model.streakQuestLastWonLevel) = (false, 0);
        DropProgress();
    }

    private void DropProgress()
    {
        (Model.currentStepStreak, Model.goldenTileQueue, Model.goldenTile, Model.totalCollectedGoldenTileCountInEvent) = (0, 0, 0, 0);
        Model.SetActiveStep(null);
        Save();
    }

    private ScheduleConfigModel<ImprovedGoldenTileQuestEvent>? ToSlot(ImprovedGoldenTileQuestEvent quest)
    {
        if (StepsOf(quest).Count > 0 && quest.timeInfo is { startedDays: >= 0 and <= 6 } time
            && int.TryParse(time.durationAsHours, CultureInfo.InvariantCulture, out var hours))
            return new((DayOfWeek)time.startedDays, hours, Durations.ConvertStringHourToMinutes(time.startTimeAsHours), quest);
        if (_unreadable.Add(quest.id ?? ""))
            logger.Error($"The golden tile quest \"{quest.id}\" is left out: it has no steps or no readable time", nameof(ImprovedCalendricGoldenTileService));
        return null;
    }
}
