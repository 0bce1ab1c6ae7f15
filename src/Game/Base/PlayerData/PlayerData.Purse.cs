using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

// A balance rises at once; the queue says how much of it is still on its way to the player's eyes. So a claim never
// adds anything, it only shows what is there.
public sealed partial class PlayerData
{
    /// <summary>All coins that can be spent.</summary>
    public static int Coin
    {
        get => Model.coin;
        set
        {
            Set(ref Model.coin, value);
            EventManager.InvokeCoinChanged();
        }
    }

    /// <summary>The balance to show while coins are in flight.</summary>
    public static int CoinExcludingQueue => Model.coin - Model.coinQueue;

    public static int Diamond { get => Model.diamond; set => Set(ref Model.diamond, value); }

    public static int Lotus { get => Model.lotus; set => Set(ref Model.lotus, value); }

    public static void AddToCoin(int amount) => Coin += amount;

    /// <summary>Gives a new player what everybody begins with, and takes nothing from one who has more.</summary>
    public static void GrantInitialCoins()
    {
        if (Progress == 0)
            Coin = Math.Max(Coin, LevelBasedEconomyData.Instance.model.initialCoinCount);
    }

    /// <summary>Credits coins that the player will see later.</summary>
    public static void AddToCoinQueue(int amount)
    {
        Model.coinQueue += amount;
        AddToCoin(amount);
    }

    /// <summary>Hides coins that were credited already.</summary>
    public static void AddOnlyToCoinQueue(int amount) => Set(ref Model.coinQueue, Model.coinQueue + amount);

    /// <summary>Shows coins as they land.</summary>
    public static void GetFromCoinQueue(int amount) => Set(ref Model.coinQueue, Model.coinQueue - Math.Min(amount, Model.coinQueue));

    public static void ClaimCoinQue() => GetFromCoinQueue(Model.coinQueue);

    public static void ResetCoinQueue() => Set(ref Model.coinQueue, 0);

    /// <summary>False when there are too few coins; otherwise runs the action, then takes the coins.</summary>
    public static bool TryUseCoin(int amount, Action? prePurchaseAction = null)
    {
        if (Model.coin < amount)
            return false;

        prePurchaseAction?.Invoke();
        Coin -= amount;
        SignalBus.Get<SpentCoinSignal>().Invoke(amount);
        return true;
    }

    public static void AddToLotus(int amount) => Lotus += amount;

    public static void AddToLotusQueue(int amount)
    {
        Model.lotusQueue += amount;
        AddToLotus(amount);
    }

    public static void GetFromLotusQueue(int amount) => Set(ref Model.lotusQueue, Model.lotusQueue - Math.Min(amount, Model.lotusQueue));

    public static void ClaimLotusQue() => GetFromLotusQueue(Model.lotusQueue);

    public static void ResetLotusQueue() => Set(ref Model.lotusQueue, 0);
}
