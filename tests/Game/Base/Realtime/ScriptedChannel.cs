/*
 * Runs the real socket services in a container on a headless host, while the class itself answers
 * for session checks, metrics, offline state and backend addresses. A test fills Toggles, Defaults
 * and Interceptors first, because Start hands them over, and then calls Start or Open. It sends
 * with Send, speaks for the backend with Say and Acknowledge, and reads Sent, Metrics, Probes and
 * Logger. Stop and a new Start play the next run: the container is new, but the recorded lists go
 * on.
 */
using System.Reflection;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Realtime;

/// <summary>The socket's services as their installer binds them, with the test in the backend's place.</summary>
internal sealed class ScriptedChannel : HeadlessHost, IWebSocketSessionValidatorService, IMetricsReporter, IOfflineService, IBackendConfiguration
{
    public const string Polled = "use_websocket_besthttp_420";

    /// <summary>
    /// Null before Start and after Stop, and Get fails then.
    /// </summary>
    private Container? _services;

    public Dictionary<string, bool> Toggles { get; } = new() { ["enable_web_socket"] = true };

    public Dictionary<string, string> Defaults { get; } = [];

    public List<IResponseInterceptor> Interceptors { get; } = [];

    /// <summary>The game time of each session probe.</summary>
    public List<double> Probes { get; } = [];

    public bool IsSessionValid { get; set; } = true;

    /// <summary>Each as "name=value,name=value" of its dimensions.</summary>
    public List<string> Metrics { get; } = [];

    public bool IsOffline { get; set; }

    /// <summary>
    /// The newest socket, looked up at each call. After a reconnect it is another object with its
    /// own Sent, so a test that needs the old one must keep it in a variable. It can still be read
    /// after Stop, since the list belongs to the host and not to the container.
    /// </summary>
    public FakeSocket Socket => Internet.Sockets[^1];

    public IWebsocketRequestService Requests => Get<IWebsocketRequestService>();

    /// <summary>What the latest socket has carried, each as "action:index".</summary>
    public IEnumerable<string> Sent => Socket.Sent.Select(JObject.Parse).Select(frame => $"{frame["action"]}:{frame["metadata"]!["msg_index"]}");

    public RecordingLogger Logger { get; } = new();

    bool IOfflineService.IsEnable => true;

    GameplayMode IOfflineService.CurrentMode => IsOffline ? GameplayMode.Offline : GameplayMode.Online;

    bool IOfflineService.IsOnline => !IsOffline;

    bool IOfflineService.OfflineModeIsReadyToUse => true;

    string? IBackendConfiguration.WebSocketUrl => "ws://backend.test/ws";

    string? IBackendConfiguration.ApiGatewayHostName => null;

    string? IBackendConfiguration.CheatsApiGatewayHostName => null;

    string? IBackendConfiguration.StaticContentHostName => null;

    string? IBackendConfiguration.AnalyticsUrl => null;

    string? IBackendConfiguration.BaseRemoteLoggerUrl => null;

    public T Get<T>() where T : class => _services!.Resolve<T>();

    /// <summary>Starts the services as after a login; the first socket is connecting then.</summary>
    public ScriptedChannel Start()
    {
        var defaults = new ConfigDefaultsService();
        defaults.Init(Toggles, Defaults);
        _services = new Container();
        _services.Instance<IConfigDefaultsService>(defaults);
        _services.Instance<ILogger>(Logger);
        _services.Instance<ITimeProvider>(ServerClock.Current);
        _services.Instance(DispatchProxy.Create<ILoginService, LoggedIn>());
        _services.Instance(new AuthenticationHeaderProvider { UserToken = "secret" });
        _services.Instance<IMetricsReporter>(this);
        _services.Instance<IOfflineService>(this);
        _services.Instance<IBackendConfiguration>(this);
        _services.Instance<IWebSocketSessionValidatorService>(this).OnlyFor<WebSocketConnectionService>();
        _services.Instance<IBackupConfiguration>(new NoBackups());
        _services.Single<FileSystemUtility>().As<IFileSystem>();
        _services.Single<DefaultJsonSerializer>().AsInterfaces();
        // The element type of the list makes each one an IResponseInterceptor for the container,
        // whatever its own class is.
        Interceptors.ForEach(interceptor => _services.Instance(interceptor));
        _services.Install<WebSocketInstaller>();
        _services.Start();
        // All services are initialised before the profile signal is raised, so those that
        // subscribe while initialising hear it, and the connection is asked for last.
        Finish(Task.WhenAll(_services.ResolveAll<IService>().Select(service => service.InitializeAsync())));
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        Get<IWebSocketConnectionService>().OpenConnection();
        return this;
    }

    /// <summary>Starts, and lets the first socket in.</summary>
    public ScriptedChannel Open()
    {
        Start().Socket.Accept();
        return this;
    }

    /// <summary>Ends the services; what they have stored stays for the next start.</summary>
    public void Stop()
    {
        // Dispose calls this too, so a test that has already stopped the services must not end
        // them twice.
        if (_services == null)
            return;
        Finish(Task.WhenAll(_services.ResolveAll<IService>().Select(service => service.DeinitializeAsync())));
        _services.Dispose();
        _services = null;
    }

    /// <summary>Returns when they have left: a message waits until the disk has what its frame has changed.</summary>
    public void Send(params string[] actions)
    {
        // Send only hands the message over. The frame goes out later, once the disk write has
        // completed.
        foreach (var action in actions)
            Requests.Send("t", action, null);
        LetMessagesOut();
    }

    public void LetMessagesOut()
    {
        // The write is completed by a worker, so zero-length steps are made until it is done, and
        // one more step then lets the waiting messages go.
        var written = FrameFiles.Current.WhenWritten();
        WaitWithoutTime(() => written.IsCompleted);
        Step(0);
    }

    /// <summary>Returns when the channel has routed the message.</summary>
    public void Say(string topic, string payload, string? id = null)
    {
        var isHeard = false;
        // The handler is added before the socket speaks, or a quick answer could be missed. It
        // takes any routed message as the awaited one.
        Get<IWebSocketEvents>().MessageReceived += Hear;
        // The payload is inserted as raw JSON and must be valid by itself, and a null id becomes
        // an empty string. Acknowledge(3) thus sends a payload of {"MessageIndex":3}.
        Socket.Say($$"""{"id":"{{id}}","topic":"{{topic}}","payload":{{payload}}}""");
        WaitWithoutTime(() => isHeard);
        Get<IWebSocketEvents>().MessageReceived -= Hear;

        void Hear(WebSocketIncomingMessage? message) => isHeard = true;
    }

    /// <summary>
    /// The index is that of the last message the backend has, which covers those before it as well.
    /// </summary>
    public void Acknowledge(int index) => Say("external-message-ack", $$"""{"MessageIndex":{{index}}}""");

    /// <summary>Waits for workers while all clocks stand still, so that a busy machine changes nothing.</summary>
    public void WaitWithoutTime(Func<bool> condition)
    {
        // The minute is real time and only bounds a hang. Step(0) keeps the main thread's work
        // going, without which a condition that depends on it would never be met.
        var isMet = SpinWait.SpinUntil(() =>
        {
            Step(0);
            return condition();
        }, TimeSpan.FromMinutes(1));
        Assert.True(isMet);
    }

    public override void Dispose()
    {
        Stop();
        base.Dispose();
    }

    /// <summary>
    /// Notes the time of the call and answers at once with whatever the test has set.
    /// </summary>
    Task<bool> IWebSocketSessionValidatorService.VerifySession()
    {
        Probes.Add(Clock.Time);
        return Task.FromResult(IsSessionValid);
    }

    /// <summary>
    /// The name and the value of the metric are dropped, so tests can tell metrics apart only by
    /// their dimensions, for example "type=buffer_state_ttl_reached".
    /// </summary>
    void IMetricsReporter.Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) =>
        Metrics.Add(string.Join(',', dimensions.Select(dimension => $"{dimension.Name}={dimension.Value}")));

    void IOfflineService.OnLoginFailure() => IsOffline = true;

    /// <summary>A login that only knows the version of its profile.</summary>
    public class LoggedIn : DispatchProxy
    {
        /// <summary>
        /// Each member of the login interface ends here and gets the same profile. A member that
        /// returns an unrelated type would fail with a cast exception.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? arguments) => new ProfileInformation(null, null, 42, null, null);
    }

    private sealed class NoBackups : IBackupConfiguration
    {
        public Task<int> GetMaxBackupCountAsync() => Task.FromResult(0);
    }
}
