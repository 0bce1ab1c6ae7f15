using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Game.Economy.Rewards.Multiplier;

/// <summary>A button that explains the double reward in a bubble.</summary>
public class RewardMultiplierInfoButton : Button
{
    private const string InfoKey = "X2_REWARD_PRE_LEVEL_EXPLANATION";

    public RewardMultiplierInfoButton(string name = "Double reward") : base(name) => Clicked += Explain;

    /// <summary>What the bubble points at.</summary>
    protected virtual Element BubbleOwner => this;

    private void Explain() => CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand
        .CreateDynamicBubbleDisplayer(Text.Of(InfoKey).ToString(), BubbleOwner, heightLimit: 3, widthLimit: 3).Execute();
}
