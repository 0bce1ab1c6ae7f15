using System.Globalization;
using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http.Features;

namespace Oravine.Backend.Http;

/// <summary>
/// Gets every request first. It keeps out the pages of a browser on this machine, turns every failure into an answer that
/// the game can read, and tells the time with each answer, by which the game sets its clock.
/// </summary>
internal sealed class FrontDoor(Routes routes, TimeProvider time, ErrorLog errors) : IService, IHttpApplication<HttpContext>
{
    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public async Task ProcessRequestAsync(HttpContext context)
    {
        context.Response.Headers["x-server-time"] = time.GetUtcNow().ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);
        try
        {
            RequireOwnAddress(context);
            await routes.Serve(context);
        }
        catch (Exception e) when (!context.Response.HasStarted && !context.RequestAborted.IsCancellationRequested)
        {
            await ToRefusal(e, context.Request).Write(context.Response);
        }
    }

    public void DisposeContext(HttpContext context, Exception? exception)
    {
    }

    // A page tells its own site as Origin; one whose name was pointed at 127.0.0.1 tells that name as Host.
    private static void RequireOwnAddress(HttpContext context)
    {
        var (host, origin) = (context.Request.Host, context.Request.Headers.Origin.ToString());
        if (host.Host is not ("127.0.0.1" or "localhost"))
            throw Refusal.Forbidden("This isn't the host that was asked for");
        if (origin.Length > 0 && origin != $"http://{host}" && origin != $"ws://{host}")
            throw Refusal.Forbidden("Other sites may not call here");
        // For a picture or a script, a browser sends no Origin.
        if (context.Request.Headers["Sec-Fetch-Site"] == "cross-site" && context.Request.Headers["Sec-Fetch-Mode"] != "navigate")
            throw Refusal.Forbidden("Other sites may not call here");
    }

    private Refusal ToRefusal(Exception e, HttpRequest request)
    {
        if (e is Refusal refusal)
            return refusal;
        if (e is BadHttpRequestException bad)
            return new Refusal((HttpStatusCode)bad.StatusCode, RefusalType.Other, bad.Message);

        // An ending backend cuts its connections; that is no fault.
        if (e is not (OperationCanceledException or ObjectDisposedException or IOException))
            errors.Write($"{request.Method} {request.Path} failed", e);
        return new Refusal(HttpStatusCode.InternalServerError, RefusalType.Other, "The backend failed");
    }
}
