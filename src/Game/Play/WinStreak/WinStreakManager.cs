using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.WinStreak;

/// <summary>Starts the streak, feeds it with the wins and losses of normal levels, and pays what a win has earned.</summary>
public sealed class WinStreakManager(IWinStreakService streak, LobbyRewardClaimAnimationService claims, ILevelRecoveryModeStateProvider recovery)
    : LevelEventDependent<WinStreakManager>
{
    public static bool IsItNormalLevel(GameState gameState) => gameState == GameState.NORMALSEQUENCE;

    public override void AssignEvents()
    {
        base.AssignEvents();
        Subscriptions.On<GameDataLoadedSignal>(Start);
    }

    public override void LevelWin(LevelWinParams won)
    {
        if (!IsItNormalLevel(won.GameState))
            return;
        streak.TryAssignLevelGroupBeforeOneLevel();
        streak.TryActivateForFirstLevelToShow();
        streak.IncreaseWinStreak();
        if (streak.IsActive() && streak.TryGetCurrentReward(out var reward))
            Pay(reward);
    }

    public override void LevelCancel(LevelCancelParams cancelled)
    {
        if (IsItNormalLevel(cancelled.GameState))
            streak.ResetWinStreak();
    }

    /// <summary>A level that the end of the program cut off is lost, unless it is restored.</summary>
    public void CheckIsLastLevelTracked(LevelHistory last)
    {
        if (IsItNormalLevel(last.gameState) && last.levelState == LevelState.InLevel && !recovery.IsSnapshotLoaded)
            streak.ResetWinStreak();
    }

    private void Start()
    {
        streak.Initialize();
        var count = streak.GetDirectWinStreakCount();
        if (streak.TrySetMaxWinStreakRecord(count))
            new SendMaxWinStreakRecordAnalyticsCommand(count).Execute();
        CheckIsLastLevelTracked(LevelHistoryData.GetLastLevelHistory());
    }

    // The gifts are saved together with the count that earned them; views only show them.
    private void Pay(WinStreakQuestReward reward)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.EveryWinStreak, isWithCachedDefaults: true);
        payload.AddExtraInfo("winStreakRank", streak.GetDirectWinStreakCount());
        claims.ClaimReward(reward.giftData, payload);
    }
}
