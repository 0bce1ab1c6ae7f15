using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The player bought what the piggy bank held.</summary>
public sealed class PiggyBankBrokenSignal : Signal;

/// <summary>Coins that pile up with each level won, until the player buys them. Without marks it never fills and is not for sale.</summary>
public sealed class PiggyBankData : CloudSavedData<PiggyBankDataModel, PiggyBankData>
{
    public static PiggyBankDataModelConfig Config { get => Model.config; set => Set(ref Model.config, value); }

    public static PiggyBankDataModelVariables Variables { get => Model.variables; set => Set(ref Model.variables, value); }

    public static int Coins
    {
        get => Variables.coin;
        set => Set(ref Variables.coin, GetGreatPrice() is > 0 and var full ? Math.Min(value, full) : value);
    }

    protected override string ConfigurationName => nameof(PiggyBankDataModelConfig);

    private static List<PiggyBankProgressPoint> Marks => Config.piggyBankProgressPoints;

    public static void InitializeConfig(PiggyBankDataModelConfig config) => Config = config;

    public static void AddToCoin(int coins) => Coins += coins;

    /// <summary>What the full bank holds.</summary>
    public static int GetGreatPrice() => Marks is [_, .., var last] ? last.coinAmount : 0;

    public static bool IsPiggyBankFull() => Marks is [_, .., var last] && Coins >= last.coinAmount;

    public static bool IsPurchasable() => Marks is [.., var beforeLast, _] && Coins >= beforeLast.coinAmount;

    /// <summary>The last mark that was reached; -1 before the first.</summary>
    public static int GetPiggyBankStage() => Marks.TakeWhile(mark => mark.coinAmount <= Coins).Count() - 1;

    public static bool ShouldShowButtonAtLobby() => Config.enabled && Config.firstLevelToShow < PlayerData.Progress;

    public static bool ShouldShowAtSessionStart() =>
        Config is { enabled: true, showAtSessionStartIfItIsPurchasable: true } && IsPurchasable()
        && (!Config.isNewPopUpShowSystemEnable || MayShowOnceMore());

    /// <param name="currentCount">How often the player has returned to the lobby.</param>
    public static bool ShouldShowPopUpAtLobby(int currentCount)
    {
        if (Config is not { enabled: true, showAtLobbyIfItIsPurchasable: true } || !IsPurchasable())
            return false;
        if (Config.isNewPopUpShowSystemEnable)
            return MayShowOnceMore();
        return Config.showAtLobbyFrequency == 1 || (currentCount != 0 && IsMultiple(currentCount, Config.showAtLobbyFrequency));
    }

    public static bool ShouldShowOnLevelWon(int progress) =>
        Config.enabled && Config.firstLevelToShow < progress && IsMultiple(progress, Config.showOnLevelWonFrequency);

    public static void OnPiggyBankPopUpShown()
    {
        if (!Variables.shownOnce)
            Set(ref Variables.shownOnce, true);
    }

    /// <summary>Pays the coins out after the purchase, and begins anew.</summary>
    /// <param name="promisedCoins">What it held when it was paid for; the player gets no less.</param>
    public static void BreakPiggyBank(int? promisedCoins = null)
    {
        var gifts = QiroApplication.RootContainer.Resolve<IGiftManager>();
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAP);
        gifts.ClaimGiftData(new GiftData(Math.Max(Coins, promisedCoins ?? 0), 0, GiftType.Coin), payload, Config.piggyBankInAppModel.id);
        Variables = new PiggyBankDataModelVariables { coinQueue = Variables.coinQueue };
        EventManager.InvokePiggyBankCoinChanged();
        SignalBus.Get<PiggyBankBrokenSignal>().Invoke();
    }

    protected override void Configure(string json) => model.config = BaseData.Parse<PiggyBankDataModelConfig>(json);

    private static bool MayShowOnceMore() => IsPiggyBankFull()
        ? Variables.showCountWhenItFull < Config.showCountWhenItFull
        : Variables.showCountWhenItPurchasable < Config.showCountWhenItPurchasable;

    private static bool IsMultiple(int count, int period) => period != 0 && count % period == 0;
}
