using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.AreYouSure;

namespace Oravine.Game.Home.Banners;

/// <summary>Describes a carousel for reports.</summary>
public static class BannerAnalyticsHelper
{
    /// <summary>The place, source and price of each banner, as JSON.</summary>
    public static string BuildItemsList(IEnumerable<BannerData> allBanners) =>
        Json.Write(allBanners.Select((banner, index) => new { index, offer = banner.SourceKey, price = banner.AnalyticsData?.PricePointUsd }));
}

/// <summary>Reports which banners were seen and pressed.</summary>
public sealed class BannerAnalyticsService(
    IAreYouSureService areYouSure, IGameStateManager gameState, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<BannerImpressionSignal>(), OnImpression).On(SignalBus.Get<BannerClickSignal>(), OnClick);

    private void OnImpression(BannerImpressionPayload payload) => CreateBannerEvent("carousel_offer_impression", payload)
        .AddParam("items_list", BannerAnalyticsHelper.BuildItemsList(payload.AllBanners))
        .Send();

    private void OnClick(BannerClickPayload payload) => CreateBannerEvent("carousel_offer_clicked", payload)
        .AddParam("button_type", payload.BannerData.AnalyticsData?.ButtonType)
        .AddParam("items_list", BannerAnalyticsHelper.BuildItemsList(payload.AllBanners))
        .Send();

    private IAnalyticsEvent CreateBannerEvent(string name, BannerPayload payload)
    {
        var data = payload.BannerData.AnalyticsData;
        var (source, reason) = payload.Context switch
        {
            BannerContext.AreYouSure => ("AreYouSure", areYouSure.LastReason?.ToString()),
            BannerContext.NoLives => ("NoLife", "no_life"),
            _ => ($"{payload.Context}", null),
        };
        return CreateEvent(name)
            .AddParam("game_state", gameState.GameState)
            .AddParam("source", source)
            .AddParam("reason", reason)
            .AddParam("type", data?.Type)
            .AddParam("sub_type", data?.SubType)
            .AddParam("offer_index", payload.BannerIndex)
            .AddParam("product_id", data?.ProductId)
            .AddParam("product_name", data?.ProductName)
            .AddParam("price", data?.Price)
            .AddParam("price_point_usd", data?.PricePointUsd)
            .AddParam("currency", data?.Currency)
            .AddParam("SKU_1", data?.Sku)
            .AddParam("reward_id", data?.RewardId)
            .AddParam("reward_items", data?.RewardItems)
            .AddParams(data?.ExtraParamsProvider?.Invoke());
    }
}
