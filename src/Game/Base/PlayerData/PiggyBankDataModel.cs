using Oravine.Game.Economy.Store;

namespace Oravine.Game.Base.PlayerData;

public sealed class PiggyBankDataModel : DataModel
{
    [RemoteDataIgnore] public PiggyBankDataModelConfig config = new();
    public PiggyBankDataModelVariables variables = new();
}

public sealed class PiggyBankDataModelConfig
{
    /// <summary>The marks on the bank, rising. At the last one it is full, from the one before on it can be bought.</summary>
    public List<PiggyBankProgressPoint> piggyBankProgressPoints = [];

    public int eachLevelGainedCoin;
    public bool enabled;

    /// <summary>The bank shows in the lobby once the progress is beyond this.</summary>
    public int firstLevelToShow;

    public bool showAtSessionStartIfItIsPurchasable;
    public bool showAtLobbyIfItIsPurchasable;

    /// <summary>Every how many returns to the lobby the bank is offered.</summary>
    public int showAtLobbyFrequency;

    public InAppModel piggyBankInAppModel = new();
    public int showOnLevelWonFrequency = 1;

    /// <summary>The two counts below say how often the bank is offered, not the rules above.</summary>
    public bool isNewPopUpShowSystemEnable;

    public int showCountWhenItFull;
    public int showCountWhenItPurchasable;
}

public sealed class PiggyBankProgressPoint
{
    public int order;
    public int coinAmount;
}

public sealed class PiggyBankDataModelVariables
{
    public int coin;
    public int coinQueue;
    [RemoteDataIgnore] public int showCountWhenItFull;
    [RemoteDataIgnore] public int showCountWhenItPurchasable;

    /// <summary>The bank was offered since it was last broken.</summary>
    [RemoteDataIgnore] public bool shownOnce;
}
