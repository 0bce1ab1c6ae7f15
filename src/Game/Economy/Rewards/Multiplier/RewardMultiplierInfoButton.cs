using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Game.Economy.Rewards.Multiplier;

/// <summary>A button that explains the double reward in a bubble.</summary>
public sealed class RewardMultiplierInfoButton : Button
{
    private const string InfoKey = "X2_REWARD_PRE_LEVEL_EXPLANATION";

    /// <param name="sign">What the bubble points at.</param>
    public RewardMultiplierInfoButton(Element sign) : base("Double reward") => Clicked += () =>
        CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand.CreateDynamicBubbleDisplayer(Text.Of(InfoKey).ToString(), sign, heightLimit: 3, widthLimit: 3).Execute();
}
