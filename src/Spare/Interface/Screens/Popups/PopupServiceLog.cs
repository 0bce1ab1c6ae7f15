using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation.Logging;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>Log lines about pop-ups, each with the file that wrote it.</summary>
public static class PopupServiceLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "") => SignedLog.Info(nameof(PopupServiceLog), message, callerFilePath);
}
