namespace Oravine.Game.Base.Common;

public enum FtueEventType
{
    None = 0,
    DefaultEvent = 1,
    TimerStarterEvent = 2,
    TimerFinisherEvent = 3,
}

/// <summary>A step of the player's first hours, for analytics.</summary>
public sealed record FtueEventData(string EventParameterName, FtueEventType EventType);
