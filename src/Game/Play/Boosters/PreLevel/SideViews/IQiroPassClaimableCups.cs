namespace Oravine.Game.Play.Boosters.PreLevel.SideViews;

/// <summary>What the running season pass promises for the coming level. Nobody answers while there is none.</summary>
public interface IQiroPassClaimableCups
{
    bool IsAvailableToClaimCups();

    /// <param name="retryCount">The attempts at the level that are spent.</param>
    int GetClaimableCupsAccordingToRetryCountBeforeLevel(int retryCount) => retryCount switch { 0 => 3, 1 => 2, _ => 1 };
}
