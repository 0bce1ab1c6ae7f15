using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Startup;

/// <summary>
/// Hears when the player goes on with the game on another machine while it stands open here. This one then ends, and begins anew with the newer
/// state at the next tap: whatever it did by itself meanwhile would go into a state that nobody takes any more.
/// </summary>
public sealed class PlayedElsewhere(
    IWebSocketChannelService channel, IWebSocketEvents socket, IStateReplicator states, IStatesRepository repository, IGameStateManager game,
    IGameShutdownCancellationTokenProvider shutdown) : IService
{
    private const string Topic = "played-elsewhere";

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        // What was sent before is in the fetched state.
        _subscriptions.On(SignalBus.Get<ReplicatedStateFetchFinishedSignal>(), fetch =>
        {
            if (fetch.IsSuccess)
                Listen();
        });
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private static void Tell()
    {
        var panel = new Panel(Text.Of("PLAYED_ELSEWHERE_TITLE"))
        {
            Size = new(960, 760),
            Offset = new(0, -120),
            Content =
            [
                new Label(Text.Of("PLAYED_ELSEWHERE_TEXT"), "Message") { Size = new(800, 260), Offset = new(0, 90), Style = Lettering.Plain(54), Color = Palette.Plum },
                new BigButton(Text.Of("PLAYED_ELSEWHERE_GO_ON"), static () => { }) { Dock = Side.Bottom, Offset = new(0, 90) },
            ],
        };
        Stage.Add(new Slot("Played elsewhere") { Inset = default, Content = [new Canvas { Layer = SortingLayers.WeakConnection }, panel] });
    }

    private void Listen()
    {
        _subscriptions.Clear();
        _subscriptions.OnTopic<WebSocketIncomingMessage>(channel, Topic, _ => StandBack().Forget(ErrorTags.Global))
            .On(add => socket.OnOpen += add, remove => socket.OnOpen -= remove, AskAgain)

            // In offline mode the question was dropped.
            .On<OfflineModeSyncSignal>(AskAgain);
    }

    // It may have been told while the line was down or the window minimised. The backend answers an edition that is out of date, though nothing is sent with it.
    private void AskAgain() => repository.SendStates(new() { Edition = StatesVersionData.Edition });

    private async Task StandBack()
    {
        _subscriptions.Clear();
        states.StandBack();
        var tap = new TaskCompletionSource();
        Pointer.Pressed += OnPressed;
        try
        {
            // Shots that are still flying may win a level.
            await Wait.Until(() => tap.Task.IsCompleted || !game.IsInLevel, shutdown.Token);
            await new RestartGameCommand("Played elsewhere").Restart(betweenGames: tap.Task.IsCompleted ? null : Tell, begin: tap.Task);
        }
        finally
        {
            Pointer.Pressed -= OnPressed;
        }

        void OnPressed(PointerEvent _) => tap.TrySetResult();
    }
}

[RootInstaller]
public sealed class PlayedElsewhereInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PlayedElsewhere>().AsInterfaces();
}
