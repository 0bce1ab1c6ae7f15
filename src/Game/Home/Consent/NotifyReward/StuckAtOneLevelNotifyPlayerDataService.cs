using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Home.Consent.NotifyReward;

/// <summary>What the rule for stuck players has to know of the player.</summary>
public interface IStuckAtOneLevelNotifyPlayerDataService
{
    /// <summary>The attempts at the present level.</summary>
    int GetCurrentRetryCount();

    int GetCurrentProgress();

    DateTime GetLastSession();

    DateTime GetCurrentSession();

    bool HasJoinedQiroMaster();
}

/// <summary>Reads it from the player's data.</summary>
public sealed class StuckAtOneLevelNotifyPlayerDataService(ILevelAttemptNumberService attempts, Lazy<IQiroMasterProgressService> league)
    : IStuckAtOneLevelNotifyPlayerDataService
{
    public int GetCurrentRetryCount() => attempts.GetLevelAttemptNumber();

    public int GetCurrentProgress() => PlayerData.Progress;

    public DateTime GetLastSession() => PlayerData.LastSession;

    public DateTime GetCurrentSession() => PlayerData.CurrentSession;

    public bool HasJoinedQiroMaster() => league.Value.HasJoined();
}
