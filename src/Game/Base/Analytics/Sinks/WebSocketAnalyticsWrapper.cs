/*
 * Sends chosen events over the web socket as soon as they come. The choice rests on a list of
 * names that is empty until authentication has finished; that signal fills it and initializes the
 * sink. From then on DoSendEvent asks ShouldSendAnalytic and lets Track complete, wrap and send
 * the event.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Analytics.Sinks;

/// <summary>The sink that tells the backend at once of those events that its configuration asks for.</summary>
public sealed class WebSocketAnalyticsWrapper(
    IWebsocketRequestService websocketRequestService, IConfigDefaultsService configDefaults, IUserInfo userInfo, AnalyticsWrapperUtil util)
    : AnalyticsWrapperBase, IService
{
    // Sending anything over the socket may raise this event, so it would never end.
    private const string SocketLogEvent = "websocket_verbose_log";

    private readonly Subscriptions _subscriptions = new();
    private HashSet<string> _whiteListAnalytics = [];

    public override AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.WebSocketAnalytics;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnAuthenticationFinishedSignal>(OnAuthenticationFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public bool IsIncludedInWhiteList(string eventName) => _whiteListAnalytics.Contains(eventName);

    /// <summary>
    /// The socket's own log event is refused even if the configuration lists it.
    /// </summary>
    public bool ShouldSendAnalytic(string eventName) => eventName is not (null or "" or SocketLogEvent) && IsIncludedInWhiteList(eventName);

    /// <summary>
    /// Does not look at the list itself, so a caller asks ShouldSendAnalytic first. No client index
    /// is given here, and nulls are removed after the defaults were added.
    /// </summary>
    public void Track(string eventName, IDictionary<string, object?> paramDict)
    {
        util.AddDefaultParams(paramDict, clientIndex: null);
        AnalyticsWrapperUtil.NullsCleaner(paramDict);
        websocketRequestService.Send("clientAnalyticsEvents", "send", new WebSocketPayload("clientAnalyticsEvent", new(eventName, userInfo.UserId, paramDict)));
    }

    protected override void DoSendEvent(IAnalyticsEvent evt)
    {
        if (ShouldSendAnalytic(evt.Name))
            Track(evt.Name, evt.AsDictionary());
    }

    private void OnAuthenticationFinished()
    {
        // Only the first finished authentication counts; a later one neither reloads the list nor
        // initializes again.
        _subscriptions.Clear();
        _whiteListAnalytics = [.. configDefaults.GetClientDefault("websocket_analytics_whitelist", "").Split(',')];
        // Comes after the list is filled, so that events let through from here on are tested
        // against the real names.
        Initialize();
    }

    /// <summary>
    /// The attributes fix the names in the JSON, so the properties can be renamed without changing
    /// what the backend receives.
    /// </summary>
    private sealed record WebSocketPayload([property: JsonProperty("type")] string Type, [property: JsonProperty("data")] PayloadData Data);

    private sealed record PayloadData(
        [property: JsonProperty("event")] string Event,
        [property: JsonProperty("user_id")] string? UserId,
        [property: JsonProperty("msg")] IDictionary<string, object?> Msg);
}
