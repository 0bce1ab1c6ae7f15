namespace Oravine.Game.Events.League;

/// <summary>Whether a league runs.</summary>
public enum EventStatus
{
    Unspecified = 0,
    Closed = 1,
    Open = 2,
}
