using System.Runtime.CompilerServices;

namespace Oravine.Game.Economy.Ads;

/// <summary>Lets one follow in the log how an ad is offered, shown and paid for.</summary>
public static class RewardedLog
{
    /// <param name="callerFilePath">Filled in where it is called.</param>
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info($"[RewardedLog/{Path.GetFileName(callerFilePath)}] {message}");
    }
}
