using System.Globalization;

namespace Oravine.Game.Base.Common.Results;

/// <summary>A failure, which may wrap another one.</summary>
public class ErrorInfo(object? error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
{
    public object? Error { get; set; } = error;

    public string Message { get; set; } = GetErrorMessage(error, message, innerError, exception);

    public ErrorInfo? InnerError { get; set; } = innerError;

    public Exception? Exception { get; set; } = exception;

    /// <summary>The first of them that has something to say.</summary>
    public static string GetErrorMessage(object? error, string? message, ErrorInfo? innerError, Exception? exception) =>
        message ?? error?.ToString() ?? innerError?.Message ?? exception?.Message ?? "";

    public override string ToString() => Exception != null
        ? string.Create(
            CultureInfo.InvariantCulture,
            $"Error={Error}, Message={Message}, Exception Type={Exception.GetType().FullName}, Exception Message={Exception.Message}, Stack Trace: {Exception.StackTrace}")
        : string.Create(CultureInfo.InvariantCulture, $"Error={Error}, Message={Message}.{(InnerError == null ? "" : $"  Inner Error: \n{InnerError}")}");
}

/// <summary>A failure with a code of its own type.</summary>
public sealed class ErrorInfo<TError>(TError error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
    : ErrorInfo(error, message, innerError, exception)
{
    public new TError Error { get; set; } = error;
}
