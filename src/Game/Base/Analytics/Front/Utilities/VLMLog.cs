namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>Where the layer of adverts and analytics tells its details. It is silent; a breakpoint here hears them all.</summary>
public static class VLMLog
{
    public static void Log(string message)
    {
    }
}
