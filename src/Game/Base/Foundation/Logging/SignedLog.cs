namespace Oravine.Game.Base.Foundation.Logging;

/// <summary>Log lines that begin with a feature's name and the file that wrote them. An empty message writes nothing.</summary>
internal static class SignedLog
{
    public static void Info(string feature, string? message, string callerFilePath)
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info(Sign(feature, message, callerFilePath));
    }

    public static void Error(string feature, string? message, string callerFilePath)
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Error(Sign(feature, message, callerFilePath));
    }

    private static string Sign(string feature, string message, string callerFilePath) => $"[{feature}/{Path.GetFileName(callerFilePath)}] {message}";
}
