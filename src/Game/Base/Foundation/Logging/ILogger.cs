namespace Oravine.Game.Base.Foundation;

/// <summary>
/// The one way to log. A tag names the area that speaks, a payload adds fields to the shipped report,
/// and the context is the object that the line is about.
/// </summary>
/// <remarks>An implementation writes the four full forms; the short ones lead there.</remarks>
public interface ILogger
{
    void Info(string message, object? context = null) => Info(message, ErrorTags.Global, context);

    void Info(string message, string tag, object? context = null);

    void Warning(string message, object? context = null) => Warning(message, payload: null, ErrorTags.Global, context);

    void Warning(string message, string tag, object? context = null) => Warning(message, payload: null, tag, context);

    void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag = ErrorTags.Global, object? context = null);

    void Error(string message, object? context = null) => Error(message, payload: null, ErrorTags.Global, context);

    void Error(string message, string tag, object? context = null) => Error(message, payload: null, tag, context);

    void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag = ErrorTags.Global, object? context = null);

    void Exception(Exception exception, object? context = null) => Exception(exception, payload: null, ErrorTags.Global, context);

    void Exception(Exception exception, string tag, object? context = null) => Exception(exception, payload: null, tag, context);

    void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag = ErrorTags.Global, object? context = null);
}
