namespace Oravine.Game.Base.Common;

/// <summary>What analytics want to know of a live event.</summary>
public record OnlineSpecialEvent(
    string eventName, string eventId, string action, int totalMissionsCount, DateTime startTime, DateTime endTime, string themeName, string segment)
{
    public string State { get; set; } = "unlocked";

    public int? UnlockLevel { get; set; }
}

/// <summary>What they want to know of a quest for golden tiles.</summary>
public sealed record OnlineGaeEvent : OnlineSpecialEvent
{
    public OnlineGaeEvent(
        string eventName, string eventId, string action, int totalMissionsCount, DateTime startTime, DateTime endTime, string themeName,
        int missionIndex, int currentMissionTarget, int currentMissionProgress, int? unlockLevel, string segment)
        : base(eventName, eventId, action, totalMissionsCount, startTime, endTime, themeName, segment) =>
        (this.missionIndex, this.currentMissionTarget, this.currentMissionProgress, UnlockLevel) =
            (missionIndex, currentMissionTarget, currentMissionProgress, unlockLevel);

    public int missionIndex { get; }

    public int currentMissionTarget { get; }

    public int currentMissionProgress { get; }
}
