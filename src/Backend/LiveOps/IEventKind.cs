using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.LiveOps;

/// <summary>What a feature adds to the events of its type. A type needs none; each member has a default.</summary>
internal interface IEventKind : IService
{
    /// <summary>The kind of every type that has none of its own.</summary>
    static IEventKind Plain { get; } = new PlainKind();

    /// <summary>The "type" of its calendar entries.</summary>
    string EventType { get; }

    /// <summary>Throws the <see cref="Member.Fault"/> of whatever in the calendar entry would break the game.</summary>
    void Check(Member entry)
    {
    }

    /// <summary>What the ids of the entry's runs end with, after the date.</summary>
    string IdEnding(CalendarEntry entry) => "";

    /// <summary>Asked beside the levels, until the run is listed for the player.</summary>
    bool IsOffered(string playerId, CalendarEntry entry) => true;

    /// <summary>Whether the player has nothing left to do in it.</summary>
    bool IsFinished(PlayerEvent playerEvent) => false;

    /// <summary>Whether the game knows each prize that it has paid, so that a run can go on after an end that came too early.</summary>
    bool PaysEachPrizeOnce => false;

    /// <summary>Called once; what it puts into <see cref="PlayerEvent.Own"/> is saved. An event that needs no activation has it when first listed.</summary>
    void OnActivated(PlayerEvent playerEvent)
    {
    }

    /// <summary>Called once.</summary>
    /// <param name="request">The game's message; null when the backend ends the event.</param>
    void OnEnded(PlayerEvent playerEvent, JsonElement? request)
    {
    }

    /// <summary>May change the data each time before they go to the game.</summary>
    void Complete(PlayerEvent playerEvent, JsonObject data)
    {
    }

    /// <summary>The data as the answer to an activation carries them.</summary>
    JsonObject ForActivation(JsonObject data) => data;

    // A struct, so that the scan doesn't take it for a feature's.
    private readonly struct PlainKind : IEventKind
    {
        public string EventType => "";
    }
}
