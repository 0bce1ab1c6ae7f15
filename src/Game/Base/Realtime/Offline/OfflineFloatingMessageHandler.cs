using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Hears of each action that was refused because the game is offline.</summary>
public interface IOfflineFloatingMessageHandler
{
    void ShowFloatingMessage(FloatingMessageType type);
}

/// <summary>Adds nothing to a refusal: the root of the interface hears the same signal and shows the message.</summary>
public sealed class OfflineFloatingMessageHandler : IOfflineFloatingMessageHandler, IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<ShowOfflineFloatingMessageSignal>(), ShowFloatingMessage);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void ShowFloatingMessage(FloatingMessageType type)
    {
    }
}
