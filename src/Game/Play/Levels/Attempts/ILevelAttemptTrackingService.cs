using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.Attempts;

/// <summary>Tells the backend when an attempt begins and how it ends. Nothing is told while the game is offline.</summary>
public interface ILevelAttemptTrackingService
{
    int CurrentDailyPuzzleDay { get; set; }

    /// <summary>An attempt that is still open is reported as failed first.</summary>
    void AttemptStarted(IProgressionLevelStrategy progressionLevelStrategy);

    /// <summary>Call it before the progress moves on.</summary>
    void AttemptSucceedLevel(JObject metadata, int score);

    void AttemptDailyPuzzleSucceedLevel(JObject metadata, int dayCompleted);

    void AttemptFailedOrCancelLevel(JObject? metadata);

    /// <summary>Closes the attempt that the end of the program cut off.</summary>
    void RepairAttempt(RepairAttemptData repairAttemptData);
}

/// <summary>The attempt that is open.</summary>
public sealed record AttemptProgressData(string AttemptId, IProgressionLevelStrategy ProgressionLevelStrategy);

/// <summary>Where the player stood when the program ended.</summary>
public sealed record RepairAttemptData(int LevelIndex, string ProgressionType);

/// <summary>The backend has answered a report of an attempt.</summary>
public sealed class OnReceivedAttemptTrackResponseSignal : Signal<JToken?>;
