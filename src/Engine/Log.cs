namespace Oravine.Engine;

/// <summary>How serious a log line is.</summary>
public enum LogLevel { Info, Warning, Error, Exception }

/// <summary>One line of the engine's log.</summary>
public readonly record struct LogLine(LogLevel Level, string Text, string Tag, Exception? Cause);

/// <summary>The engine's own outlet for log lines; may be used from any thread. Secrets are taken out of them.</summary>
public static class Log
{
    /// <summary>Raised for each line, on the thread that wrote it.</summary>
    public static event Action<LogLine>? Received;

    /// <summary>Whether lines also go to standard error.</summary>
    public static bool Echo { get; set; }

    public static void Info(string text, string tag = "Engine") => Write(new(LogLevel.Info, text, tag, null));

    public static void Warning(string text, string tag = "Engine") => Write(new(LogLevel.Warning, text, tag, null));

    public static void Error(string text, string tag = "Engine") => Write(new(LogLevel.Error, text, tag, null));

    public static void Exception(Exception cause, string tag = "Engine") =>
        Write(new(LogLevel.Exception, cause.ToString(), tag, cause));

    private static void Write(LogLine line)
    {
        line = line with { Text = Secrets.Hide(line.Text) };
        if (Echo)
            Console.Error.WriteLine($"[{line.Level}] {line.Tag} - {line.Text}");

        // A broken listener must not fail the code that only wanted to log.
        foreach (var listener in Delegate.EnumerateInvocationList(Received))
        {
            try
            {
                listener(line);
            }
            catch (Exception e)
            {
                Console.Error.WriteLine($"[{LogLevel.Exception}] Log - {e}");
            }
        }
    }
}
