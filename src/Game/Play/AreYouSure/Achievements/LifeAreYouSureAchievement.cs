using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Play.AreYouSure.Achievements;

/// <summary>The life that a lost level costs. Where nothing else goes with it, it has a picture of its own.</summary>
public sealed class LifeAreYouSureAchievement(IAreYouSureDataProvider player) : IAreYouSureAchievement
{
    public const string LifeType = "life";

    private const string Asset = "AreYouSure/Assets/Objects/Achievements/Life";

    public string Type => LifeType;

    public string SubType => "";

    public int Amount => 1;

    public IAsset ContentAsset => new ResourceAsset(Asset);

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new LifeAreYouSureContentItemData();

    public bool ShouldDisplay() => !player.HasLimitlessLife;

    [Template(Asset)]
    private static SceneObject Build() => new RewardTile("icons/heart", "1") { Content = [new LifeAreYouSureContentItemView()] };
}

public sealed record LifeAreYouSureContentItemData : IAreYouSureContentItemData;

/// <summary>It is always one.</summary>
public sealed class LifeAreYouSureContentItemView : Component, IAreYouSureContentItemView
{
    public void Init(IAreYouSureContentItemData itemData) { }
}
