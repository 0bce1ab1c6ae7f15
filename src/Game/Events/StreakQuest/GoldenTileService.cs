using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The quest that begins when the player has come far enough, and starts over every few days. Its periods are the same for all.</summary>
public sealed class GoldenTileService(
    ISaveLoadData<GoldenTileQuestDataModel> data, ISaveLoadData<GoldenTileQuestConfigDataModel> config, GoldenTileQuestNeeds needs)
    : GoldenTileQuestService(needs)
{
    private static readonly DateTime Epoch = new(2020, 8, 10, 0, 0, 0, DateTimeKind.Utc);

    protected override IGoldenTileProgress Data => data.Load();

    protected override IReadOnlyList<IGoldenTileStep> Steps => IsPlayable(Config.goldenTileQuestSteps) ? Config.goldenTileQuestSteps : [];

    protected override IGoldenTileStep? CurrentStep => Steps is { Count: > 0 } steps ? steps[Model.currentStreak % steps.Count] : null;

    protected override (DateTime Start, DateTime End) Period => (Start, Start.AddDays(Config.targetQuestDurationAsDays));

    private GoldenTileQuestDataModel Model => data.Load();

    private GoldenTileQuestConfigDataModel Config => config.Load();

    private DateTime Start => DateTime.SpecifyKind(Model.questStartedDateTime, DateTimeKind.Utc);

    public override bool IsActive() => Steps.Count > 0 && Needs.Progress >= Config.firstLevelToShow;

    public override void CheckStarted()
    {
        StartOnce();
        if (!IsActive() || GetRemainingDurationAsSeconds() >= 0)
            return;
        SendEnded();
        StartPeriod();
    }

    public override bool CheckShouldShowCurrentLevel()
    {
        StartOnce();
        return IsActive() && IsLevelWithTiles(Config.firstLevelToShow, Config.levelFrequency);
    }

    public override void ClaimGoldenTileForGameStart()
    {
        CheckStarted();
        if (IsActive())
            ClaimQueue();
    }

    public override int GetRemainingDurationAsSeconds()
    {
        var elapsed = (Needs.UtcNow - Start).TotalSeconds;
        return elapsed < 0 ? -1 : (int)Math.Max(int.MinValue, Config.targetQuestDurationAsDays * 86400.0 - elapsed);
    }

    public override int GetGoldMeltingStep() => Config.goldMeltingStep;

    public override RewardData GetCurrentGoldenTileQuestStepGiftData() => new(ChestType.None, ReportedGifts);

    protected override void Save() => data.Save(Model);

    protected override void OnStepOpened() => Model.rewardedCount++;

    private void StartOnce()
    {
        if (!IsActive() || Model.started)
            return;
        Model.started = true;
        StartPeriod();
    }

    // Points that still wait are dropped.
    private void StartPeriod()
    {
        var length = Math.Max(1, Config.targetQuestDurationAsDays);
        Model.questStartedDateTime = Epoch.AddDays((Needs.UtcNow - Epoch).Days / length * length);
        (Model.currentStreak, Model.goldenTile, Model.totalCollectedGoldenTileCountInEvent, Model.goldenTileQueue) = (0, 0, 0, 0);
        Save();
        SendActivated(Period.Start, Period.End);
        SendMissionStarted();
    }
}
