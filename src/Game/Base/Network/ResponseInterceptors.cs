using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Network;

/// <summary>Wants a part of every message of the backend, whomever the message is for.</summary>
public interface IResponseInterceptor
{
    /// <summary>Where the part lies, as a JSON path.</summary>
    string InterceptorKey { get; }

    void NotifyResponse(JToken part);
}

public static class InterceptionResponseUtility
{
    public static void InterceptResponse<T>(T? response, IEnumerable<IResponseInterceptor>? interceptors)
    {
        if (response == null)
            return;

        var message = response as JToken ?? JToken.FromObject(response);
        foreach (var interceptor in interceptors ?? [])
        {
            if (message.SelectToken(interceptor.InterceptorKey) is { } part)
                interceptor.NotifyResponse(part);
        }
    }
}
