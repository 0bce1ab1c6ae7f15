using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>Where the player stands in the level win streak. Every change is saved.</summary>
public interface ILevelWinStreakData
{
    bool FeatureActiveState { get; set; }

    bool IsFeatureUnlocked { get; set; }

    bool HasTutorialBeenShown { get; set; }

    int CurrentStep { get; set; }
}

/// <summary>The count of wins in a row. Every change is saved.</summary>
public interface IGeneralLevelWinStreakData
{
    int GeneralLevelWinStreak { get; set; }
}

public sealed class LevelWinStreakDataModel : DataModel
{
    public bool IsActive = true;
    public bool IsUnlocked = true;
    public bool HasTutorialBeenShown;

    /// <summary>How many steps the player has climbed.</summary>
    public int CurrentStep;
}

/// <summary>The boosters that levels won one after another bring for the next one.</summary>
public sealed class LevelWinStreakData : BaseData<LevelWinStreakDataModel, LevelWinStreakData>, ILevelWinStreakData
{
    public static bool FeatureActiveState { get => Model.IsActive; set => Set(ref Model.IsActive, value); }

    public static bool IsFeatureUnlocked { get => Model.IsUnlocked; set => Set(ref Model.IsUnlocked, value); }

    public static bool HasTutorialBeenShown { get => Model.HasTutorialBeenShown; set => Set(ref Model.HasTutorialBeenShown, value); }

    public static int CurrentStep { get => Model.CurrentStep; set => Set(ref Model.CurrentStep, value); }

    bool ILevelWinStreakData.FeatureActiveState { get => FeatureActiveState; set => FeatureActiveState = value; }

    bool ILevelWinStreakData.IsFeatureUnlocked { get => IsFeatureUnlocked; set => IsFeatureUnlocked = value; }

    bool ILevelWinStreakData.HasTutorialBeenShown { get => HasTutorialBeenShown; set => HasTutorialBeenShown = value; }

    int ILevelWinStreakData.CurrentStep { get => CurrentStep; set => CurrentStep = value; }
}

public sealed class GeneralLevelWinStreakDataModel : DataModel
{
    public int GeneralLevelWinStreak;
}

/// <summary>The levels won one after another, whatever they bring.</summary>
public sealed class GeneralLevelWinStreakData : BaseData<GeneralLevelWinStreakDataModel, GeneralLevelWinStreakData>, IGeneralLevelWinStreakData
{
    public static int GeneralLevelWinStreak { get => Model.GeneralLevelWinStreak; set => Set(ref Model.GeneralLevelWinStreak, value); }

    int IGeneralLevelWinStreakData.GeneralLevelWinStreak { get => GeneralLevelWinStreak; set => GeneralLevelWinStreak = value; }
}

[RootInstaller]
public sealed class GeneralLevelWinStreakDataInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GeneralLevelWinStreakData>().As<IGeneralLevelWinStreakData>();
}
