using System.Net;

namespace Oravine.Backend.Http;

/// <summary>The reasons that the game understands, by the numbers that it knows them by.</summary>
internal enum RefusalType
{
    Other = 1,
    DataNotFound = 3,
    Unauthorized = 18,
}

/// <summary>Ends a call or a frame that is at fault, and undoes what it has changed. A call gets the status, a frame an error line.</summary>
internal sealed class Refusal(HttpStatusCode status, RefusalType type, string message) : Exception(message)
{
    public HttpStatusCode Status => status;

    /// <summary>A name for the reason, for the features whose part of the game tells reasons apart.</summary>
    public string? Code { get; init; }

    public static Refusal BadRequest(string message) => new(HttpStatusCode.BadRequest, RefusalType.Other, message);

    public static Refusal Forbidden(string message) => new(HttpStatusCode.Forbidden, RefusalType.Other, message);

    public static Refusal NotFound(string message) => new(HttpStatusCode.NotFound, RefusalType.DataNotFound, message);

    public Task Write(HttpResponse response) => response.WriteJson(
        Code == null
            ? Json.Write(new { type = (int)type, message = Message })
            : Json.Write(new { type = (int)type, errorCode = Code, message = Message }),
        status);
}
