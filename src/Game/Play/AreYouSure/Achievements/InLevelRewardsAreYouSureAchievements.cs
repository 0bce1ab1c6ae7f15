using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Play.AreYouSure.Achievements;

/// <summary>Counts the rewards that the player has picked up on the board. The puzzle's boards hold none, so nobody binds it.</summary>
public interface IInLevelRewardsAreYouSureDataProvider
{
    /// <param name="type">That of the achievement.</param>
    int GetAmount(string type);
}

/// <summary>One kind of reward that was picked up on the board, and goes with a lost attempt.</summary>
public abstract class InLevelRewardsAreYouSureAchievement(string type, string asset, IInLevelRewardsAreYouSureDataProvider rewards) : IAreYouSureAchievement
{
    public string Type => type;

    public string SubType => "";

    public int Amount => rewards.GetAmount(type);

    public IAsset ContentAsset => new AddressableAsset(asset);

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new GoldenTilesAreYouSureContentItemData(Amount, IsStreakQuest: false);

    public virtual bool ShouldDisplay() => Amount > 0;
}

public sealed class CoinsAreYouSureAchievement(IInLevelRewardsAreYouSureDataProvider rewards, IOfflineService offline)
    : InLevelRewardsAreYouSureAchievement("InLevelRewardsCoins", Asset, rewards)
{
    private const string Asset = "AYS_Coins";

    public override bool ShouldDisplay() => !offline.IsOffline && base.ShouldDisplay();

    [Template(Asset)]
    private static SceneObject Build() => GoldenTilesAreYouSureContentItemView.Build("icons/coins-small");
}

public sealed class PacksAreYouSureAchievement(IInLevelRewardsAreYouSureDataProvider rewards)
    : InLevelRewardsAreYouSureAchievement("InLevelRewardsCardPacks", Asset, rewards)
{
    private const string Asset = "AYS_CardPacks";

    [Template(Asset)]
    private static SceneObject Build() => GoldenTilesAreYouSureContentItemView.Build("icons/card-pack");
}
