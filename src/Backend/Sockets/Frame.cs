using System.Globalization;
using System.Text.Json;
using Oravine.Backend.Http;

namespace Oravine.Backend.Sockets;

/// <summary>One message from the game.</summary>
internal sealed class Frame
{
    private static readonly JsonElement Nothing = JsonElement.Parse("{}");

    private readonly Envelope _envelope;

    /// <exception cref="Refusal">The text isn't an envelope.</exception>
    public Frame(Connection sender, ReadOnlySpan<byte> text)
    {
        Sender = sender;
        _envelope = Json.Read<Envelope>(Json.Parse(text));
        Index = int.TryParse(Metadata("msg_index"), NumberStyles.None, CultureInfo.InvariantCulture, out var index) && index > 0
            ? index
            : throw Refusal.BadRequest("The frame has no msg_index");
    }

    public Connection Sender { get; }

    public string PlayerId => Sender.PlayerId;

    public string Topic => _envelope.Topic ?? "";

    public string Action => _envelope.Action ?? "";

    /// <summary>An empty object when the frame has none.</summary>
    public JsonElement Payload => _envelope.Payload ?? Nothing;

    /// <summary>Its number within the session, from 1.</summary>
    public int Index { get; }

    /// <summary>The same on all tries of a request; null when the frame wants no reply.</summary>
    public string? RequestId => Metadata("msg_uuid");

    public string? Metadata(string name) => _envelope.Metadata.GetValueOrDefault(name);

    /// <inheritdoc cref="Json.Read{T}"/>
    public T Read<T>() => Json.Read<T>(Payload);

    private sealed record Envelope(Dictionary<string, string?> Metadata, string? Topic = null, string? Action = null, JsonElement? Payload = null);
}
