namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>The fixed ids of tutorials. They are keys of stored flags, so none may change.</summary>
public static class TutorialIdMap
{
    public const string LevelWinStreak = "level_streak_ftue";
    public const string SuperBoosterInfo = "SuperBoosterInfo";
    public const string SuperBoosterActivation = "SuperBoosterActivation";
    public const string VanityIslandFtueStep1 = "VanityIslandFtueStep1";
    public const string VanityIslandFtueStep2 = "VanityIslandFtueStep2";
    public const string StreakQuestFtueStep1 = "StreakQuestFtueStep1";
    public const string StreakQuestFtueStep2 = "StreakQuestFtueStep2";
    public const string StreakQuestFtueStep3 = "StreakQuestFtueStep3";
    public const string StreakQuestFtueStep4 = "StreakQuestFtueStep4";
    public const string StreakQuestFtueStep5 = "StreakQuestFtueStep5";
    public const string InvitePartnerFtueStep1 = "InvitePartnerFtueStep1";
    public const string InvitePartnerFtueStep2 = "InvitePartnerFtueStep2";
    public const string InvitePartnerFtueStep3 = "InvitePartnerFtueStep3";
    public const string InvitePartnerFtueStep4 = "InvitePartnerFtueStep4";
    public const string InvitePartnerFtueStep5 = "InvitePartnerFtueStep5";
    public const string DailyPuzzleFtueStep1 = "DailyPuzzleFtueStep1";
    public const string DailyPuzzleFtueStep2 = "DailyPuzzleFtueStep2";
    public const string InviteFriends = "InviteFriendsFtue";
    public const string GoalLevelFtue = "GoalLevelFtue";
    public const string TimeBaseLevelFtue = "TimeBaseLevelFtue";
    public const string NewGoldenTilePositionFtue = "NewGoldenTilePositionFtue";
    public const string QiroPassFtue = "QiroPassFtue";
    public const string QiroPassFtueImpression1 = "QiroPassFtueImpression1";
    public const string QiroPassFtueImpression2 = "QiroPassFtueImpression2";
    public const string QiroPassFtueImpression3 = "QiroPassFtueImpression3";
    public const string QiroPassFtueStep1 = "QiroPassFtueStep1";
    public const string QiroPassFtueStep2 = "QiroPassFtueStep2";
    public const string QiroPassFtueStep3 = "QiroPassFtueStep3";
}
