using System.Net;

namespace Oravine.Backend;

/// <summary>The reasons that the game understands, by the numbers that it knows them by.</summary>
internal enum RefusalType
{
    Other = 1,
    DataNotFound = 3,
    Unauthorized = 18,
}

/// <summary>Ends a request with a reason for the game.</summary>
internal sealed class Refusal(HttpStatusCode status, RefusalType type, string message) : Exception(message)
{
    public static async Task Answer(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (Refusal refusal)
        {
            await refusal.Write(context);
        }
        catch (BadHttpRequestException e)
        {
            await new Refusal((HttpStatusCode)e.StatusCode, RefusalType.Other, e.Message).Write(context);
        }
    }

    private Task Write(HttpContext context)
    {
        context.Response.StatusCode = (int)status;
        return context.Response.WriteAsJsonAsync(new { type = (int)type, message = Message });
    }
}
