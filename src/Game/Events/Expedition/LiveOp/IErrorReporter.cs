using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>The area that reports an error.</summary>
public enum ReportLogTag { ProgressBarKit = 0, Expedition = 1, Global = 2 }

public enum ErrorSource { SYSTEM = 0, CUSTOM = 1, SYSTEM_EMPTY_STACK_TRACE = 2 }

/// <summary>Takes the errors that the expedition gets over by itself.</summary>
public interface IErrorReporter
{
    void ReportError(
        ReportLogTag tagName, string componentName, string functionName, string description, string metaData, ELogType type, ErrorSource source,
        string callerFilePath, string callerMemberName);
}

/// <summary>Writes them into the game's log.</summary>
public sealed class SimpleLoggerErrorReporter(ILogger logger) : IErrorReporter
{
    public void ReportError(
        ReportLogTag tagName, string componentName, string functionName, string description, string metaData, ELogType type, ErrorSource source,
        string callerFilePath, string callerMemberName) =>
        logger.Error($"ExpeditionError - Component: {componentName} Function: {functionName} Description: {description} meta{metaData}", $"{tagName}");
}
