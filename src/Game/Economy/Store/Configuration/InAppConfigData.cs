using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.Configuration;

public sealed class InAppConfigDataModel : DataModel
{
    public List<InAppInfo> inAppInfoList = [];
}

/// <summary>What reports need to know of a product.</summary>
public sealed class InAppInfo
{
    public string inAppId = "";
    public string adjustKey = "";
    public double dollarEquivalent;
}

public sealed class InAppConfigData : ConfigurationData<InAppConfigDataModel, InAppConfigData>;

/// <summary>Tells reports what products are worth in US dollars.</summary>
public sealed class InAppConfigDataService(ILogger logger)
{
    private readonly Dictionary<string, float> _remotePrices = [];

    public void RegisterRemoteProduct(string sku, float usdPrice) => _remotePrices[sku] = usdPrice;

    public bool TryGetRemoteUsdPrice(string sku, out double usdPrice)
    {
        var isKnown = _remotePrices.TryGetValue(sku, out var price);
        usdPrice = Math.Round(price, 2);
        return isKnown;
    }

    public static InAppInfo? GetInAppInfo(string inAppId) => InAppConfigData.Instance.model.inAppInfoList.Find(info => info?.inAppId == inAppId);

    /// <summary>0 for a product without a known price.</summary>
    public double GetDollarEquivalent(string inAppId)
    {
        if (TryGetRemoteUsdPrice(inAppId, out var remotePrice))
            return remotePrice;

        var info = GetInAppInfo(inAppId);
        if (info is not { dollarEquivalent: > 0 })
            logger.Error($"Could not found DollarEquivalent of {inAppId}", ErrorTags.IAP);
        return Math.Round(info?.dollarEquivalent ?? 0, 2);
    }
}
