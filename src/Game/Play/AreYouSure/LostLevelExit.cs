using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>
/// Leads home a player who has given a level up and then turns down another try, in whichever pop-up: that before the
/// level, or one that sells lives or tickets. Otherwise only the dead board would be left.
/// </summary>
public sealed class LostLevelExit(GameStateManager game, IActionSequencerService sequencer, IPopupService popups) : ITickable
{
    // One pop-up may close a moment before the next one opens.
    private const float IdleSeconds = 0.3f;

    private float? _idle;

    private bool IsBoardAlone => UIContainer.Instance is { Curtain.BlocksInput: false } root
        && root.ScreenManager.Peek() is PlayScreen
        && !sequencer.HasActionsInActiveSequence()
        && popups.PopupsContainer is not { Children.Count: > 0 };

    /// <summary>Offers another try at the level that was just given up.</summary>
    public void OpenPreBoosterPopUp(ButtonLocation buttonLocation)
    {
        _idle = 0;
        new RestartCommand(buttonLocation, game.GameState).Execute();
    }

    public void Tick()
    {
        if (_idle == null)
            return;
        if (!game.IsInLevel || game.LevelState != LevelState.LevelCancelled)
        {
            _idle = null;
            return;
        }

        _idle = IsBoardAlone ? _idle + Stage.Clock.Delta : 0;
        if (_idle < IdleSeconds)
            return;
        _idle = null;
        new ReturnToLobbyCommand(ButtonLocation.FailScreenHomeButton, LevelState.LevelCancelled).Execute();
    }
}
