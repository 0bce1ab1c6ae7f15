namespace Oravine.Game.Play.Winning.Unlocks;

public enum WinScreenFeatureType
{
    Current = 0,
    Next = 1,
    Previous = 2,
}

/// <summary>How far the player has come from the last unlock to the next, and which one follows that. All counts are levels.</summary>
public sealed record WinScreenFeatureProgressData(
    int CurrentFeatureTarget,
    int CurrentFeatureProgress,
    string? CurrentFeatureName,
    int NextFeatureTarget,
    string? NextFeatureName,
    string? PreviousFeatureName,
    FeatureUnlockTypeToView? CurrentFeatureTypeToViewData,
    FeatureUnlockTypeToView? NextFeatureTypeToViewData,
    FeatureUnlockTypeToView? PreviousFeatureTypeToViewData)
{
    public bool ShouldShowCurrentFeatureProgress => CanShow(CurrentFeatureName, CurrentFeatureTypeToViewData);

    public bool ShouldShowNextFeatureProgress => CanShow(NextFeatureName, NextFeatureTypeToViewData);

    public bool ShouldShowPreviousFeatureProgress => CanShow(PreviousFeatureName, PreviousFeatureTypeToViewData);

    public bool CurrentFeatureProgressCompleted => CurrentFeatureProgress >= CurrentFeatureTarget;

    private static bool CanShow(string? name, FeatureUnlockTypeToView? view) => !string.IsNullOrEmpty(name) && view?.FeatureUnlockView != null;
}
