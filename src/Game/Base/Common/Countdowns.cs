namespace Oravine.Game.Base.Common;

public static class Countdowns
{
    /// <summary>Tells of the time that is left only once a second: whoever follows it writes a new text each time.</summary>
    public static void ShowSeconds(this BindableProperty<TimeSpan> shown, TimeSpan left)
    {
        if ((long)left.TotalSeconds != (long)shown.Value.TotalSeconds || left <= TimeSpan.Zero != shown.Value <= TimeSpan.Zero)
            shown.Value = left;
    }
}
