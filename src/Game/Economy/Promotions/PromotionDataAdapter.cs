using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Economy.Promotions;

/// <summary>The source of one family of promotions that the game can make by itself.</summary>
public interface IPromotionDataAdapter
{
    IEnumerable<PromotionResponse> CreateLocalPromotions();

    /// <summary>Fills in what the backend's definitions of this family lack.</summary>
    void PatchDataForFallback(PromotionsResponse promotionsResponse);
}

/// <summary>Completes the backend's promotions, and puts the game's own in their place when it sent none.</summary>
public sealed class PromotionDataAdapter(IReadOnlyList<IPromotionDataAdapter> adapters, IMetricsReporter metricsReporter)
{
    public PromotionsResponse PatchAndGetResponse(PromotionsResponse? promotionsResponses)
    {
        if (promotionsResponses is null or { Promotions: [] })
        {
            metricsReporter.Send("client_prebooster_promotion_fallback", [new("reason", promotionsResponses == null ? "Timeout" : "Empty")]);
            promotionsResponses = new([.. adapters.SelectMany(adapter => adapter.CreateLocalPromotions())]);
        }

        foreach (var adapter in adapters)
            adapter.PatchDataForFallback(promotionsResponses);
        return promotionsResponses;
    }
}

[RootInstaller]
public sealed class PromotionDataInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PromotionDataAdapter>();
}
