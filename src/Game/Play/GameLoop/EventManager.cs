namespace Oravine.Game.Play.GameLoop;

/// <summary>The moments of a level, for those who don't listen to signals.</summary>
public static class EventManager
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

    public static void InvokeTimerChanged(double time) => TimerChanged?.Invoke(time);

    public static void InvokeCoinChanged() => CoinChanged?.Invoke();

    public static void InvokePiggyBankCoinChanged() => PiggyBankCoinChanged?.Invoke();

    public static void InvokeCoinArrived() => CoinArrived?.Invoke();

    public static void InvokeHeartArrived() => HeartArrived?.Invoke();
}
