using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Economy.Promotions.Fallbacks;

/// <summary>Completes the backend's promotions, and puts the game's own offers of boosters in their place when it sent none.</summary>
public sealed class PromotionDataAdapter(IReadOnlyList<BasePromotionDataAdapter> adapters, IMetricsReporter metricsReporter)
{
    public PromotionsResponse PatchAndGetResponse(PromotionsResponse? promotionsResponses)
    {
        if (promotionsResponses is not (null or { Promotions: [] }))
            return PatchDataForPromotionFallback(promotionsResponses);

        SendPromotionFallbackMetrics(promotionsResponses == null ? "Timeout" : "Empty");
        return PatchDataForPromotionFallback(CreatePromotionsResponse());
    }

    public PromotionsResponse CreatePromotionsResponse() => new([.. adapters.SelectMany(adapter => adapter.CreatePromotionsResponse())]);

    public PromotionsResponse PatchDataForPromotionFallback(PromotionsResponse promotionsResponse)
    {
        foreach (var adapter in adapters)
            adapter.PatchDataForFallback(promotionsResponse);
        return promotionsResponse;
    }

    private void SendPromotionFallbackMetrics(string reason) => metricsReporter.Send("client_prebooster_promotion_fallback", [new("reason", reason)]);
}
