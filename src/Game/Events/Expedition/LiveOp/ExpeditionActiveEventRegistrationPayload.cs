using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.LiveOp;

public sealed record ExpeditionActiveEventRegistrationPayload(string EventId, ExpeditionLiveOpData LiveOpData, IExpeditionPlayerDataModel PlayerDataModel);

public sealed class ExpeditionActiveEventConfig(ExpeditionLiveOpData liveOpData)
{
    public bool IsFtueEnabled { get; } = liveOpData.Config.Settings.IsExpFtueEnabled;
}
