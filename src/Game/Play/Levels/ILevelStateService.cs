using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

/// <summary>Holds what the backend says of the player's coming levels.</summary>
public interface ILevelStateService
{
    /// <summary>None before the backend has answered.</summary>
    LevelStateData? LevelStateData { get; }

    /// <summary>Whether levels may be made easier for the player.</summary>
    bool DlbEnable { get; }

    bool SeedSelectionEnabled { get; }

    /// <summary>Whether the backend chooses the player's levels.</summary>
    bool SegmentedLevelsEnabled { get; }

    /// <summary>Takes the last answer from the offline storage, however old it is.</summary>
    Task LoadCachedLevelStateDataAsync();

    DynamicLevelBalancingData? GetDlbData();

    /// <summary>How many levels and league rounds to have ready for offline play. The first is negative beyond the last pack.</summary>
    (int Regular, int League) CalculateOfflineLevelDistribution(int currentProgress);

    string? GetCurrentLevelConfigurationName();
}

/// <summary>A list of levels has arrived, or was loaded for offline play.</summary>
public sealed class LevelsDataFetchedSignal : Signal<LevelStateData>;
