using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>Accepts one tutorial of the bingo game at a time, and queues it.</summary>
public sealed class BingoMergeTutorialController(IActionSequencerService sequencer, IAssetManager assets, ILogger logger, IOfflineService offline) : IService
{
    private readonly Subscriptions _subscriptions = new();
    private BingoMergeTutorialAction? _current;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<BingoMergeShowTutorialSignal>(), Show)
            .On(SignalBus.Get<BingoMergeCancelTutorialSignal>(), Cancel)
            .On(SignalBus.Get<OfflineModeChangedSignal>(), OnOffline);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _current?.Cancel();
        return Task.CompletedTask;
    }

    private void Show(BingoMergeTutorialRequest request)
    {
        // A player who has found the pop-up needs no hand at its badge any more.
        if (!request.IsLobby && _current is { IsLobby: true })
            Cancel(request.EventId);
        if (_current != null || offline.IsOffline)
            return;
        request.Accepted = true;
        _current = new(request, assets, logger);
        _current.Completed += Forget;
        _current.Cancelled += Forget;
        sequencer.AddAction(request.IsLobby ? SequenceKind.Lobby : SequenceKind.MiniGame, _current);
    }

    private void Cancel(string eventId)
    {
        if (_current?.EventId == eventId)
            _current.Cancel();
    }

    private void OnOffline(GameplayMode mode)
    {
        if (mode == GameplayMode.Offline)
            _current?.Cancel();
    }

    private void Forget(IAction action)
    {
        if (_current == action)
            _current = null;
    }
}
