using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Logging;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Play.WinStreak;

/// <summary>What all kinds of the win streak share.</summary>
public static class WinStreakUtil
{
    /// <summary>The streak's name in analytics.</summary>
    public const string EventName = "fortune_path";

    public const string DefaultTheme = "defaultTheme";

    internal const string LogTag = "WinStreak";
    internal const string ActivationAction = "complete_streak";
    internal const string StatName = "winStreak";

    /// <summary>The kind that is configured now. The running one is that of the start.</summary>
    public static bool IsCalendricConfigured => LiveOpsFeatureFlagConfigData.Instance.model.winStreakKind == WinStreakKind.Calendric;

    /// <summary>The steps between two rewards of the default kind.</summary>
    public static int GetCoreWinStreakFillableStepCount() => 2;

    internal static bool AreSameGifts(List<GiftData> gifts, List<GiftData> others) => gifts.Count == others.Count && GiftData.CompareGifts(gifts, others);
}

/// <summary>Writes to the engine's log, with the caller's file before each line.</summary>
public static class WinStreakLog
{
    public static void Log(string message, [CallerFilePath] string callerFilePath = "") => SignedLog.Info(nameof(WinStreakLog), message, callerFilePath);

    public static void LogError(string message, [CallerFilePath] string callerFilePath = "") => SignedLog.Error(nameof(WinStreakLog), message, callerFilePath);
}

/// <summary>A range of levels, read from a text such as "10-25".</summary>
public readonly partial struct LevelGroupConverter
{
    private readonly int _min;
    private readonly int _max;

    public LevelGroupConverter(string levelGroup)
    {
        var match = TwoNumbers().Match(levelGroup);
        if (int.TryParse(match.Groups[1].Value, out var min) && int.TryParse(match.Groups[2].Value, out var max) && max >= min)
            (_min, _max, IsValid) = (min, max, true);
    }

    public bool IsValid { get; }

    public bool IsInRange(int level) => _min <= level && level <= _max;

    [GeneratedRegex(@"(\d+)\D+(\d+)")]
    private static partial Regex TwoNumbers();
}
