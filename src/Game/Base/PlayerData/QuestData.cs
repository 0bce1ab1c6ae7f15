/*
 * Keeps a record per calendar day and answers whether daily levels are unlocked, completed or due
 * a reminder. Records sit in the saved model's dictionary under DayKey. Writers reach theirs
 * through RecordOf, which creates a missing one, while readers take a missing day as not done. The
 * old array must be converted before idle days are cleared, or the idle ones it brings in stay.
 */
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The calendar of daily levels: what the player has done on which day.</summary>
public sealed partial class QuestData : CloudSavedData<QuestDataModel, QuestData>
{
    public static MonthlyQuestModel NewMonthlyQuests { get => Model.newMonthlyQuests; set => Set(ref Model.newMonthlyQuests, value); }

    public static int DailyQuestUnlockAfter { get => Model.dailyQuestUnlockAfter; set => Set(ref Model.dailyQuestUnlockAfter, value); }

    public static int DailyEnterCount { get => Model.dailyEnterCount; set => Set(ref Model.dailyEnterCount, value); }

    protected override string ConfigurationName => nameof(DailyDataModelConfig);

    private static DailyDataModelConfig Config => Model.dailyDataModelConfig;

    /// <summary>
    /// DayKey sets months 35 apart and years 1000 apart, so two dates do not share a key: 31 May
    /// 2021 gives 1206 and 1 June 2021 gives 1211.
    /// </summary>
    private static Dictionary<int, DailyQuestPlayerData> Days => Model.dailyQuestPlayerDataDictionary;

    /// <summary>The number under which a day is stored.</summary>
    public static int DayKey(DateTime day) => day.Year * 1000 + day.Month * 35 + day.Day - 2_020_000;

    public static void InitializeConfig(DailyDataModelConfig config) => Set(ref Model.dailyDataModelConfig, config);

    /// <summary>Whether daily levels run against the clock.</summary>
    public static bool IsTimer() => NewMonthlyQuests.isTimerOn;

    public static int GetInLevelInterstitialFrequencyAsSeconds() => Config.dailyDataModelInterstitialConfig.inLevelInterstitialFrequencyAsSeconds;

    public static bool GetShowInterstitialInLevel() => Config.dailyDataModelInterstitialConfig.showInterstitialInLevel;

    public static int GetInLevelMaxInterstitial() => Config.dailyDataModelInterstitialConfig.inLevelMaxInterstitial;

    public static int GetOnLevelFailAddXSeconds() => Config.onLevelFailAddXSeconds;

    public static bool IsDailyQuestUnlocked() => PlayerData.Progress >= DailyQuestUnlockAfter;

    public static bool ShouldShowPlantButtonAtLobby() => Config.showPlantIconOnLobby && IsDailyQuestUnlocked();

    public static bool IsDailyQuestOfTodayAvailable() => IsDailyQuestUnlocked() && !IsDayCompleted(Stage.Clock.LocalNow);

    /// <summary>
    /// RecordOf has already put the record into the dictionary when Set gets the reference to its
    /// field, so the change lands in the stored day.
    /// </summary>
    public static void CompleteDailyChallenge(DateTime day) => Set(ref RecordOf(day).completed, true);

    public static void DailyRewardedVideoWatched(DateTime day) => Set(ref RecordOf(day).videoWatched, true);

    public static bool IsDayCompleted(DateTime day) => Days.GetValueOrDefault(DayKey(day)) is { completed: true };

    public static bool IsDailyRewardedVideoWatched(DateTime day) => Days.GetValueOrDefault(DayKey(day)) is { videoWatched: true };

    /// <summary>The day's level as it is played, each time with another seed; testers play their own.</summary>
    public static LevelProperty GetLevelProperty(DailyQuestModel model) => TestOptionsData.IsTest
        ? new([new BoardProperty { id = TestOptionsData.TestBoardId }], tryCount: 0, TestOptionsData.TestDuration, isDailyQuiz: true)
        : new(model.levelModel ?? new LevelModel(), isDailyQuiz: true, tryCount: Dice.Int(0, 100));

    public static void SetNotificationOpenTimeToNow()
    {
        // Stores the date without the time, which makes ShouldShowNotification count from
        // midnight: a reminder at 18:00 on the 5th is stored as 0:00 on the 5th, so the next is
        // due just after the 6th begins. With reminders switched off the stored day stays as it
        // is.
        if (LobbyNotificationsConfigData.Instance.model.isDailyQuestNotificationOn)
            Set(ref Model.lastPopUpOpenTime, Stage.Clock.LocalNow.Date);
    }

    /// <summary>Whether a day has passed since the last reminder.</summary>
    public static bool ShouldShowNotification() => Stage.Clock.LocalNow - Model.lastPopUpOpenTime > TimeSpan.FromDays(1);

    /// <summary>Takes the days of the oldest builds over, once.</summary>
    public static void ConvertDailyQuestPlayerDataArrayToDailyQuestPlayerDataDictionary()
    {
        if (Model.IsDailyQuestPlayerDataArrayConvertedToDailyQuestPlayerDataDictionary)
            return;

        var old = Model.dailyQuestPlayerData;
        // Runs from 1 January to 30 November 2021, which are slots 34 to 393. A slot beyond the
        // end of the array yields null and is skipped, and TryAdd leaves a day alone that the
        // dictionary already holds.
        for (var day = new DateTime(2021, 1, 1); day.Month < 12; day = day.AddDays(1))
        {
            if (old.ElementAtOrDefault(33 * day.Month + day.Day) is { } record)
                Days.TryAdd(DayKey(day), record);
        }

        // Set after the loop, so a conversion that broke off runs again; TryAdd keeps the repeat
        // from replacing records.
        Set(ref Model.IsDailyQuestPlayerDataArrayConvertedToDailyQuestPlayerDataDictionary, true);
    }

    /// <summary>Drops days on which nothing was done.</summary>
    public static void ClearNotInitialisedDailyQuestData()
    {
        // A null record matches neither pattern and is dropped too. The keys are copied into a
        // list because the loop below removes from the dictionary that this query reads.
        var idle = Days.Where(day => day.Value is not { completed: true } and not { videoWatched: true }).Select(day => day.Key).ToList();
        if (idle.Count == 0)
            return;

        foreach (var day in idle)
            Days.Remove(day);
        // Removing entries does not go through Set, so the model is saved here, once for all of
        // them.
        SaveData();
    }

    protected override void Configure(string json) => model.dailyDataModelConfig = BaseData.Parse<DailyDataModelConfig>(json);

    /// <summary>
    /// Leaves an empty record behind for an unknown day, so it is meant for writing; a mere
    /// question should use GetValueOrDefault, as IsDayCompleted does.
    /// </summary>
    private static DailyQuestPlayerData RecordOf(DateTime day)
    {
        if (Days.TryGetValue(DayKey(day), out var known))
            return known;

        return Days[DayKey(day)] = new DailyQuestPlayerData();
    }
}
