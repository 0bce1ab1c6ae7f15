namespace Oravine.Backend.Http;

/// <summary>
/// Who serves a path. In its pattern, a name in braces stands for any one part of the path, and "{**name}" for all that is
/// left. The framework's own routing knows more forms, but compiles a program of its own at each start.
/// </summary>
internal sealed record Route(string Method, string Pattern, RequestDelegate Serve)
{
    private readonly string[] _parts = Pattern.Split('/');

    /// <summary>Sorts a plain part before one in braces, and an open end last, so that the first match is the closest.</summary>
    public string Rank { get; } = Pattern.Replace("{**", "\uFFFF").Replace('{', '\uFFFE');

    public bool IsPage { get; init; }

    private bool EndsOpen => _parts[^1].StartsWith("{**", StringComparison.Ordinal);

    /// <summary>Whether the path fits. If so, the request gets the values of the names.</summary>
    public bool Takes(HttpRequest request, string[] path)
    {
        var closed = EndsOpen ? _parts.Length - 1 : _parts.Length;
        if (request.Method != Method || (EndsOpen ? path.Length < closed : path.Length != closed))
            return false;
        for (var index = 0; index < closed; index++)
        {
            if (_parts[index][0] == '{' ? path[index].Length == 0 : !path[index].Equals(_parts[index], StringComparison.OrdinalIgnoreCase))
                return false;
        }

        for (var index = 0; index < closed; index++)
        {
            if (_parts[index] is ['{', .. var name, '}'])
                request.RouteValues[name] = path[index];
        }

        if (EndsOpen)
            request.RouteValues[_parts[^1][3..^1]] = string.Join('/', path[closed..]);
        return true;
    }
}
