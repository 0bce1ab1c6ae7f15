/*
 * Turns a service's settings into an HttpProxy, folding the handlers' policies into a single
 * RunningPolicy unless the settings already bring one.
 */
using Oravine.Game.Base.Network.Messages;

namespace Oravine.Game.Base.Network;

/// <summary>Gives each service its own way to the backend.</summary>
public sealed class HttpProxyFactory(Container container, IReadOnlyList<IDefaultHttpClientPolicyHandler> policyHandlers)
{
    private const double TimeoutWithoutPolicies = 20;

    public HttpProxy Create(HttpProxyCreationParams? settings = null) => container.Create<HttpProxy>(WithPolicy(settings ?? new(), policyHandlers));

    /// <summary>The usual settings, for messages that go out by such policies.</summary>
    public static HttpProxyCreationParams CreateDefaultProxyCreationParams(IReadOnlyList<IDefaultHttpClientPolicyHandler> handlers) => WithPolicy(new(), handlers);

    /// <summary>
    /// With no handlers a bare timeout of 20 takes their place, since Aggregate throws on an empty
    /// sequence.
    /// </summary>
    private static HttpProxyCreationParams WithPolicy(HttpProxyCreationParams settings, IReadOnlyList<IDefaultHttpClientPolicyHandler> handlers) =>
        settings.RunningPolicy != null ? settings : settings with
        {
            RunningPolicy = handlers.Count == 0
                ? TimeoutPolicyHandler.Of(TimeoutWithoutPolicies)
                : handlers.OrderBy(handler => handler.Priority).Select(handler => handler.CreatePolicy(settings)).Aggregate(Wrap),
        };

    /// <summary>
    /// The fold starts at the lowest Priority, which ends up outermost: with 1, 2 and 3, policy 1
    /// encloses 2, and 3 sits next to the send.
    /// </summary>
    private static HttpPolicy Wrap(HttpPolicy outer, HttpPolicy inner) => (send, token) => outer(next => inner(send, next), token);
}
