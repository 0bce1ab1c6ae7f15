using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>From which level the level win streak runs, and what each of its steps brings.</summary>
public interface ILevelWinStreakConfigData
{
    bool IsActive { get; }

    int UnlockLevel { get; }

    /// <summary>The first step first.</summary>
    IReadOnlyList<LevelWinStreakStep> StepsConfig { get; }

    int MaxStreak { get; }

    string TutorialId { get; }

    /// <summary>Reads the configuration; until then the streak is off.</summary>
    void Initialize();

    /// <summary>The step that is left at the start of the game: none for who has tried the present level without winning it.</summary>
    int CheckLevelWinStreakCurrentStep(int remoteStep, int playerProgress);
}

public sealed class LevelWinStreakConfigData(
    IConfigDefaultsService toggles, ILevelAttemptNumberService attempts, IReadOnlyConfigurationResolver configuration, ILogger logger) : ILevelWinStreakConfigData
{
    private const int DefaultUnlockLevel = 55;

    private static readonly LevelWinStreakStep[] ThreeSteps = Ladder(PreBoosterKind.Bomb, PreBoosterKind.Joker, PreBoosterKind.ExtraSkateboard);

    private static readonly LevelWinStreakStep[] FiveSteps =
        Ladder(PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.ExtraSkateboard);

    public bool IsActive { get; private set; }

    public int UnlockLevel { get; private set; } = DefaultUnlockLevel;

    public IReadOnlyList<LevelWinStreakStep> StepsConfig => MaxStreak == FiveSteps.Length ? FiveSteps : ThreeSteps;

    public int MaxStreak => toggles.GetToggle("vi_streak_five", false) ? FiveSteps.Length : ThreeSteps.Length;

    public string TutorialId => "level_streak_ftue";

    public void Initialize()
    {
        IsActive = toggles.GetToggle("level_streak_280", false);
        // A streak that is off needs no settings, and their absence is no error.
        UnlockLevel = IsActive ? ReadUnlockLevel() : DefaultUnlockLevel;
    }

    public int CheckLevelWinStreakCurrentStep(int remoteStep, int playerProgress) => attempts.GetLevelAttemptNumber() < 1 || playerProgress < 1 ? remoteStep : 0;

    /// <summary>Each step adds one helper to those before it; helpers of one kind stand together.</summary>
    private static LevelWinStreakStep[] Ladder(params PreBoosterKind[] added) =>
        [.. added.Select((_, index) => new LevelWinStreakStep([.. added[..(index + 1)].OrderBy(kind => Array.IndexOf(added, kind))]))];

    private int ReadUnlockLevel()
    {
        var helpers = configuration.AdminConfiguration?.GumbrookGameSettings?.BubbleStreak;
        if (helpers?.FirstOrDefault(helper => helper.Key != PreBoosterKind.None).Value is { } first)
            return first.UnlockLevel;
        logger.Error(
            helpers == null ? "BubbleStreak configuration is null, setting default unlock level." : "BubbleStreak configuration is null, setting default unlock level",
            ErrorTags.LevelWinStreak);
        return DefaultUnlockLevel;
    }
}
