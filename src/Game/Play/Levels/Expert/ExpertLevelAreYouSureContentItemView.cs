using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>What leaving an expert level forfeits.</summary>
public sealed record ExpertLevelAreYouSureContentItemData(int CoinReward, int CurrentAttempt) : IExpertLevelContentItemData
{
    /// <summary>Empty outside the three attempts.</summary>
    public string GetAttemptHeaderKey() => CurrentAttempt switch
    {
        1 => ExpertLevelConst.AreYouSureFirstAttemptHeaderKey,
        2 => ExpertLevelConst.AreYouSureSecondAttemptHeaderKey,
        3 => ExpertLevelConst.AreYouSureThirdAttemptHeaderKey,
        _ => "",
    };
}

/// <summary>Shows a player who wants to leave an expert level the coins that this attempt could still win.</summary>
public sealed class ExpertLevelAreYouSureContentItemView : Component, IAreYouSureContentItemView
{
    public ExpertLevelAreYouSureContentItemView() => Tile.Add(this);

    public RewardTile Tile { get; } = new("icons/coins-medium", "0") { Amount = { Name = "ExpertStake" } };

    public void Init(IAreYouSureContentItemData itemData)
    {
        if (itemData is IExpertLevelContentItemData expert)
            Tile.Amount.Text = $"{expert.CoinReward}";
    }

    [Template(ExpertLevelAreYouSureAchievement.Asset)]
    private static SceneObject Build() => new ExpertLevelAreYouSureContentItemView().Tile;
}
