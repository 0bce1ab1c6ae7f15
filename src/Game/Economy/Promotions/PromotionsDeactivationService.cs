using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Economy.Promotions;

/// <summary>Tells the backend that a promotion has nothing more to pay.</summary>
public interface IPromotionsDeactivationService
{
    void DeactivatePromotion(string id, string? eventType);
}

public sealed class PromotionsDeactivationService(
    IWebsocketRequestService requests, IConfigDefaultsService configDefaults, IStateReplicationLoop replicationLoop) : IPromotionsDeactivationService
{
    public void DeactivatePromotion(string id, string? eventType)
    {
        var (topic, action) = configDefaults.GetClientDefault("use-adapter-service-communication", false) ? ("events", "endEvent") : ("promotions", "endPromotion");
        replicationLoop.QueuePostStateReplication(() => requests.Send(topic, action, new JObject { ["promotionId"] = id, ["type"] = eventType }));
    }
}
