using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.LiveOps.GenericPopup;

public sealed record GenericPopupLiveOpResponse(string EventId, string EventType, GenericPopupLiveOpData Data);

/// <summary>Makes an event of each announcement that the backend lists.</summary>
public sealed class GenericPopupLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : PushedLiveOpsRegistry<GenericPopupLiveOpResponse>(metricsReporter)
{
    public const int GENERIC_POPUP_PRIORITY_MIN = 30;
    public const int GENERIC_POPUP_PRIORITY_MAX = 39;
    public const string GENERIC_POPUP_TYPE_NAME = "genericPopup";

    private static readonly JsonSerializerSettings Settings = new()
    {
        ContractResolver = new DefaultContractResolver { NamingStrategy = new CamelCaseNamingStrategy(processDictionaryKeys: false, overrideSpecifiedNames: true) },
    };

    protected override int MinPriority => GENERIC_POPUP_PRIORITY_MIN;

    protected override int MaxPriority => GENERIC_POPUP_PRIORITY_MAX;

    protected override List<GenericPopupLiveOpResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, IsAnnouncement,
        entry => converter.ToObject<GenericPopupLiveOpData>(entry.Data, Settings) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    protected override void RemoveEvent(GenericPopupLiveOpResponse liveOpsResponse) => liveOpsService.RemoveEvent(liveOpsResponse.EventId);

    protected override bool AreEquals(GenericPopupLiveOpResponse responseA, GenericPopupLiveOpResponse responseB) => responseA.EventId == responseB.EventId;

    protected override long GetLiveOpStartTimestamp(GenericPopupLiveOpResponse response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(GenericPopupLiveOpResponse response) => response.Data.EndDate ?? LiveOpsUtility.EndlessTimeStamp;

    protected override string GetLiveOpId(GenericPopupLiveOpResponse response) => response.EventId;

    protected override void RegisterLiveOp(GenericPopupLiveOpResponse responseModel, int defaultPriority)
    {
        responseModel.Data.Priority ??= defaultPriority;
        liveOpsService.RegisterEvent<GenericPopupLiveOp>(responseModel.EventId, responseModel.Data);
    }

    // Locked badges come under the same type, and have a registry of their own.
    private static bool IsAnnouncement(LiveOpResponse entry) =>
        entry.EventType == GENERIC_POPUP_TYPE_NAME && $"{(entry.Data as JObject)?["eventSubType"]}" != "locked_badge";
}
