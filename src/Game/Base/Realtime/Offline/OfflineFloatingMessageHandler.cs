using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Realtime;

/// <summary>Hears of each action that was refused because the game is offline.</summary>
public interface IOfflineFloatingMessageHandler
{
    void ShowFloatingMessage(FloatingMessageType type);
}

/// <summary>Adds nothing to a refusal: the root of the interface hears the same signal and shows the message.</summary>
public sealed class OfflineFloatingMessageHandler : IOfflineFloatingMessageHandler, IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<ShowOfflineFloatingMessageSignal>(), ShowFloatingMessage);

    public void ShowFloatingMessage(FloatingMessageType type)
    {
    }
}
