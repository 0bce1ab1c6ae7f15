/*
 * Asks the backend for one chapter over the websocket and turns the answer, which comes separately
 * on a subscribed topic, into the result of an awaited call. GetChapter sends the request and
 * waits for a task source or a timer, whichever ends first, and OnChapterReceived completes that
 * source. The two meet through _getChapterTcs and _currentPayload, which hold the latest request,
 * so a second call during a pending one would take both over.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>Fetches what is in a chapter.</summary>
public interface IExpeditionChaptersFetcher
{
    /// <summary>None when the backend keeps silent. One request at a time.</summary>
    Task<NonLinearCurrentChapterData?> GetChapter(GetChapterRequestPayload request);
}

/// <param name="ttl">The end of the event, in milliseconds of the server's clock.</param>
public sealed record GetChapterRequestPayload(string eventId, string eventType, string chapterId, long ttl);

public sealed record GetChapterResponse(NonLinearCurrentChapterData? CurrentChapterInfo);

public sealed class ExpeditionChaptersFetcher : IExpeditionChaptersFetcher
{
    public const string GetChapterTopic = "minigame";
    public const string GetChapterAction = "getChapter";

    private readonly IWebsocketRequestService _websocketRequestService;
    private readonly IExpeditionConfigService _configService;
    private readonly ILogger _logger;
    private TaskCompletionSource<NonLinearCurrentChapterData?>? _getChapterTcs;
    private GetChapterRequestPayload? _currentPayload;

    public ExpeditionChaptersFetcher(
        IWebsocketRequestService websocketRequestService, IWebSocketChannelService webSocketChannelService, IExpeditionConfigService configService, ILogger logger)
    {
        (_websocketRequestService, _configService, _logger) = (websocketRequestService, configService, logger);
        webSocketChannelService.Subscribe<GetChapterResponse>(GetChapterTopic, OnChapterReceived);
    }

    private int MaxRetries => _configService.ExpeditionChapterFetchRetryCount;

    public async Task<NonLinearCurrentChapterData?> GetChapter(GetChapterRequestPayload request)
    {
        _currentPayload = request;
        // MaxRetries counts all sends, the first included: 3 gives three sends, while 0 or 1 gives
        // one, as the limit is checked after the wait.
        for (var attempt = 1; ; attempt++)
        {
            // Set before Send, so that even an immediate answer finds it. Each attempt has its own
            // source, and an answer to the former attempt completes the new one, since both want
            // the same chapter.
            var reply = _getChapterTcs = new();
            using var timeout = new CancellationTokenSource();
            _websocketRequestService.Send(GetChapterTopic, GetChapterAction, request);
            var end = Wait.UnscaledSeconds(_configService.ExpeditionChapterFetchTimeoutMs / 1000.0, timeout.Token);
            if (await Task.WhenAny(reply.Task, end) == reply.Task)
            {
                timeout.Cancel();
                return await reply.Task;
            }

            _logger.Warning($"Chapter fetch request timed out. Attempt: {attempt}/{MaxRetries}");
            if (attempt < MaxRetries)
                continue;
            _logger.Error($"[{nameof(ExpeditionChaptersFetcher)}] Max retries ({MaxRetries}) reached, returning null");
            return null;
        }
    }

    // A late answer to an earlier request must not pass for the chapter that is waited for.
    private void OnChapterReceived(GetChapterResponse response)
    {
        // An answer without a chapter passes this check and ends the wait with null at once, with
        // no further attempt.
        if (response.CurrentChapterInfo is { } chapter && !string.Equals(chapter.Id, _currentPayload?.chapterId, StringComparison.OrdinalIgnoreCase))
            return;
        _getChapterTcs?.TrySetResult(response.CurrentChapterInfo);
    }
}
