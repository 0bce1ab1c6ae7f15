namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Which reward the calendric bar shows, and when the parts of that show come in.</summary>
public sealed class WinStreakRewardAnimationParams
{
    public const string FirstChestMoveAnimKey = "Move_First";
    public const string SecondChestMoveAnimKey = "Move_Second";
    public const string FirstChestIdleAnimKey = "Idle_First";
    public const string SecondChestIdleAnimKey = "Idle_Second";

    public float CoinAmountBubbleAnimationDelay { get; init; } = 0.1f;

    public float LetterDelay { get; init; } = 0.4f;

    public float ClaimButtonDelay { get; init; } = 1.5f;

    /// <summary>The rewarded step's place in the row: 1 or 2.</summary>
    public int Step { get; set; } = 1;

    public WinStreakQuestReward Reward { get; set; } = new();

    public string GetMoveAnimKey() => Step == 1 ? FirstChestMoveAnimKey : SecondChestMoveAnimKey;

    public string GetIdleAnimKey() => Step == 1 ? FirstChestIdleAnimKey : SecondChestIdleAnimKey;

    /// <summary>The chest's animation counts its colours from 1.</summary>
    public int GetChestType() => Reward.chestType + 1;
}

/// <summary>How a gift rises from its step and fades; all in seconds.</summary>
public sealed record WinStreakRewardHoverAnimationConfig(
    float AnimationStartDelay = 0.1f,
    float HoverDuration = 0.5f,
    float TickFadeOutDelayDuration = 0.3f,
    float TickFadeOutDuration = 0.25f,
    float RewardFadeOutDelayDuration = 0.2f,
    float RewardFadeOutDuration = 0.25f);
