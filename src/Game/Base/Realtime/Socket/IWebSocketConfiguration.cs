namespace Oravine.Game.Base.Realtime;

/// <summary>The channel's settings, each read at the moment it is asked for, and the headers of its handshake.</summary>
public interface IWebSocketConfiguration
{
    IReadOnlyDictionary<string, string> Headers { get; }

    bool Enabled { get; }

    bool ReleaseConsumedReplies { get; }

    bool DirectPayloadConversion { get; }

    /// <summary>Seconds: the base of the back-off and its shortest wait.</summary>
    float TimeoutForNextConnection { get; }

    /// <summary>Seconds: the back-off's longest wait.</summary>
    float MaxTimeoutForNextConnection { get; }

    /// <summary>Seconds that connecting may take.</summary>
    float ConnectionTimeout { get; }

    TimeSpan CloseAfterNoMessage { get; }

    int MaxConnectionAttemptsNumber { get; }

    string Origin { get; }

    /// <summary>Empty before the login.</summary>
    string ProfileVersion { get; }

    bool StartPingThread { get; }

    int PingFrequencyInSeconds { get; }

    bool EnableCompression { get; }

    /// <summary>Milliseconds.</summary>
    int OfflineBufferStateMessageTtl { get; }

    bool EnableOfflineBuffer { get; }

    /// <summary>Topics and "topic.action" pairs, between commas.</summary>
    string OfflineBufferWhitelist { get; }

    int BufferSendCooldownMs { get; }

    bool DontSendBufferOnAck { get; }

    bool VerboseWebsocketAnalytics { get; }

    /// <summary>The polled transport is used instead of the threaded one.</summary>
    bool UseWebsocketBestHttp { get; }

    void AddHeader(string key, string value);

    /// <summary>Puts the player's present token into the headers.</summary>
    void UpdateToken();
}
