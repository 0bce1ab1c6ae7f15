using System.Net;
using System.Net.WebSockets;
using Microsoft.AspNetCore.WebSockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using Oravine.Backend.Accounts;
using Oravine.Backend.Http;

namespace Oravine.Backend.Sockets;

/// <summary>Opens sockets, and answers the probes that the game sends beforehand and meanwhile.</summary>
internal sealed class SocketCalls(Tokens tokens, Switchboard switchboard) : ICalls
{
    private const int SessionIdLengthLimit = 64;

    public void Map(Routes routes)
    {
        routes.Get("api/v1/session-probe/{userId}", _ => new { });
        routes.GetRaw("client-liveness-probe", context => context.Response.WriteJson("{}"));
        routes.GetRaw("ws", new WebSocketMiddleware(Open, Options.Create(new WebSocketOptions()), NullLoggerFactory.Instance).Invoke);
    }

    private async Task Open(HttpContext context)
    {
        var playerId = tokens.Require(context.Request, TokenKind.User);
        var sessionId = context.Request.Headers["X-Session-Id"].ToString();
        if (!context.WebSockets.IsWebSocketRequest || sessionId.Length is 0 or > SessionIdLengthLimit)
            throw Refusal.BadRequest("This is for a web socket with an X-Session-Id");

        using var socket = await Accept(context);
        await switchboard.Serve(new Connection(playerId, sessionId, socket, context.Abort));
    }

    private static async Task<WebSocket> Accept(HttpContext context)
    {
        try
        {
            return await context.WebSockets.AcceptWebSocketAsync();
        }
        catch (InvalidOperationException e)
        {
            throw new Refusal(HttpStatusCode.ServiceUnavailable, RefusalType.Other, e.Message);
        }
    }
}
