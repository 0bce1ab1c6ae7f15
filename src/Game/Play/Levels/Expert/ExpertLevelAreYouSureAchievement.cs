using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>The coins that this attempt at an expert level could still win.</summary>
public sealed class ExpertLevelAreYouSureAchievement : IAreYouSureAchievement
{
    private const string Asset = "AreYouSure/Assets/Objects/Achievements/ExpertAttempt";

    public string Type => "ExpertLevel";

    public string SubType => "";

    public int Amount => ExpertLevelAreYouSureContentItemView.AtStake()?.CoinReward ?? 0;

    public IAsset ContentAsset => new ResourceAsset(Asset);

    public IAreYouSureContentItemData ContentData => ExpertLevelAreYouSureContentItemView.AtStake() ?? new(0, 0);

    public bool ShouldDisplay() => Amount > 0;

    [Template(Asset)]
    private static SceneObject Build()
    {
        var tile = new RewardTile("icons/coins-medium", "0");
        tile.Add(new CoinsView(tile));
        return tile;
    }

    private sealed class CoinsView(RewardTile tile) : Component, IAreYouSureContentItemView
    {
        public void Init(IAreYouSureContentItemData itemData)
        {
            if (itemData is IExpertLevelContentItemData expert)
                tile.Amount.Text = Localisation.Number(expert.CoinReward);
        }
    }
}
