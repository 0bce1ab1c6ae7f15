namespace Oravine.Game.Base.Common;

/// <summary>Moments that the whole game may hear of, as plain events. Newer code raises signals instead.</summary>
public static partial class EventManager
{
    /// <summary>The seconds that a level's countdown has left, each frame.</summary>
    public static event Action<double>? TimerChanged;

    /// <summary>The number of the board that the level has moved on to.</summary>
    public static event Action<int>? OnBoardChanged;

    /// <summary>A board stands: its index, and how many the level has.</summary>
    public static event Action<int, int>? OnBoardCreated;

    /// <summary>Coins have reached their counter.</summary>
    public static event Action? OnCoinArrived;

    public static event Action? OnLotusArrived;

    public static event Action? OnHeartArrived;

    public static event Action? OnBlueHeartArrived;

    public static event Action? PaidSuperUndoUsed;

    public static event Action? CoinChanged;

    /// <summary>A tutorial that points at something has begun.</summary>
    public static event Action? TutorialActivated;

    public static event Action? TutorialDisabled;

    /// <summary>A gift of any kind has ended its flight.</summary>
    public static event Action? CollectibleArrived;

    public static event Action? PiggyBankCoinChanged;

    public static event Action? OnBannerLoaded;

    public static event Action? QiroPassMainPopUpOpened;

    public static event Action? OnQiroPassPurchase;

    public static event Action? OnPremiumPassPurchased;

    public static void InvokeTimerChanged(double time) => TimerChanged?.Invoke(time);

    public static void InvokeOnBoardChangedEvent(int boardNumber) => OnBoardChanged?.Invoke(boardNumber);

    public static void InvokeOnBoardCreated(int boardIndex, int boardCount) => OnBoardCreated?.Invoke(boardIndex, boardCount);

    public static void InvokeCoinArrived() => OnCoinArrived?.Invoke();

    public static void InvokeLotusArrived() => OnLotusArrived?.Invoke();

    public static void InvokeHeartArrived() => OnHeartArrived?.Invoke();

    public static void InvokeBlueHeartArrived() => OnBlueHeartArrived?.Invoke();

    public static void InvokePaidSuperUndoUsed() => PaidSuperUndoUsed?.Invoke();

    public static void InvokeCoinChanged() => CoinChanged?.Invoke();

    public static void InvokeTutorialActivated() => TutorialActivated?.Invoke();

    public static void InvokeTutorialDisabled() => TutorialDisabled?.Invoke();

    public static void InvokeCollectibleArrived() => CollectibleArrived?.Invoke();

    public static void InvokePiggyBankCoinChanged() => PiggyBankCoinChanged?.Invoke();

    public static void InvokeOnBannerLoaded() => OnBannerLoaded?.Invoke();

    public static void InvokeQiroPassMainPopUpOpened() => QiroPassMainPopUpOpened?.Invoke();

    public static void InvokeOnQiroPassPurchase() => OnQiroPassPurchase?.Invoke();

    public static void InvokeOnPremiumPassPurchase() => OnPremiumPassPurchased?.Invoke();
}
