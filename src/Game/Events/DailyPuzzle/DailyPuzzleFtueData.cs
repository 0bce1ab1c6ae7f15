using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle;

public sealed class DailyPuzzleFtueDataModel : DataModel
{
    public bool DailyPuzzleFTUEShown;

    /// <summary>The progress that opened the daily puzzle.</summary>
    [RemoteDataIgnore] public int DailyPuzzleUnlockLevel;
}

/// <summary>Whether the player was introduced to the daily puzzle.</summary>
public interface IDailyPuzzleFtueDataProvider
{
    bool HasFtueBeenShown { get; }

    int DailyPuzzleUnlockLevel { get; }

    void MarkFtueAsShown();

    bool IsDailyPuzzleUnlocked();
}

/// <inheritdoc cref="IDailyPuzzleFtueDataProvider"/>
public sealed class DailyPuzzleFtueData : BaseData<DailyPuzzleFtueDataModel, DailyPuzzleFtueData>, IDailyPuzzleFtueDataProvider, IStatReporter
{
    public bool HasFtueBeenShown => Model.DailyPuzzleFTUEShown;

    public int DailyPuzzleUnlockLevel => Model.DailyPuzzleUnlockLevel;

    public static void InitializeSettingConfig(DailyPuzzleSettings settings) => Set(ref Model.DailyPuzzleUnlockLevel, settings.DailyQuestUnlockLevel);

    public void MarkFtueAsShown() => Set(ref Model.DailyPuzzleFTUEShown, true);

    public bool IsDailyPuzzleUnlocked() => PlayerData.Progress + 1 >= DailyPuzzleUnlockLevel;

    public void AddStat(Dictionary<string, object?> dictionary) => dictionary.Add("dailyPuzzleFTUEShown", HasFtueBeenShown);
}
