/*
 * Hands a callback to the enrichment service under one key between initialization and
 * deinitialization, and builds the ids of the started events anew from the current list at each
 * call.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.LiveOps.Activation;

/// <summary>Names the running activated events in every message to the backend.</summary>
public sealed class LiveOpsActivationEnrichmentService(ILiveOpsService liveOpsService, IWebsocketMessageEnrichmentService enrichmentService) : IService
{
    public const string EnrichmentKey = "notifications";

    public Task InitializeAsync()
    {
        enrichmentService.AddEnrichAction(EnrichmentKey, GetActivateEvents);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        enrichmentService.RemoveEnrichAction(EnrichmentKey);
        return Task.CompletedTask;
    }

    public JToken? GetActivateEvents()
    {
        // The list is read from the concrete class, so another implementation of the interface
        // gives null.
        if (liveOpsService is not LiveOpsService { LiveOps: var liveOps })
            return null;

        // With no started event the array is empty, not absent.
        var ids = liveOps.Where(liveOp => liveOp is IActivationScheduledLiveOp { Started: true }).Select(liveOp => liveOp.Id);
        return new JObject { ["activeEventIds"] = new JArray(ids) };
    }
}
