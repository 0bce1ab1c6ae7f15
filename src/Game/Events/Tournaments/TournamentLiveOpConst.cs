using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments;

/// <summary>The words of tournaments, races and streak quests.</summary>
public sealed class TournamentLiveOpConst : LiveOpConst
{
    // Types and sub types. The first is also the tag in the log.
    public const string Tournament = "tournament";
    public const string Race = "race";
    public const string StreakQuest = "streak_quest";
    public const string EGT = "egt";
    public const string RushRace = "rush_race";

    // What has led to a pop-up or to joining.
    public const string RaceBadgeClick = "raceBadgeClick";
    public const string PreLevelJoinClicked = "preLevelJoinedClicked";
    public const string PreLevelJoin = "pre_level_join";
    public const string EventActivated = "eventActivated";
    public const string CredentialEntered = "credentialEntered";
    public const string Claim = "claim";
    public const string FirstAppearance = "FirstAppearance";
    public const string NewRound = "NewRound";
    public const string Enroll = "Enroll";
    public const string AppLoad = "AppLoad";
    public const string LobbyReturn = "LobbyReturn";

    // Assets of a theme, which are sources too.
    public const string IntroPopup = "intro_popup";
    public const string EndPopup = "end_popup";
    public const string PreLevel = "preLevel";

    public const string ActivationRewards = "ACTIVATION_REWARDS";
    public const string On = "on";
    public const string Off = "off";
    public const string True = "true";
    public const string False = "false";
    public const string TournamentCommon = "TournamentCommon";
    public const string MultiplierView = "multiplier";
    public const int NoneRank = 0;

    /// <summary>A share of a prize is a multiple of this.</summary>
    public const int RoundToNearestValue = 10;

    public const string StreakQuestFtueToggleKey = "should_display_streak_quest_ftue";
    public const string AutoEndFlowToggleKey = "tournament_new_end_flow";
    public const string LoseNextRoundPopupToggleKey = "race_lose_next_round_popup";

    public const string StreakQuestFtueFirstPart = "StreakQuestFtueFirstPart";
    public const string StreakQuestFtueSecondPart = "StreakQuestFtueSecondPart";
    public const int StreakQuestFtueStepsAmount = 3;
    public const int StreakQuestFtueStep1 = 1;
    public const int StreakQuestFtueStep2 = 2;
    public const int StreakQuestFtueStep3 = 3;

    public static readonly IReadOnlyList<string> TournamentTypes = [Tournament, Race, StreakQuest];
}
