using Oravine.Game.Base.Common;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Play.WinStreak.Views;

namespace Oravine.Game.Play.Boosters.PreLevel.SideViews;

/// <summary>Shows before a level how far the win streak has come.</summary>
public sealed class WinStreakProgressController(WinStreakUIModuleSelector selector) : Component
{
    private IWinStreakService _streak = null!;

    [Inject]
    public void Inject(IWinStreakService streak) => _streak = streak;

    public void Activate(GameState willOpenGameState, bool isFromContinue, GameState currentGameState)
    {
        Deactivate();
        if (willOpenGameState != GameState.NORMALSEQUENCE || !_streak.IsActiveAfterOneLevel())
            return;

        // Players who try a lost level again see the streak as lost.
        var isRestart = currentGameState == GameState.NORMALSEQUENCE && !isFromContinue;
        selector.Active = true;
        selector.PrepareForDisplay(isRestart ? 0 : _streak.GetCurrentWinStreakCount());
    }

    public void Deactivate() => selector.Active = false;

    public bool IsVisualizerActive() => selector.Active;
}
