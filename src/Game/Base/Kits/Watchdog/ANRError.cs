/*
 * Carries a report of a hang, to be written out as text or passed on as an exception.
 */
using System.Text;

namespace Oravine.Game.Base.Kits.Watchdog;

/// <summary>The main thread did not answer, and this is where it was.</summary>
public sealed record ANRError(string Message, string CauseStackTrace)
{
    public Exception ToException() => new ANRException(Message, CauseStackTrace);

    public override string ToString()
    {
        var text = new StringBuilder().AppendLine("ANR Error Report:").AppendLine($"  Message: {Message}");
        // An empty trace leaves out its heading too.
        if (CauseStackTrace.Length > 0)
            text.AppendLine("  Cause Stack Trace:").AppendLine(CauseStackTrace);
        return text.ToString();
    }

    private sealed class ANRException(string message, string stackTrace) : Exception(message)
    {
        /// <summary>
        /// An exception that is never thrown has no trace of its own, so this gives the one handed
        /// in.
        /// </summary>
        public override string StackTrace => stackTrace;
    }
}
