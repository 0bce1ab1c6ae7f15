/*
 * Defines how ids become products and products become the data of their cards, with the steps that
 * both stores share and the version for the catalogue. GetInAppBundleParams runs the whole path:
 * each id is converted to a model, ids without one are dropped, and each model is converted for
 * its card. The sale's state is kept in the converter and goes into each card as it is made.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>Turns the ids on a store's shelves into products, and those into what their cards show.</summary>
public interface IInAppModelConverterService
{
    /// <summary>
    /// Call it before the conversion. Cards that were already made keep their old sale amounts.
    /// </summary>
    void UpdateInSaleData(bool inSale, float saleMultiplier);

    /// <summary>A copy; none for what is not for sale.</summary>
    InAppModel? ConvertInAppIdToInAppModel(string? inAppId);

    /// <summary>
    /// Keeps the order of the ids but may be shorter than they are, so places in the two lists need
    /// not match.
    /// </summary>
    List<InAppModel> ConvertInAppIdListToInAppModelList(IEnumerable<string> inAppIdList);

    InAppBundleParam ConvertInAppToInAppBundleParam(InAppModel inAppModel);

    List<InAppBundleParam> GetInAppBundleParams(IEnumerable<string> inAppIds);

    /// <summary>None in a store without a funnel.</summary>
    string? GetCurrentFunnelPackId();
}

/// <summary>What the converters of both stores do alike.</summary>
public abstract class InAppModelConverterBase(IGlobalRoundingService rounding) : IInAppModelConverterService
{
    private bool _inSale;
    private float _saleMultiplier;

    public void UpdateInSaleData(bool inSale, float saleMultiplier) => (_inSale, _saleMultiplier) = (inSale, saleMultiplier);

    public abstract InAppModel? ConvertInAppIdToInAppModel(string? inAppId);

    public List<InAppModel> ConvertInAppIdListToInAppModelList(IEnumerable<string> inAppIdList) =>
        [.. inAppIdList.Select(ConvertInAppIdToInAppModel).OfType<InAppModel>()];

    public abstract InAppBundleParam ConvertInAppToInAppBundleParam(InAppModel inAppModel);

    public List<InAppBundleParam> GetInAppBundleParams(IEnumerable<string> inAppIds) =>
        ConvertInAppIdListToInAppModelList(inAppIds).ConvertAll(ConvertInAppToInAppBundleParam);

    public abstract string? GetCurrentFunnelPackId();

    /// <summary>
    /// With 1000 coins and a multiplier of 1.5, the amount before rounding is 1500. Even in a sale,
    /// BundleSaleParam reports none unless the rounded amount exceeds the normal one.
    /// </summary>
    protected BundleSaleParam SaleOf(InAppModel product) => new(_inSale, product.coin, _saleMultiplier, rounding);
}

/// <summary>The products of the catalogue.</summary>
public sealed class InAppModelConverterService(INewStoreService store, IIapService products, StorePasses passes, IGlobalRoundingService rounding)
    : InAppModelConverterBase(rounding)
{
    public override InAppModel? ConvertInAppIdToInAppModel(string? inAppId)
    {
        // The catalogue decides whether an id is known. The purchase service's model is preferred,
        // and the listed one serves when that service has none.
        if (inAppId != null && StoreData.NewInAppModels.TryGetValue(inAppId, out var listed))
            return new(products.GetInAppModel(inAppId) ?? listed);

        return passes.ForSale is { } pass && pass.id == inAppId ? pass : null;
    }

    /// <summary>
    /// The advantage is never null here; when switched off it is a disabled one with no text. The
    /// best and popular labels stay unset, to be given by
    /// INewStoreService.SelectBestAndPopularOffer.
    /// </summary>
    public override InAppBundleParam ConvertInAppToInAppBundleParam(InAppModel inAppModel) => new(
        inAppModel,
        store.IsCoinMoreTextEnable() ? new(true, store.GetCoinMoreTextWithId(inAppModel.id)) : new(false, ""),
        new() { IsSpecialOffer = inAppModel.isSpecialOffer },
        SaleOf(inAppModel));

    public override string? GetCurrentFunnelPackId() => null;
}
