using System.Globalization;

namespace Oravine.Backend;

/// <summary>Sends the time with every answer, by which the game sets its clock.</summary>
internal static class ServerTime
{
    public static Task Tell(HttpContext context, RequestDelegate next)
    {
        context.Response.Headers["x-server-time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);
        return next(context);
    }
}
