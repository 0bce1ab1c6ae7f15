namespace Oravine.Game.Base.Realtime;

/// <summary>Holds the messages that the last run could not deliver, and keeps this run's back until their place is known.</summary>
public interface IOfflineBufferProvider
{
    /// <summary>The session that the stored messages belong to.</summary>
    string? SessionId { get; }

    /// <summary>Null until it is loaded, and when nothing was stored.</summary>
    IReadOnlyList<WebSocketRequestMessage>? Buffer { get; }

    bool IsBufferExists();

    bool IsBufferLoaded();

    /// <summary>Deletes the file; <see cref="Buffer"/> stays.</summary>
    void ClearBuffer();

    /// <summary>Puts the stored messages after the given index in front of the queue, renumbers the rest and lets it go.</summary>
    void PopulateQueueWithOfflineBuffer(Queue<WebSocketRequestMessage> deliveryGuaranteeQueue, int messageIndex);

    /// <summary>Always true while the buffer is switched off.</summary>
    bool CanSendMessage();
}
