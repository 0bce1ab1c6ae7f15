/*
 * Keeps the three-step view and the calendric view side by side and passes each call to the one
 * that the configuration asks for. A Prepare method comes first, then PlayAnimation, and
 * Deactivate ends the show.
 */
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Holds both views of the streak, and shows the one that fits the configured kind.</summary>
public sealed class WinStreakUIModuleSelector : Element
{
    public static readonly Vector2 CardSize = new(880, 340);

    private readonly WinStreakProgressVisualizer _progressVisualizer = new() { Active = false };

    public WinStreakUIModuleSelector() : base("Win streak")
    {
        Size = CardSize;
        Content = [_progressVisualizer, CalendricProgressVisualizer];
    }

    public BasicWinStreakVisualizer CalendricProgressVisualizer { get; } = new() { Active = false };

    /// <summary>Whether there is a streak to show, once it is prepared.</summary>
    public bool IsShowing => _progressVisualizer.Active || CalendricProgressVisualizer.Active;

    /// <summary>
    /// Worked out anew on each use, so a changed configuration takes effect with the next call.
    /// </summary>
    private IWinStreakProgressVisualizer ActiveWinStreakVisualizer => WinStreakUtil.IsCalendricConfigured ? CalendricProgressVisualizer : _progressVisualizer;

    public void Prepare(IWinScreen winScreen)
    {
        // Has to come before the preparation, which may hide the view again when no streak is
        // active.
        SetActive(true);
        ActiveWinStreakVisualizer.PrepareForWinScreen(winScreen);
    }

    public void PlayAnimation(Action<bool>? onWinStreakSequenceDone, float chestOpenDelay) =>
        ActiveWinStreakVisualizer.PlayAnimation(onWinStreakSequenceDone, chestOpenDelay);

    public void Deactivate()
    {
        ActiveWinStreakVisualizer.Deactivate();
        SetActive(false);
    }

    public void PrepareForDisplay(int currentWinStreak)
    {
        SetActive(true);
        ActiveWinStreakVisualizer.PrepareForDisplay(currentWinStreak);
    }

    public void SetActive(bool isActive)
    {
        // Both are switched off first, so the view of the other kind cannot stay visible after the
        // configuration has changed.
        _progressVisualizer.Active = CalendricProgressVisualizer.Active = false;
        ActiveWinStreakVisualizer.SetActive(isActive);
    }
}
