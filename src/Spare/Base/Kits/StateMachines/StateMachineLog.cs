using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation.Logging;

namespace Oravine.Game.Base.Kits.StateMachines;

/// <summary>Log lines about state machines, each with the file that wrote it.</summary>
public static class StateMachineLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "") => SignedLog.Info(nameof(StateMachineLog), message, callerFilePath);
}
