namespace Oravine.Game.Play.GameLoop;

/// <summary>The moments of a level, for those who don't listen to signals.</summary>
public static class EventManager
{
    /// <summary>The seconds that are left in a timed level, told every frame.</summary>
    public static event Action<double>? TimerChanged;

    /// <summary>The balance of coins is another one now.</summary>
    public static event Action? CoinChanged;

    public static event Action? PiggyBankCoinChanged;

    public static void InvokeTimerChanged(double time) => TimerChanged?.Invoke(time);

    public static void InvokeCoinChanged() => CoinChanged?.Invoke();

    public static void InvokePiggyBankCoinChanged() => PiggyBankCoinChanged?.Invoke();
}
