namespace Oravine.Game.Base.Kits.Utilities;

public static class FloatExtension
{
    /// <summary>Where the value lies in the second range, as it lies in the first; outside of both when it is outside.</summary>
    public static float Remap(this float from, float fromMin, float fromMax, float toMin, float toMax) =>
        (from - fromMin) / (fromMax - fromMin) * (toMax - toMin) + toMin;
}
