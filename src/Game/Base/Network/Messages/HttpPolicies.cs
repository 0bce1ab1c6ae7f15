using System.Net;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Base.Network.Messages;

/// <summary>A way to send a message: again after a failure, only for so long, or with an eye on the answer.</summary>
public delegate Task<HttpResponseMessage> HttpPolicy(Func<CancellationToken, Task<HttpResponseMessage>> send, CancellationToken token);

/// <summary>Adds one policy to those of every proxy.</summary>
public interface IDefaultHttpClientPolicyHandler
{
    /// <summary>The policy with the lowest one lies around all others.</summary>
    int Priority { get; }

    /// <summary>The caller's own policy, where the settings have one.</summary>
    HttpPolicy CreatePolicy(HttpProxyCreationParams settings);
}

/// <summary>Sends again, after longer and longer waits, what did not arrive or met a broken server.</summary>
public sealed class NetworkErrorPolicyHandler : IDefaultHttpClientPolicyHandler
{
    private const double FirstWaitSeconds = 0.75;

    public int Priority => 1;

    public HttpPolicy CreatePolicy(HttpProxyCreationParams settings) => settings.NetworkErrorPolicy ?? (async (send, token) =>
    {
        for (var retry = 1; ; retry++)
        {
            try
            {
                var response = await send(token);
                if ((int)response.StatusCode < 500 || retry > settings.RetryAttempts)
                    return response;
                response.Dispose();
            }
            catch (Exception e) when (e is HttpRequestException or TimeoutException && retry <= settings.RetryAttempts)
            {
                // The wait below comes before the next attempt.
            }

            await Wait.RealSeconds(retry * FirstWaitSeconds, token);
        }
    });
}

/// <summary>Gives a call up that takes too long, with a <see cref="TimeoutException"/>.</summary>
public sealed class TimeoutPolicyHandler : IDefaultHttpClientPolicyHandler
{
    public int Priority => 2;

    public HttpPolicy CreatePolicy(HttpProxyCreationParams settings) => settings.TimeoutPolicy ?? Of(settings.Timeout);

    /// <param name="seconds">0 sets no limit.</param>
    internal static HttpPolicy Of(double seconds) => async (send, token) =>
    {
        if (seconds <= 0)
            return await send(token);

        using var end = CancellationTokenSource.CreateLinkedTokenSource(token);
        try
        {
            var call = send(end.Token);
            if (await Task.WhenAny(call, Wait.RealSeconds(seconds, end.Token)) == call)
                return await call;
            token.ThrowIfCancellationRequested();
            throw new TimeoutException($"There was no answer within {seconds} seconds");
        }
        finally
        {
            // Ends whichever is still under way.
            end.Cancel();
        }
    };
}

/// <summary>Acts when the backend refuses the player's token.</summary>
public abstract class UnAuthorizedPolicyHandler : IDefaultHttpClientPolicyHandler
{
    public int Priority => 3;

    public HttpPolicy CreatePolicy(HttpProxyCreationParams settings) => settings.UnAuthorizedPolicy ?? (async (send, token) =>
    {
        var response = await send(token);
        if (response.StatusCode == HttpStatusCode.Unauthorized)
            Process();
        return response;
    });

    protected abstract void Process();
}

/// <summary>Starts the game over, which logs in anew.</summary>
public sealed class SoftReloadUnAuthorizedPolicyHandler(IMainThreadDispatcher mainThread) : UnAuthorizedPolicyHandler
{
    protected override void Process() => mainThread.Dispatch(() => new RestartGameCommand("Token Unauthorized").Execute());
}
