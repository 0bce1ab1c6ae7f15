using System.Globalization;

namespace Oravine.Backend.Http;

/// <summary>Sends the time with every answer, by which the game sets its clock.</summary>
internal sealed class ServerTime(TimeProvider time) : IService
{
    public Task Tell(HttpContext context, RequestDelegate next)
    {
        context.Response.Headers["x-server-time"] = time.GetUtcNow().ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);
        return next(context);
    }
}
