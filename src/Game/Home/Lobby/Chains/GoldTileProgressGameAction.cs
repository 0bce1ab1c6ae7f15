/*
 * Plays the golden tile bar's return animation as a chain step, and completes at once when no view
 * was found.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Lets the golden tile quest's bar fill, where the lobby has one.</summary>
public sealed class GoldTileProgressGameAction(int priority, bool isReturnToLobby, IGoldenTileService quest) : GameAction(priority)
{
    /// <summary>
    /// Looked up when the action is created, not when it runs, so the lobby screen must exist by
    /// then.
    /// </summary>
    private readonly IGoldenTileAnimationView? _view = LobbyScreen.Current?.GetGoldenTileProgressVisualiser();

    public override bool ShouldBlockFlow => quest.IsActive() && _view?.IsFull() == true;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (_view == null)
            Complete();
        else
            _view.StartLobbyReturnAnimation(Complete, isReturnToLobby);
    }
}
