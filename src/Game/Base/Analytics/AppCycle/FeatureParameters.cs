using Oravine.Game.Base.Analytics.Front;

namespace Oravine.Game.Base.Analytics;

/// <summary>Adds what the rewarded videos know of a place at which one is offered.</summary>
public interface IRewardedAdsAnalyticsPayload
{
    void GetAnalyticsPayload(IAnalyticsEvent analyticsEvent, string? placement);
}

/// <summary>What the running card album says of its packs. Both give null without an album, or for a pack that it doesn't know.</summary>
public interface ICardPackAnalytics
{
    /// <summary>Such as "pack_new" or "pack_3_stars".</summary>
    string? GetPackType(string packId);

    IReadOnlyDictionary<string, object?>? GetPackEarnedParams(string packId, int amount);
}

/// <summary>What events tell of the daily puzzle.</summary>
public interface IDailyPuzzleAnalytics
{
    /// <summary>What is told as the game's state while a daily puzzle is played.</summary>
    string AnalyticsGameState { get; }

    bool IsFindingQuilloAlgo { get; }

    /// <summary>The day that is or was played last; today before the first.</summary>
    DateTime PlayedDay { get; }

    DailyMissionProgress? Missions { get; }

    string GetAnalyticsValueForSelectedLevelsAlgo();

    /// <summary>The seconds that the running attempt has in all, and those that are left.</summary>
    void SetTimeValues(float duration, float timeLeft);

    IReadOnlyDictionary<string, object?> AddTimeRelatedParameters(LevelStatus status);
}

/// <summary>How far the player has come in the missions of the daily puzzle.</summary>
public sealed record DailyMissionProgress(int MissionCount, int MissionIndex, int MissionTarget, int PointsInMission, int AccumulatedPoints);
