using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.LiveOp;

public sealed class ExpeditionActiveEvent(Lazy<IExpeditionFtueController> ftueController) : IExpeditionActiveEvent
{
    private Action? _callback;

    public IExpeditionPlayerDataModel? PlayerDataModel { get; private set; }

    public ExpeditionActiveEventConfig? Config { get; private set; }

    public bool IsActive => !string.IsNullOrEmpty(EventId);

    public bool HasFtue => IsActive && ftueController.Value.Initialized;

    public string EventId { get; private set; } = "";

    public bool IsInitialized { get; private set; }

    public void Register(ExpeditionActiveEventRegistrationPayload payload)
    {
        (EventId, PlayerDataModel, Config) = (payload.EventId, payload.PlayerDataModel, new(payload.LiveOpData));
        _callback?.Invoke();
    }

    public void UnRegister(string eventId)
    {
        if (eventId == EventId)
            (EventId, PlayerDataModel, Config, IsInitialized) = ("", null, null, false);
    }

    public void SubscribeForActiveEventRegistration(Action? callback)
    {
        _callback = _callback - callback + callback;
        if (IsActive)
            callback?.Invoke();
    }

    public void Initialize(string eventId) => IsInitialized |= eventId == EventId;
}
