using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Boosters;

/// <summary>Writes a line about boosters under the name of the file that says it.</summary>
public static class BoosterLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            CoreLogger.Log($"[BoosterLog/{Path.GetFileName(callerFilePath)}] {message}");
    }
}
