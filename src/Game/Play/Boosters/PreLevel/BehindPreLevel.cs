using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>For what opens by itself in the lobby and comes late: a level that begins empties the lobby's queue, so it joins that only afterwards.</summary>
public static class BehindPreLevel
{
    private static bool IsPreLevelOpen =>
        UIContainer.Instance?.ScreenManager.IsScreenActive(PreBoosterPopUp.Name) == true || Stage.FindAll<BonusLevelPopUp>().Any(popup => popup is { IsLive: true, IsClosed: false });

    /// <summary>Queues the action when no pop-up before a level is open, or at once when a click has asked for it.</summary>
    public static async Task AddBehindPreLevel(this IActionSequencerService sequencer, SequenceKind kinds, IAction action)
    {
        if (Button.Answering == null && IsPreLevelOpen)
            await Wait.Until(static () => !IsPreLevelOpen);
        sequencer.AddAction(kinds, action);
    }
}
