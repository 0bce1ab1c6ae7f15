using System.Runtime.CompilerServices;

namespace Oravine.Game.Base.Foundation;

/// <summary>
/// Under every log line of the game: writes it to the engine's log and hands it to those who listen, together with
/// what the engine logs by itself. Any thread may log; listeners are called on the main thread.
/// </summary>
public static class CoreLogger
{
    private const ELogType All = ELogType.Error | ELogType.Assert | ELogType.Warning | ELogType.Log | ELogType.Exception;

    // Keeps what this logger writes from being reported once more as a line of the engine.
    [ThreadStatic]
    private static bool _isWriting;

    static CoreLogger()
    {
        Engine.Log.Received += ReportEngineLine;
        Stage.Closed += () => LogType = All;
    }

    public static event Action<LogMessageData>? OnLogMessage;

    /// <summary>The kinds of lines that are written and reported.</summary>
    public static ELogType LogType { get; set; } = All;

    public static void Log(string message, string? tag = ErrorTags.Global, PayloadBase? payload = null) =>
        Write(new LogMessageData(message, tag) { Payload = payload }, Engine.Log.Info);

    public static void LogWarning(string message, string? tag = ErrorTags.Global, PayloadBase? payload = null) =>
        Write(new LogMessageData(message, tag, ELogType.Warning) { Payload = payload }, Engine.Log.Warning);

    public static void LogError(
        string message,
        string? tag = ErrorTags.Global,
        PayloadBase? payload = null,
        [CallerFilePath] string? callerFilePath = null,
        [CallerMemberName] string? callerMemberName = null)
    {
        var line = new LogMessageData(message, tag, ELogType.Error)
        {
            CallerFilePath = callerFilePath,
            CallerMemberName = callerMemberName,
            Payload = payload,
        };
        Write(line, Engine.Log.Error);
    }

    /// <summary>The log shows the exception; listeners get what it wraps, if it wraps one.</summary>
    public static void LogException(Exception exception, string? tag = ErrorTags.Global, PayloadBase? payload = null)
    {
        var cause = exception.InnerException ?? exception;
        var line = new LogMessageData(cause.ToString(), tag, ELogType.Exception) { Stacktrace = cause.StackTrace, Payload = payload };
        Write(line, (_, shownTag) => Engine.Log.Exception(exception, shownTag));
    }

    private static void Write(LogMessageData line, Action<string, string> write)
    {
        if (!LogType.HasFlag(line.LogType))
            return;

        WithoutEcho(() => write(line.Message, line.Tag ?? ""));
        Report(line);
    }

    private static void ReportEngineLine(LogLine line)
    {
        var type = line.Level switch
        {
            LogLevel.Warning => ELogType.Warning,
            LogLevel.Error => ELogType.Error,
            LogLevel.Exception => ELogType.Exception,
            _ => ELogType.Log,
        };
        if (!_isWriting && LogType.HasFlag(type))
            Report(new LogMessageData(line.Text, ErrorTags.Global, type) { Stacktrace = line.Cause?.StackTrace });
    }

    private static void Report(LogMessageData line)
    {
        if (OnLogMessage == null)
            return;

        if (MainThread.IsCurrent)
            Deliver(line);
        else
            MainThread.Post(() => Deliver(line));
    }

    // A listener that fails must not fail the code that only wanted to log.
    private static void Deliver(LogMessageData line) => WithoutEcho(() =>
    {
        try
        {
            OnLogMessage?.Invoke(line);
        }
        catch (Exception e)
        {
            Engine.Log.Exception(e, ErrorTags.Global);
        }
    });

    private static void WithoutEcho(Action log)
    {
        var wasWriting = _isWriting;
        _isWriting = true;
        try
        {
            log();
        }
        finally
        {
            _isWriting = wasWriting;
        }
    }
}
