using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Configuration.States.Transport;

/// <summary>Hands the states that the backend attaches to any message to the services of its domains.</summary>
/// <remarks>The services are asked for late: they use the channel, which asks for its interceptors when it is built.</remarks>
public sealed class StatesResponseObservable(ILogger logger, Lazy<IServerStateService[]> serverStateServices, IMetricsReporter metricsReporter)
    : IResponseInterceptor
{
    public string InterceptorKey => "states";

    public void NotifyResponse(JToken part)
    {
        if (part is not JObject states)
            return;

        try
        {
            foreach (var service in serverStateServices.Value)
            {
                if (states[service.Domain] is not { } state)
                    continue;
                metricsReporter.Send("client_received_state_from_response", [new("type", service.Domain)]);
                service.DeserializeState(state);
            }
        }
        catch (Exception e)
        {
            logger.Error($"Some issue occurred during the deserialize states: {e}", "server-states");
        }
    }
}
