using System.Globalization;
using System.Text.Json.Nodes;

namespace Oravine.Backend.LiveOps;

/// <summary>An event or a promotion that comes again and again.</summary>
internal sealed record CalendarEntry(string Name, string Type, IEventKind Kind, Schedule Schedule, JsonObject Data)
{
    public bool IsPromotion { get; init; }

    public bool NeedsActivation { get; init; }

    /// <summary>A player is offered it when standing before this level, counted from 1 as players do, or a later one.</summary>
    public int FromLevel { get; init; }

    /// <summary>The last level before which a player is offered it.</summary>
    public int UntilLevel { get; init; }

    /// <summary>A run waits until the player has ended all others of its lane.</summary>
    public string? Lane { get; init; }

    /// <summary>How long after its end the backend ends a run that the game hasn't; null waits for the game.</summary>
    public TimeSpan? Kept { get; init; }

    public PushedShow? Show { get; init; }

    /// <summary>The type of the event that it is about: it is there only while the player has one, and something left to do in it.</summary>
    public string? About { get; init; }

    public string IdOf(Run run) => string.Create(CultureInfo.InvariantCulture, $"{Name}-{run.Start:yyyyMMdd}{Kind.IdEnding(this)}");
}
