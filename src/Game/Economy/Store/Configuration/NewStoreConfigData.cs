using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.Configuration;

/// <summary>What stands on the store's shelves.</summary>
public sealed class NewStoreConfigDataModel : DataModel
{
    /// <summary>Without it, and without the dynamic store, the older one sells.</summary>
    public bool isNewStoreEnable;

    // Carried for the configuration's sake; no shelf follows them.
    public bool isDecreasingOrder;
    public bool isSaleDiscountEnable;
    public List<string> poorBanList = [];
    public List<string> dolphinBanList = [];
    public List<string> whaleBanList = [];

    /// <summary>The first one is for new players; each special offer that is bought leads to the next.</summary>
    public List<StorePackageModel> packages = [];

    public bool isCoinMoreTextEnable;
    public List<CoinMoreTextModel> coinMoreTextModelList = [];
}

/// <summary>The products for players who have not bought a certain special offer yet; its id is the package's own.</summary>
public sealed class StorePackageModel
{
    public string id = "";

    /// <summary>Products that fill a row.</summary>
    public List<string> largeInAppList = [];

    /// <summary>Two in a row.</summary>
    public List<string> mediumInAppList = [];

    /// <summary>Three in a row.</summary>
    public List<string> smallInAppList = [];

    // The first of each list that is on its shelf gets the label.
    public List<string> bestOfferBundleList = [];
    public List<string> popularOfferBundleList = [];
    public List<string> bestOfferCoinList = [];
    public List<string> popularOfferCoinList = [];
}

/// <summary>How much more a product holds than the smallest one does for the same money.</summary>
public sealed class CoinMoreTextModel
{
    public string id = "";
    public string moreText = "";
}

public sealed class NewStoreConfigData : ConfigurationData<NewStoreConfigDataModel, NewStoreConfigData>
{
    protected override string ConfigurationName => "NewStoreConfigDataModelAndroid";
}
