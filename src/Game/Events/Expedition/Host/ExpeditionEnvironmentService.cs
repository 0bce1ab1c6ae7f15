/*
 * Switches interface, music and action queue between the lobby and the expedition, and tells the
 * player when the game is offline. One flag makes repeated entries or returns do nothing. Entering
 * and starting the expedition's sequence are separate calls, and ReturnToLobby undoes both.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.Expedition.Host;

public sealed class ExpeditionEnvironmentService(IUIContainerService uiContainer, ISoundController sound, IActionSequencerService actionSequencer)
    : IExpeditionEnvironmentService
{
    private bool _isInExpedition;

    public void EnterToExpeditionView()
    {
        if (_isInExpedition)
            return;
        _isInExpedition = true;
        uiContainer.EnterMiniGameUI();
    }

    public void StartExpeditionSequence() => actionSequencer.ChangeSequenceKind(SequenceKind.Expedition);

    // An entry may have failed before its queue became the active one, and a game inside the expedition has a queue of its own.
    public void ReturnToLobby()
    {
        // Without an entry before it, a return must not restart the music or close an interface
        // that was not opened.
        if (!_isInExpedition)
            return;
        _isInExpedition = false;
        sound.PlayGameMusic();
        uiContainer.ExitMiniGameUI();
        if (actionSequencer.ActiveSequenceKind != SequenceKind.Lobby)
            actionSequencer.ChangeSequenceKind(SequenceKind.Lobby);
    }
}

public sealed class ExpeditionOfflineService(IOfflineService offlineService) : IExpeditionOfflineService
{
    /// <summary>
    /// True means offline, and the message has then already been asked for, so the caller need not
    /// show one.
    /// </summary>
    public bool CheckOfflineAndNotify()
    {
        if (offlineService.IsOffline)
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
        return offlineService.IsOffline;
    }
}
