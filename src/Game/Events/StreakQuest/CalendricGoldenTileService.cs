using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The quest that comes every week. What runs is stored, so it survives a restart.</summary>
public sealed class CalendricGoldenTileService(
    ISaveLoadData<CalendricGoldenTileDataModel> data, ISaveLoadData<CalendricGoldenTileConfigDataModel> config, GoldenTileQuestNeeds needs)
    : ScheduledGoldenTileService<GoldenTileQuest>(needs)
{
    protected override IGoldenTileProgress Data => Model;

    protected override IReadOnlyList<IGoldenTileStep> Steps =>
        Model is { activeSchedule: not null, activeQuest: { } quest } && IsPlayable(quest.goldenTileQuestSteps) ? quest.goldenTileQuestSteps : [];

    protected override IGoldenTileStep? CurrentStep =>
        Steps is { Count: > 0 } steps ? Model.activeStep ?? steps[Model.currentStepStreak % steps.Count] : null;

    protected override WeeklySchedule? Window => Model.activeSchedule;

    protected override (DateTime Start, DateTime End) Period => Window is { } window ? (window.startDateTime, window.endDateTime) : default;

    private CalendricGoldenTileDataModel Model => data.Load();

    public override bool IsActive() => IsOpenToPlayer() && IsRunning;

    public override bool CheckShouldShowCurrentLevel() =>
        IsActive() && Model.activeQuest is { } quest && IsLevelWithTiles(config.Load().firstLevelToShow, quest.levelFrequency);

    public override int GetRemainingDurationAsSeconds() => IsRunning ? Window!.GetRemainingSeconds(Needs.UtcNow) : -1;

    public override int GetGoldMeltingStep() => Window == null ? 0 : Model.activeQuest?.goldMeltingStep ?? 0;

    public override string GenerateEventId()
    {
        if (Model is not { activeQuest: { } quest, activeSchedule: { } window })
            return "";
        var start = CalendricLiveOpsScheduleCalculator<GoldenTileQuest>.CalculateMostRecentStartDate((DayOfWeek)quest.startedDays, quest.startTime);
        return Base.Analytics.StringUtils.GenerateEventId(EventName, start, window.endDateTime);
    }

    public override void ClaimGoldenTileForGameStart()
    {
        if (!IsOpenToPlayer())
            return;
        var scheduled = GetScheduledQuestFromConfig();
        TryToUpdateActiveQuestFromConfig(scheduled);
        if (IsRunning)
        {
            ClaimQueue();
            StartTrackingCurrentSchedule();
            return;
        }

        if (Window != null)
            SendEnded();
        ResetGoldenTileQuest();
        TrySetupCurrentAndFutureQuest(scheduled);
    }

    protected override bool IsOpenToPlayer() => Needs.Progress >= config.Load().firstLevelToShow;

    protected override IEnumerable<ScheduleConfigModel<GoldenTileQuest>> GetSlots() => config.Load().goldenTileQuests
        .Where(quest => IsPlayable(quest.goldenTileQuestSteps))
        .Select(quest => new ScheduleConfigModel<GoldenTileQuest>(
            (DayOfWeek)quest.startedDays, quest.targetQuestDuration, Durations.ConvertStringHourToMinutes(quest.startTime), quest));

    protected override void Save() => data.Save(Model);

    protected override void OnStepOpened()
    {
        if (Steps is { Count: > 0 } steps)
            Model.activeStep = (GoldenTileQuestStep)steps[Model.currentStepStreak % steps.Count];
    }

    protected override void FinishQuest()
    {
        SendEnded();
        ResetGoldenTileQuest();
    }

    protected override void StartNewQuest(GoldenTileQuest slot, WeeklySchedule window)
    {
        ResetGoldenTileQuest();
        (Model.activeQuest, Model.activeSchedule, Model.activeStep) = (slot, window, slot.goldenTileQuestSteps[0]);
        Save();
        SendMissionStarted();
        SendActivated(window.startDateTime, window.endDateTime);
        StartTrackingCurrentSchedule();
    }

    /// <summary>A changed configuration holds at once for the quest that runs.</summary>
    private void TryToUpdateActiveQuestFromConfig(ScheduledFeatureModel<GoldenTileQuest> scheduled)
    {
        if (scheduled is { CurrentSchedule: { } window, CurrentPayload: { } slot } && Model is { activeSchedule: not null, activeQuest: { } running }
            && (running.startedDays, running.startTime) == (slot.startedDays, slot.startTime))
            (Model.activeQuest, Model.activeSchedule) = (slot, window);
    }

    private void ResetGoldenTileQuest()
    {
        (Model.currentStepStreak, Model.goldenTileQueue, Model.goldenTile, Model.totalCollectedGoldenTileCountInEvent) = (0, 0, 0, 0);
        (Model.activeQuest, Model.activeSchedule, Model.activeStep) = (null, null, null);
        Save();
    }
}
