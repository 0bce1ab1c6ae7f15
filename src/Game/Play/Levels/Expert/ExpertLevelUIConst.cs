namespace Oravine.Game.Play.Levels.Expert;

/// <summary>The texts of expert levels.</summary>
public static class ExpertLevelUIConst
{
    public static Text BannerTitle => Text.Of("vi_expert_level_banner_title", "Expert Level");

    /// <summary>By the number of attempts that are spent.</summary>
    public static Text[] AttemptSubtitles =>
    [
        Text.Of("vi_expert_level_banner_first_attempt_subtitle", "You have 3 Attempts!"),
        Text.Of("vi_expert_level_banner_second_attempt_subtitle", "2 Attempts left"),
        Text.Of("vi_expert_level_banner_third_attempt_subtitle", "Last try!"),
    ];

    public static Text InfoTitle => Text.Of("vi_expert_level_info_title", "Expert Level");

    public static Text InfoSubtitle => Text.Of("vi_expert_level_info_subtitle", "Extra challenge to get amazing rewards!");

    public static Text InfoBodyFirstSection => Text.Of("vi_expert_level_info_body_first_section", "You have<#FFD539> 3 attempts</color> to beat the level");

    public static Text InfoBodySecondSection => Text.Of("vi_expert_level_info_body_second_section", "Reward will<#FFD539> change</color> every new attempt*");

    public static Text InfoBodyThirdSection => Text.Of("vi_expert_level_info_body_third_section", "If you fail, you will play a<#FFD539> regular level!</color>");

    public static Text InfoRewardsTable => Text.Of("vi_expert_level_info_rewards_table", "*Rewards per attempt");

    public static Text Difficulty => Text.Of("vi_level_difficulty_expert", "Experts");
}
