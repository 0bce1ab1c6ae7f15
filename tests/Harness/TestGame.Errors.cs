namespace Oravine.Harness;

public sealed partial class TestGame
{
    private readonly List<string> _expectedErrors = [];
    private readonly List<string> _allowedErrors = [];
    private readonly List<Range> _ignoredLines = [];

    /// <summary>Announces an error with this text in it, of the game or the backend. The test fails if none is logged.</summary>
    public void ExpectError(string text) => _expectedErrors.Add(text);

    /// <summary>Announces errors with this text in them that may or may not be logged.</summary>
    public void AllowErrors(string text) => _allowedErrors.Add(text);

    /// <summary>All that was logged as an error while no power was cut.</summary>
    public IEnumerable<string> Errors() => Logged
        .Where((line, i) => line.Level >= LogLevel.Error && !_ignoredLines.Exists(lines => i >= lines.Start.Value && i < lines.End.Value))
        .Select(line => line.Text);

    private IEnumerable<string> UnexpectedErrors() => Errors()
        .Where(error => !_expectedErrors.Concat(_allowedErrors).Any(error.Contains))
        .Where(error => !(Network.HasRefused && (error.Contains(WebErrors.CannotConnect) || error.Contains("backend environment"))))
        .Distinct();

    private void IgnoringErrors(Action action)
    {
        var first = Logged.Count;
        action();
        _ignoredLines.Add(first..Logged.Count);
    }

    private void CheckErrors()
    {
        string[] faults =
        [
            .. UnexpectedErrors().Select(error => $"Logged, but not announced: {error}"),
            .. _expectedErrors.Where(text => !Errors().Any(error => error.Contains(text))).Select(text => $"Announced, but not logged: {text}"),
        ];
        if (faults.Length > 0)
            throw new LoggedErrorsException(string.Join('\n', faults));
    }
}

/// <summary>The errors that were logged are not those that the test has announced.</summary>
public sealed class LoggedErrorsException(string message) : Exception(message);
