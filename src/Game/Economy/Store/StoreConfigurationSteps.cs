using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Rounding;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.LiveOps.Sales;

namespace Oravine.Game.Economy.Store;

internal sealed class StoreConfigurationSteps(
    IConfigDefaultsService configDefaults, IIapService products, ISkuPriceMatcher priceMatcher, DynamicStorePackageParam dynamicStore) : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(17, "NewInAppModels", StoreData.GetInitialModel, StoreData.InitializeConfig);
        keys.Document(25, "InAppWithRewardedConfigData", InAppWithRewardedConfigData.GetInitialModel, InAppWithRewardedConfigData.InitializeConfig);
        keys.Number(32, "SaleStartsNDaysLater", value => StoreData.SaleStartsNDaysLater = value);
        keys.Number(33, "SaleDurationAsHours", value => StoreData.SaleDurationAsHours = value);
        keys.Flag(34, "NoAdsOffer", value => StoreData.NoAdsOffer = value);
        keys.Document(42, "PiggyBankDataModelConfig", PiggyBankData.GetInitialModel, PiggyBankData.InitializeConfig);
        keys.Document(48, "StoreReturnConfigData", StoreReturnConfigData.GetInitialModel, StoreReturnConfigData.InitializeConfig);
        keys.Flag(53, "IsInAppVerificationEnabled", value => PlayerData.IsInAppVerificationEnabled = value);
        keys.Document(56, "NewStoreConfigDataModel", NewStoreConfigData.GetInitialModel, NewStoreConfigData.InitializeConfig);
        keys.Document(57, "RefillBundlePackConfigDataModel", RefillBundlePackConfigData.GetInitialModel, RefillBundlePackConfigData.InitializeConfig);
        keys.Document(60, "InAppConfigDataModel", InAppConfigData.GetInitialModel, InAppConfigData.InitializeConfig);
        keys.Document(76, "StoreSaleConfigDataModel", StoreSaleConfigData.GetInitialModel, StoreSaleConfigData.InitializeConfig);
    }

    public void AddAdminOnly(SectionSteps sections)
    {
        sections.Add(4, "gameplayConfig_globalRoundingRules", config => GlobalRoundingConfigData.InitializeConfig(config.RoundingRules, configDefaults));
        sections.WhenPresent<HardCurrencyProductsConfig>(9, "hardCurrencyProducts", RegisterProducts);
        sections.Add(40, "storeV2_display", config => dynamicStore.Take(config.DynamicStoreConfigDisplayDataModel, config.DynamicStoreConfigSaleDataModel));
    }

    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<PiggyBankDataModelConfig>(21, "PiggyBankDataModelConfig", PiggyBankData.InitializeConfig);
        sections.Whole<RefillBundlePackConfigDataModel>(22, "RefillBundlePackConfigDataModel", RefillBundlePackConfigData.InitializeConfig);
        sections.Whole<NewStoreConfigDataModel>(23, "NewStoreConfigDataModel", NewStoreConfigData.InitializeConfig);
        sections.Whole<StoreSaleConfigDataModel>(24, "StoreSaleConfigDataModel", StoreSaleConfigData.InitializeConfig);
        sections.Whole<Dictionary<string, InAppModel>>(25, "NewInAppModels", models => StoreData.NewInAppModels = models);
        sections.Required<RootFieldsStoreSaleConfig>(26, "store_saleConfig", sale => StoreData.SaleDurationAsHours = sale.SaleDurationAsHours);
        sections.Required<RootFieldsStoreSaleConfig>(27, "store_saleConfig", sale => StoreData.SaleStartsNDaysLater = sale.SaleStartsNDaysLater);
        sections.Whole<InAppConfigDataModel>(28, "InAppConfigDataModel", InAppConfigData.InitializeConfig);
        sections.Required<RootFieldsIapVerification>(
            29, "gameplayConfig_iapVerification", section => PlayerData.IsInAppVerificationEnabled = section.IsInAppVerificationEnabled);
    }

    private void RegisterProducts(HardCurrencyProductsConfig config)
    {
        var listed = config.RealCurrencyProducts?.Values ?? throw new InvalidDataException("it has no \"realCurrencyProducts\"");
        foreach (var product in listed)
        {
            products.RegisterRemoteProduct(product.SKU, product.Price);
            products.GetInAppModel(product.SKU)!.name ??= product.Description;
        }

        priceMatcher.SetProducts(listed.Select(product => (product.SKU, product.Price)));
    }
}
