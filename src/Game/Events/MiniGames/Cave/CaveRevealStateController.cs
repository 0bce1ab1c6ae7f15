/*
 * Counts running tile reveals between OnRevealStarted and OnRevealCompleted, and raises
 * AllRevealsCompleted when the last one ends.
 */
namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Knows whether tiles are still opening on the screen, so that nothing talks over them.</summary>
public sealed class CaveRevealStateController
{
    private static readonly TimeSpan LongestReveal = TimeSpan.FromSeconds(5);

    private int _activeReveals;
    private DateTime _lastRevealStart;

    public event Action? AllRevealsCompleted;

    public bool IsRevealAnimationPlaying
    {
        get
        {
            // A reveal whose end is not reported would block for good, so the count is dropped
            // once the latest start is over five seconds old. This happens on reading and raises
            // no event.
            if (_activeReveals > 0 && Stage.Clock.UtcNow - _lastRevealStart > LongestReveal)
                _activeReveals = 0;
            return _activeReveals > 0;
        }
    }

    public void OnRevealStarted()
    {
        _lastRevealStart = Stage.Clock.UtcNow;
        _activeReveals++;
    }

    public void OnRevealCompleted()
    {
        // With two running, the first end leaves 1 and the second raises the event. An end at 0 is
        // ignored, so the count cannot go negative.
        if (_activeReveals > 0 && --_activeReveals == 0)
            AllRevealsCompleted?.Invoke();
    }
}
