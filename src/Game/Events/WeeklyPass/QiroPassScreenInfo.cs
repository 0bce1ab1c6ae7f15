namespace Oravine.Game.Events.WeeklyPass;

/// <summary>What the main pop-up shows. Both histories are copies of their own.</summary>
public sealed record QiroPassScreenInfo(
    DateTime endDateTime, bool isPurchased, QiroPassUserHistory qiroPassUserHistory, QiroPassUserHistory lastShownQiroPassUserHistory,
    IReadOnlyList<QiroPassStep> qiroPassSteps, QiroPassBank qiroPassBank, QiroPassLoyaltyPromotionSystem qiroPassLoyaltyPromotionSystem,
    QiroPassState qiroPassState)
{
    public bool IsCompleted() => qiroPassState == QiroPassState.ResultState;

    public QiroPassStepUserHistory GetLastShownQiroPassStepUserHistory() => lastShownQiroPassUserHistory.GetCurrentAtQiroPassSteps();
}

/// <summary>What the collecting of a whole week has brought.</summary>
public sealed record QiroPassCollectAllInfo(int collectedCoinFromBank, List<int> collectedSteps);
