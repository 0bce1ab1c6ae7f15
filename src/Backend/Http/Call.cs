using System.Text;

namespace Oravine.Backend.Http;

/// <summary>Whose token a call needs.</summary>
internal enum Access { Player, Device, Anybody }

/// <summary>One HTTP request, with its body read and its token checked.</summary>
internal sealed class Call(HttpRequest request, string callerId, byte[] body)
{
    /// <summary>The player or the device of the token, as the route's <see cref="Access"/> says; empty when it needs none.</summary>
    public string CallerId => callerId;

    public string Text => Encoding.UTF8.GetString(body);

    /// <summary>The part of the path that the route names in braces.</summary>
    public string Route(string name) => (string)request.RouteValues[name]!;

    public string? Query(string name) => request.Query[name];

    public string? Header(string name) => request.Headers[name];

    /// <summary>The address at which the caller has reached this backend, without a path.</summary>
    public string Origin => $"{request.Scheme}://{request.Host}";

    /// <inheritdoc cref="Json.Read{T}"/>
    public T Read<T>() => Json.Read<T>(Json.Parse(body));
}
