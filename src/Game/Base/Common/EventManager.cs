namespace Oravine.Game.Base.Common;

/// <summary>The moments of a level, for those who don't listen to signals.</summary>
public static partial class EventManager
{
    /// <summary>The seconds that are left in a timed level, told every frame.</summary>
    public static event Action<double>? TimerChanged;

    /// <summary>The balance of coins is another one now.</summary>
    public static event Action? CoinChanged;

    public static event Action? PiggyBankCoinChanged;

    /// <summary>A coin that flew over the display has reached its counter.</summary>
    public static event Action? CoinArrived;

    /// <summary>As above, for a life.</summary>
    public static event Action? HeartArrived;

    /// <summary>The player has bought a ticket for the daily puzzle.</summary>
    public static event Action? BlueHeartArrived;

    /// <summary>Any other gift has landed.</summary>
    public static event Action? CollectibleArrived;

    /// <summary>A level shows its first board: that board's place, and how many there are.</summary>
    public static event Action<int, int>? BoardCreated;

    /// <summary>The level goes on with the board of this place.</summary>
    public static event Action<int>? BoardChanged;

    public static void InvokeTimerChanged(double time) => TimerChanged?.Invoke(time);

    public static void InvokeBoardCreated(int boardIndex, int boardCount) => BoardCreated?.Invoke(boardIndex, boardCount);

    public static void InvokeBoardChanged(int boardNumber) => BoardChanged?.Invoke(boardNumber);

    public static void InvokeCoinChanged() => CoinChanged?.Invoke();

    public static void InvokePiggyBankCoinChanged() => PiggyBankCoinChanged?.Invoke();

    public static void InvokeCoinArrived() => CoinArrived?.Invoke();

    public static void InvokeHeartArrived() => HeartArrived?.Invoke();

    public static void InvokeBlueHeartArrived() => BlueHeartArrived?.Invoke();

    public static void InvokeCollectibleArrived() => CollectibleArrived?.Invoke();
}
