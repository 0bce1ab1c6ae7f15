using Oravine.Backend.Accounts;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Http;

/// <summary>The HTTP calls of one feature.</summary>
internal interface ICalls : IService
{
    void Map(Routes routes);
}

/// <summary>
/// Where features enter their calls. A handler runs in a transaction, and what it returns is sent as JSON. A call needs a
/// player's token unless it says otherwise, and a "{userId}" in its path must be that player's.
/// </summary>
internal sealed class Routes(All<ICalls> features, Tokens tokens, Database database, RepeatedCalls repeats) : IService
{
    private readonly List<Route> _routes = [];

    public void Get(string pattern, Func<Call, object> handler, Access access = Access.Player) => Add(HttpMethods.Get, pattern, access, Written(handler));

    public void Put(string pattern, Func<Call, object> handler, Access access = Access.Player) => Add(HttpMethods.Put, pattern, access, Written(handler));

    public void Delete(string pattern, Func<Call, object> handler, Access access = Access.Player) => Add(HttpMethods.Delete, pattern, access, Written(handler));

    /// <summary>When the game repeats the call with the same request id, it gets the same answer and the handler doesn't run again.</summary>
    public void Post(string pattern, Func<Call, object> handler, Access access = Access.Player) =>
        Add(HttpMethods.Post, pattern, access, call => repeats.Once(pattern, call, Written(handler)));

    /// <summary>For a handler that may run twice. Its answer is not stored, so it may hold a token.</summary>
    public void PostRepeatable(string pattern, Func<Call, object> handler, Access access = Access.Player) =>
        Add(HttpMethods.Post, pattern, access, Written(handler));

    /// <summary>For a GET whose answer isn't JSON: no token is checked and no transaction begun.</summary>
    public void GetRaw(string pattern, RequestDelegate serve) => _routes.Add(new(HttpMethods.Get, pattern, serve));

    /// <summary>For what the player's browser opens, which doesn't know the backend's pass.</summary>
    public void GetPage(string pattern, RequestDelegate serve) => _routes.Add(new(HttpMethods.Get, pattern, serve) { IsPage = true });

    /// <summary>Called once, before the first request.</summary>
    public void MapAll()
    {
        foreach (var feature in features)
            feature.Map(this);
        _routes.Sort((one, other) => string.CompareOrdinal(one.Rank, other.Rank));
        if (_routes.GroupBy(route => (route.Method, route.Pattern)).FirstOrDefault(group => group.Count() > 1) is { } twice)
            throw new InvalidOperationException($"Two features serve {twice.Key.Method} {twice.Key.Pattern}");
    }

    public Task Serve(HttpContext context)
    {
        var path = context.Request.Path.Value!.TrimEnd('/').Split('/')[1..];
        var route = _routes.Find(route => route.Takes(context.Request, path)) ?? throw Refusal.NotFound("There is nothing here");
        if (!route.IsPage)
            tokens.RequirePass(context.Request);
        return route.Serve(context);
    }

    private static Func<Call, string> Written(Func<Call, object> handler) => call => Json.Write(handler(call));

    private void Add(string method, string pattern, Access access, Func<Call, string> answer) => _routes.Add(new(method, pattern, async context =>
    {
        // The token comes first: a stranger's body is never read.
        var call = new Call(context.Request, Identify(context.Request, access), await context.Request.ReadBody());
        await context.Response.WriteJson(database.Transact(() => answer(call)));
    }
    ));

    private string Identify(HttpRequest request, Access access)
    {
        if (access == Access.Anybody)
            return "";

        var id = tokens.Require(request, access == Access.Device ? TokenKind.Device : TokenKind.User);
        return request.RouteValues["userId"] is string owner && owner != id ? throw Refusal.Forbidden("This belongs to another player") : id;
    }
}
