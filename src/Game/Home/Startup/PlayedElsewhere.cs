using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Startup;

/// <summary>
/// Hears when the player goes on with the game on another machine while it stands open here. From then on this one keeps its older
/// state to itself, and starts over with the newer one at the first tap.
/// </summary>
public sealed class PlayedElsewhere(IWebSocketChannelService channel, IWebSocketEvents socket, IStateReplicator states, IStatesRepository repository) : IService
{
    private const string Topic = "played-elsewhere";

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        // What was sent before is in the fetched state.
        _subscriptions.On(SignalBus.Get<ReplicatedStateFetchFinishedSignal>(), _ => Listen());
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void Listen()
    {
        _subscriptions.Clear();
        _subscriptions.OnTopic<WebSocketIncomingMessage>(channel, Topic, _ => WaitForTap())
            .On(add => socket.OnOpen += add, remove => socket.OnOpen -= remove, AskAgain);
    }

    // It may have been told while the line was down or the window minimised. The backend answers an edition that is out of date, though nothing is sent with it.
    private void AskAgain()
    {
        if (StatesVersionData.Instance.model.Edition is { } edition)
            repository.SendStates(new() { Edition = edition });
    }

    private void WaitForTap()
    {
        _subscriptions.Clear();
        states.StandBack();
        _subscriptions.On<PointerEvent>(add => Pointer.Pressed += add, remove => Pointer.Pressed -= remove, _ => StartOver());
    }

    private void StartOver()
    {
        _subscriptions.Clear();
        new RestartGameCommand("Played elsewhere").Execute();
    }
}

[RootInstaller]
public sealed class PlayedElsewhereInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PlayedElsewhere>().AsInterfaces();
}
