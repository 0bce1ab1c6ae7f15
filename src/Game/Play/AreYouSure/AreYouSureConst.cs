namespace Oravine.Game.Play.AreYouSure;

/// <summary>Names and texts that the parts of the pop-up share.</summary>
public static class AreYouSureConst
{
    public const string Toggle = "are_you_sure_new_logic";
    public const string PopupPath = "AreYouSure/Prefabs/AreYouSurePopup";
    public const string AreYouSureFeature = "AreYouSureV2";
    public const string RewardedPlayOnSource = "Rewarded";
    public const int MaxAchievementsToShow = 4;

    public const string AnalyticsTryAgainScreen = "try_again";
    public const string AnalyticsLoseALifeScreen = "lost_a_life";
    public const string AnalyticsLoseATicketScreen = "lost_a_ticket";
    public const string AnalyticsAreYouSureScreen = "are_you_sure";
    public const string AnalyticsAchievementsLostScreen = "achievements_lost";

    public static readonly Wording Header = new("ays_header", "Are You Sure?");
    public static readonly Wording PlayOnButton = new("ays_play_on_button", "Play On <sprite=0> {0}");
}

/// <summary>A text's key, and what stands for it where no language has it.</summary>
public sealed record Wording(string Key, string Default);
