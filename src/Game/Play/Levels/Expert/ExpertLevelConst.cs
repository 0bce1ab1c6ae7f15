using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>The numbers and names of expert levels.</summary>
public static class ExpertLevelConst
{
    public const int MaxAttempts = 3;
    public const string FeatureToggleName = "expert_levels_enabled";
    public const string BalanceDataName = "ExpertLevelsBalanceData";
    public const string LogTag = "ExpertLevels";
    public const string LogPrefix = "[ExpertLevel]";
    public const string TutorialId = "ExpertLevelTutorial";
    public const string InfoOpenStepKey = "expert_level_info_open";
    public const string InfoCloseStepKey = "expert_level_info_close";
    public const string AreYouSureFirstAttemptHeaderKey = "vi_ays_expert_first_attempt";
    public const string AreYouSureSecondAttemptHeaderKey = "vi_ays_expert_second_attempt";
    public const string AreYouSureThirdAttemptHeaderKey = "vi_ays_expert_third_attempt";
}

/// <summary>The pop-up before the level of this index shows the expert header.</summary>
public sealed class ExpertLevelPreLevelScreenOpenedSignal : Signal<int>;

/// <summary>The player has quit an attempt, or given it up.</summary>
public sealed class ExpertLevelAttemptExitedSignal : Signal;

/// <summary>The level of this index is a regular one from now on.</summary>
public sealed class ExpertLevelFallbackTriggeredSignal : Signal<int>;

/// <summary>The info button was pressed before the level of this index.</summary>
public sealed class ExpertLevelInfoButtonClickedSignal : Signal<int>;

public sealed class ExpertLevelInfoPopupImpressionSignal : Signal;

public sealed class ExpertLevelInfoPopupClosedSignal : Signal;

/// <summary>The first-time lesson is over for good.</summary>
public sealed class ExpertLevelFTUESavedSignal : Signal;
