using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition;

/// <summary>Which expedition runs now, for those who outlive it. There is one at a time.</summary>
public interface IExpeditionActiveEvent
{
    /// <summary>None while no event runs.</summary>
    IExpeditionPlayerDataModel? PlayerDataModel { get; }

    ExpeditionActiveEventConfig? Config { get; }

    /// <summary>For this player, now.</summary>
    bool IsActive { get; }

    /// <summary>The lessons of the first event are due.</summary>
    bool HasFtue { get; }

    /// <summary>Empty while no event runs.</summary>
    string EventId { get; }

    /// <summary>The event can be entered.</summary>
    bool IsInitialized { get; }

    void Register(ExpeditionActiveEventRegistrationPayload payload);

    /// <summary>Ignored when another event has come meanwhile.</summary>
    void UnRegister(string eventId);

    /// <summary>Calls back with every event that is registered, also with the present one.</summary>
    void SubscribeForActiveEventRegistration(Action? callback);

    void Initialize(string eventId);
}
