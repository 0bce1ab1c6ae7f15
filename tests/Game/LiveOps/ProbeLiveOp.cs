using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Tests.LiveOps;

internal sealed record ProbeData(long StartDate = 0, long EndDate = long.MaxValue, string Status = LiveOpConst.Active) : ILiveOpData
{
    /// <summary>The step at which the event throws.</summary>
    public string? FailsAt { get; init; }

    /// <summary>The step in which the event ends itself.</summary>
    public string? EndsAt { get; init; }

    public string? Note { get; init; }

    public int? Priority { get; init; }
}

/// <summary>An event of the usual kind, which activates itself and reports its end, and fails where its data say.</summary>
internal sealed class ProbeLiveOp(ILogger logger, IAssetManager assets, IMetricsReporter metrics, ILiveOpsActivationService activation)
    : ScheduledLiveOp<ProbeData>(logger, assets, metrics), IActivationScheduledLiveOp
{
    public static List<string> Steps { get; } = [];

    public ProbeData Current => Data;

    public bool Started { get; private set; }

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    public override void Tick()
    {
        if (Data.FailsAt == "tick")
            throw new InvalidOperationException("broken tick");
    }

    protected override Task<bool> InitializeAsync()
    {
        Step("initialize");
        return Task.FromResult(true);
    }

    protected override void OnDataUpdated(ProbeData liveOpData) { }

    protected override async Task StartAsync()
    {
        Step("start");
        if (Data.Status == LiveOpConst.Eligible)
        {
            var result = await activation.ActivateLiveOps<ProbeData>(Id, null, 60);
            if (!result.IsSuccess)
            {
                End();
                return;
            }

            activation.UpdateCachedLiveOpDataAfterActivation(Id, ProbeRegistry.EventType, result.Data);
        }

        Started = true;
    }

    protected override async Task EndAsync()
    {
        if (Started && Stage.Clock.UtcNow >= DateTime.UnixEpoch.AddMilliseconds(Math.Min(EndTime, 1e14)))
            activation.DeactivateLiveOps(Id, null, completed: true);
        Steps.Add($"{Id} end");
        await Wait.Frames(3);
    }

    protected override ILiveOpAssetDownloadHandler? GetAssetDownloadHandler() => null;

    protected override bool ShouldWaitForAssetDownload() => true;

    private void Step(string name)
    {
        Steps.Add($"{Id} {name}");
        if (Data.FailsAt == name)
            throw new InvalidOperationException($"broken {name}");
        if (Data.EndsAt == name)
            End();
    }
}

internal sealed class ProbeRegistry(IMetricsReporter metrics, ILiveOpsService liveOps, ILiveOpDataConverter converter)
    : PushedLiveOpsRegistry<LiveOpData<ProbeData>>(metrics)
{
    public const string EventType = "probe";

    protected override int MinPriority => 7;

    protected override int MaxPriority => 8;

    protected override List<LiveOpData<ProbeData>> ParseResponse(LiveOpsResponse liveOpsResponse) =>
    [
        .. from entry in liveOpsResponse.Events
           where entry.EventType == EventType
           let data = converter.ToObject<ProbeData>(entry.Data)
           where data != null
           select new LiveOpData<ProbeData>(entry.EventId, entry.EventType, data),
    ];

    protected override void RemoveEvent(LiveOpData<ProbeData> liveOpsResponse) => liveOps.RemoveEvent(liveOpsResponse.Id);

    protected override bool AreEquals(LiveOpData<ProbeData> responseA, LiveOpData<ProbeData> responseB) => responseA.Id == responseB.Id;

    protected override long GetLiveOpStartTimestamp(LiveOpData<ProbeData> response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(LiveOpData<ProbeData> response) => response.Data.EndDate;

    protected override void RegisterLiveOp(LiveOpData<ProbeData> responseModel, int defaultPriority) =>
        liveOps.RegisterEvent<ProbeLiveOp>(responseModel.Id, responseModel.Data with { Priority = responseModel.Data.Priority ?? defaultPriority });

    protected override string GetLiveOpId(LiveOpData<ProbeData> response) => response.Id;
}
