using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.States.Transport;

/// <summary>Fetches domains from the backend and pushes them there. A request that fails has no payload.</summary>
public interface IStatesRepository
{
    /// <summary>Asks for every domain that is bound.</summary>
    Task<(bool IsSuccess, StatesPayload? Payload)> RequestStates();

    Task<(bool IsSuccess, StatesPayload? Payload)> RequestStates(string[] states);

    /// <summary>Waits for no reply. In offline mode the payload is dropped.</summary>
    void SendStates(StatesPayload payload);

    /// <summary>The domains are stored when this succeeds and the reply names none that failed.</summary>
    Task<(bool IsSuccess, StatesPayload? Payload)> SendStatesAsync(StatesPayload payload);
}

public sealed class StatesRepository(IWebsocketRequestService requests, IStateService[] stateServices, ILogger logger) : IStatesRepository
{
    private const string Topic = "requestsAggregator";
    private const string GetAction = "getStates";
    private const string PutAction = "putStates";
    private const float SecondsPerAttempt = 5;
    private const int Attempts = 3;

    public Task<(bool IsSuccess, StatesPayload? Payload)> RequestStates() => RequestStates([.. stateServices.Select(service => service.Domain)]);

    public async Task<(bool IsSuccess, StatesPayload? Payload)> RequestStates(string[] states) =>
        states.Length == 0 ? (false, null) : await Request(GetAction, new GetStatesPayload { Nses = states });

    public void SendStates(StatesPayload payload) => requests.SendWithExtraData(Topic, PutAction, payload, payload.Edition?.ToMetadata());

    public Task<(bool IsSuccess, StatesPayload? Payload)> SendStatesAsync(StatesPayload payload) => Request(PutAction, payload, payload.Edition?.ToMetadata());

    private async Task<(bool, StatesPayload?)> Request(string action, object payload, Dictionary<string, string?>? metadata = null)
    {
        var reply = await requests.Request<StatesPayload>(Topic, action, payload, SecondsPerAttempt, Attempts, metadata);
        if (reply is not { IsSuccess: true, Data: { } answer })
            return (false, null);

        foreach (var (domain, error) in (answer.Failed ?? []).Where(failure => action == PutAction || !failure.IsMissing))
            logger.Error($"The backend refused {action} of domain {domain}: {error?.Status} {error?.Message}", StateConst.LogTag);
        return (true, answer);
    }
}
