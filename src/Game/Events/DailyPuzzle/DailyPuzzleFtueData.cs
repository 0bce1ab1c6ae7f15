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
public sealed class DailyPuzzleFtueData : BaseData<DailyPuzzleFtueDataModel, DailyPuzzleFtueData>
{
    public static void InitializeSettingConfig(DailyPuzzleSettings settings) => Model.DailyPuzzleUnlockLevel = settings.DailyQuestUnlockLevel;
}
