namespace Oravine.Game.Play.GameLoop;

/// <summary>The moments of a level, for those who don't listen to signals.</summary>
public static class EventManager
{
    /// <summary>The seconds that are left in a timed level, told every frame.</summary>
    public static event Action<double>? TimerChanged;

    public static void InvokeTimerChanged(double time) => TimerChanged?.Invoke(time);
}
