namespace Oravine.Game.Base.Common;

/// <summary>What analytics want to know of a live event.</summary>
public record OnlineSpecialEvent(
    string eventName, string eventId, string action, int totalMissionsCount, DateTime startTime, DateTime endTime, string themeName, string segment)
{
    public string State { get; set; } = "unlocked";

    public int? UnlockLevel { get; set; }
}
