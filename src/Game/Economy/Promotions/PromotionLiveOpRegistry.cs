using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Economy.Promotions;

/// <summary>For a feature that takes one of its promotions away before the backend does.</summary>
public interface IPromotionLiveOpRegistry
{
    void RemoveEvent(string eventId);
}

/// <summary>Makes an event of each promotion that the backend lists or pushes.</summary>
public sealed class PromotionLiveOpRegistry(ILiveOpsService liveOpsService, IMetricsReporter metricsReporter)
    : BaseLiveOpRegistry<PromotionResponse, PromotionsResponse>(metricsReporter), IPromotionLiveOpRegistry
{
    public const int PROMOTION_PRIORITY_MIN = 10;
    public const int PROMOTION_PRIORITY_MAX = 19;

    private readonly Dictionary<string, long> _lastPromotionUpdateDict = [];

    protected override int MinPriority => PROMOTION_PRIORITY_MIN;

    protected override int MaxPriority => PROMOTION_PRIORITY_MAX;

    public void RemoveEvent(string eventId)
    {
        if (ActiveLiveOps.Find(held => held.Id == eventId) is not { } response)
            return;
        RemoveEvent(response);
        ActiveLiveOps.Remove(response);
    }

    protected override List<PromotionResponse> ParseResponse(PromotionsResponse liveOpsResponse) => [.. liveOpsResponse.Promotions ?? []];

    protected override void RemoveEvent(PromotionResponse liveOpsResponse)
    {
        _lastPromotionUpdateDict.Remove(liveOpsResponse.Id);
        SignalBus.Get<PromotionRemoveSignal>().Invoke(liveOpsResponse.Data.Type, new(liveOpsResponse.Data, liveOpsResponse.Id));
        liveOpsService.RemoveEvent(liveOpsResponse.Id);
    }

    protected override bool AreEquals(PromotionResponse responseA, PromotionResponse responseB) => responseA.Id == responseB.Id;

    protected override long GetLiveOpStartTimestamp(PromotionResponse response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(PromotionResponse response) => response.Data.EndDate;

    protected override string GetLiveOpId(PromotionResponse response) => response.Id;

    protected override void RegisterLiveOp(PromotionResponse responseModel, int defaultPriority)
    {
        var (id, config) = (responseModel.Id, responseModel.Data);
        if (_lastPromotionUpdateDict.TryGetValue(id, out var last) && last > responseModel.EventTimeStamp)
            return;

        _lastPromotionUpdateDict[id] = responseModel.EventTimeStamp;
        config.Priority ??= defaultPriority;
        SignalBus.Get<PromotionRegisterSignal>().Invoke(config.Type, new(config, id));
        liveOpsService.RegisterEvent<PromotionLiveOp>(id, config);
    }

    protected override void OnPushedLiveOpsEvent(PromotionsResponse? response)
    {
        if (response?.Promotions is not { Count: > 0 } pushed)
            return;

        CoreLogger.Log($"Received Pushed LiveOps (promotions) event, count: {pushed.Count}");
        foreach (var promotion in pushed)
            SendPushedLiveOpsMetrics(promotion.Id);

        ActiveLiveOps = [.. ActiveLiveOps.Where(held => !pushed.Exists(promotion => AreEquals(promotion, held))), .. pushed];
        SortAndRegister();
    }
}
