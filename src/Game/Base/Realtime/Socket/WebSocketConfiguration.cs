/*
 * Reads toggles and numbers from the configuration defaults at each access, so a changed remote
 * value counts from the next read. A missing toggle falls back to off, a missing number to the
 * value beside its key. The handshake headers are the state kept here: they start with platform
 * and version, the connection service adds session and token, and the socket holder copies them
 * when it connects.
 */
using System.Globalization;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Realtime;

/// <summary>Takes the channel's settings from the remote toggles and client defaults.</summary>
public sealed class WebSocketConfiguration(
    ILoginService loginService, IConfigDefaultsService configDefaults, AuthenticationHeaderProvider authentication) : IWebSocketConfiguration
{
    public const string ReleaseConsumedRepliesToggle = "websocket_release_consumed_replies";

    /// <summary>
    /// Keys are compared with their case, so a header is replaced only when it is set under the
    /// same spelling.
    /// </summary>
    private readonly OrderedDictionary<string, string> _headers = new()
    {
        ["X-Platform"] = PlatformApplication.PlatformName,
        ["X-App-Version"] = PlatformApplication.Version,
    };

    public IReadOnlyDictionary<string, string> Headers => _headers;

    public bool Enabled => IsOn("enable_web_socket");

    public bool ReleaseConsumedReplies => IsOn(ReleaseConsumedRepliesToggle);

    public bool DirectPayloadConversion => IsOn("websocket_direct_payload_conversion");

    /// <summary>
    /// Number returns an int, so this wait comes in whole seconds although the property is a float.
    /// </summary>
    public float TimeoutForNextConnection => Number("web_socket_next_connection_timeout", 2);

    public float MaxTimeoutForNextConnection => Number("web_socket_max_next_connection_timeout", 5);

    public float ConnectionTimeout => Number("web_socket_connection_timeout", 5);

    public TimeSpan CloseAfterNoMessage => TimeSpan.FromSeconds(Number("web_socket_close_connection_after_no_message", 25));

    public int MaxConnectionAttemptsNumber => Number("web_socket_max_connection_attempts_number", 10000);

    public string Origin => configDefaults.GetClientDefault("web_socket_origin", "");

    /// <summary>
    /// The invariant culture keeps the text the same whatever the device's language; without a
    /// profile it is empty.
    /// </summary>
    public string ProfileVersion => loginService.ProfileInformation?.Version.ToString(CultureInfo.InvariantCulture) ?? "";

    public bool StartPingThread => IsOn("web_socket_enable_ping_thread");

    public int PingFrequencyInSeconds => Number("web_socket_ping_frequency_seconds", 2);

    public bool EnableCompression => IsOn("websocket_compression_enabled");

    /// <summary>
    /// The setting is in seconds and the caller gets milliseconds: the fallback 2 gives 2000.
    /// </summary>
    public int OfflineBufferStateMessageTtl => Number("offline_buffer_state_ttl_seconds", 2) * 1000;

    public bool EnableOfflineBuffer => IsOn("enable_offline_buffer_v2");

    public string OfflineBufferWhitelist => configDefaults.GetClientDefault("offline_buffer_whitelist", "");

    public int BufferSendCooldownMs => 1000;

    public bool DontSendBufferOnAck => IsOn("client_websocket_dont_send_buffer_on_ack");

    public bool VerboseWebsocketAnalytics => IsOn("use_verbose_websocket_analytics");

    public bool UseWebsocketBestHttp => IsOn("use_websocket_besthttp_420");

    /// <summary>
    /// Replaces an earlier value under the same key. A socket already connected keeps the headers
    /// it was opened with, so a change counts from the next handshake.
    /// </summary>
    public void AddHeader(string key, string value) => _headers[key] = value;

    public void UpdateToken() => AddHeader(AuthenticationHeaderProvider.HeaderName, $"Bearer {authentication.UserToken}");

    private bool IsOn(string toggle) => configDefaults.GetToggle(toggle, false);

    private int Number(string key, int fallback) => configDefaults.GetClientDefault(key, fallback);
}
