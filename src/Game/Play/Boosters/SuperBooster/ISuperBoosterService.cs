using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>The streak of wins that brings the super booster.</summary>
/// <param name="Streak">At most <paramref name="MaxStreak"/>, the wins that it takes.</param>
public readonly record struct SuperBoosterAccumulationData(int Streak, int UnlimitedStreak, int MaxStreak);

/// <summary>Counts the wins towards the super booster.</summary>
public interface ISuperBoosterService
{
    /// <summary>None until the configuration has brought it.</summary>
    SpeederSuperBoosterConfigData? SuperBoosterConfigData { get; }

    /// <summary>It is charged, and the player is in a normal level.</summary>
    bool IsReadyToUse { get; }

    /// <summary>Asked once by the start, when the player's data has been loaded.</summary>
    void OnAppLoad();

    void OnReinitialize();

    bool IsFeatureActive();

    bool IsFeatureActiveAndUnlocked();

    /// <summary>The first level with this charge has not been played.</summary>
    bool ShouldShowEntryAnimation();

    void MarkEntryAnimationAsPlayed();

    ISuperBoosterHandler? GetHandlerByName(string name);

    SuperBoosterAccumulationData GetAccumulationData();
}

/// <summary>Shows on the pop-up before a level how far the super booster is charged.</summary>
public interface ISuperBoosterBannerView
{
    void Initialize(LevelDifficulty levelDifficulty, bool isInMasters);
}

/// <summary>How one super booster stands.</summary>
public interface ISuperBoosterHandler
{
    /// <summary>The player has won enough levels for it, and has not been told yet.</summary>
    bool CanActivateSuperBooster();

    /// <summary>The player stands right at the level with which it opens.</summary>
    bool IsSuperBoosterUnlockedLevelReached();

    /// <summary>The wins that fill it.</summary>
    int GetLevelToActivate();

    /// <summary>Whether its tutorial of this id was shown.</summary>
    bool GetTutorialState(string tutorialId);

    void SetTutorialState(string tutorialId, bool state);
}
