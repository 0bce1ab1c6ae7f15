using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>For what opens by itself in the lobby: it doesn't cover the pop-up before a level, but waits until the player has gone on or come back.</summary>
public static class BehindPreLevel
{
    private static bool IsPreLevelOpen =>
        UIContainer.Instance?.ScreenManager.IsScreenActive(PreBoosterPopUp.Name) == true || Stage.FindAll<BonusLevelPopUp>().Any(popup => popup is { IsLive: true, IsClosed: false });

    /// <summary>Queues the action at once when a click has asked for it. One that waits in the queue already, when the player sets out, is held back there.</summary>
    public static async Task AddBehindPreLevel(this IActionSequencerService sequencer, SequenceKind kinds, GameAction action)
    {
        if (Button.Answering == null)
        {
            action.IsHeldBack = static () => IsPreLevelOpen;
            if (IsPreLevelOpen)
                await Wait.Until(static () => !IsPreLevelOpen);
        }

        sequencer.AddAction(kinds, action);
    }
}
