using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.LevelEnd;

public sealed class LevelWinStreakDataModel : DataModel
{
    public bool IsActive = true;
    public bool IsUnlocked = true;
    public bool HasTutorialBeenShown;

    /// <summary>How many steps the player has climbed.</summary>
    public int CurrentStep;
}

/// <summary>The boosters that levels won one after another bring for the next one.</summary>
public sealed class LevelWinStreakData : BaseData<LevelWinStreakDataModel, LevelWinStreakData>
{
    public static bool FeatureActiveState { get => Model.IsActive; set => Set(ref Model.IsActive, value); }

    public static bool IsFeatureUnlocked { get => Model.IsUnlocked; set => Set(ref Model.IsUnlocked, value); }

    public static bool HasTutorialBeenShown { get => Model.HasTutorialBeenShown; set => Set(ref Model.HasTutorialBeenShown, value); }

    public static int CurrentStep { get => Model.CurrentStep; set => Set(ref Model.CurrentStep, value); }
}

public sealed class GeneralLevelWinStreakDataModel : DataModel
{
    public int GeneralLevelWinStreak;
}

/// <summary>The levels won one after another, whatever they bring.</summary>
public sealed class GeneralLevelWinStreakData : BaseData<GeneralLevelWinStreakDataModel, GeneralLevelWinStreakData>
{
    public static int GeneralLevelWinStreak { get => Model.GeneralLevelWinStreak; set => Set(ref Model.GeneralLevelWinStreak, value); }
}
