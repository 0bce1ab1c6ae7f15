using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Network;

namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>Answers the requests of a run on this device. The addresses lead nowhere.</summary>
public sealed class MiniGameNetwork(IExpeditionDataBridge dataBridge, IExpeditionProgressionController progression) : IMinigameNetwork
{
    public async Task<T?> SendStateRequest<T>(string url) where T : class => await dataBridge.GetResponseDataState() as T;

    public async Task<T?> SendFeatureRequestWithParams<T>(string url, IReadOnlyDictionary<string, string> requestFields, string errorMessage) where T : class =>
        typeof(T) == typeof(NonLinearExpeditionStateResponseData) && requestFields.TryGetValue("chapterId", out var chapterId)
            ? await progression.ChangeChapter(chapterId) as T
            : null;

    public async Task<T?> Pick<T>(string url, IReadOnlyDictionary<string, string> requestFields) where T : class
    {
        if (typeof(T) != typeof(NonLinearExpeditionProgressResponseData)
            || !requestFields.TryGetValue("interactionId", out var interactionId) || !requestFields.TryGetValue("chapterId", out var chapterId)
            || !progression.MakeInteraction(chapterId, interactionId))
            return null;
        return await dataBridge.GetAfterInteractionProgress(interactionId, chapterId) as T;
    }

    public Task<T?> ExitGame<T>(string url) where T : class => Task.FromResult<T?>(null);

    public Task<T?> GetGame<T>(string url, bool isReEnter) => Task.FromResult(default(T));
}

/// <summary>This device's answers bring nothing else along.</summary>
public sealed class CommonResponseService : ICommonResponsesService
{
    public void Apply(object? responseData)
    {
    }
}

public sealed record ExpeditionResponse(string EventId, string EventType, ExpeditionLiveOpData Data) : LiveOps.LiveOpData<ExpeditionLiveOpData>(EventId, EventType, Data);
