using Newtonsoft.Json;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Rounding;
using Oravine.Game.Economy.Store.Sales;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public InAppConfigDataModel? InAppConfigDataModel { get; set; }

    [RemoteDocument]
    public InAppWithRewardedConfigDataModel? InAppWithRewardedConfigData { get; set; }

    [JsonProperty("gameplayConfig_globalRoundingRules")]
    public RoundingRule[]? RoundingRules { get; set; }

    [RemoteDocument]
    public Dictionary<string, InAppModel>? NewInAppModels { get; set; }

    [RemoteDocument]
    public NewStoreConfigDataModel? NewStoreConfigDataModel { get; set; }

    [JsonProperty("storeV2_display")]
    public DynamicStoreConfigDisplayDataModel? DynamicStoreConfigDisplayDataModel { get; set; }

    [JsonProperty("storeV2_sale")]
    public DynamicStoreConfigSaleDataModel? DynamicStoreConfigSaleDataModel { get; set; }

    [RemoteDocument]
    public PiggyBankDataModelConfig? PiggyBankDataModelConfig { get; set; }

    [RemoteDocument]
    public RefillBundlePackConfigDataModel? RefillBundlePackConfigDataModel { get; set; }

    [RemoteDocument]
    public StoreSaleConfigDataModel? StoreSaleConfigDataModel { get; set; }

    [JsonProperty("hardCurrencyProducts")]
    public HardCurrencyProductsConfig? HardCurrencyProducts { get; set; }
}
