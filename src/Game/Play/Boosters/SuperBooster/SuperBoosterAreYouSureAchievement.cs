using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>Whoever leaves a level loses the charged booster.</summary>
public sealed class SuperBoosterAreYouSureAchievement(SuperboosterService superBooster, IOfflineService offline) : IAreYouSureAchievement
{
    public const string Asset = "AreYouSure/Assets/Objects/Achievements/VI_Super_Booster_AYS_Attempt";

    public string Type => "superBooster";

    public string SubType => SuperBoosterConsts.SuperChameleon;

    public int Amount => 0;

    public IAsset ContentAsset => new ResourceAsset(Asset);

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new SuperBoosterAreYouSureContentItemData();

    public bool ShouldDisplay() => !offline.IsOffline && superBooster.Handler?.IsActiveState() == true;

    [Template(Asset)]
    private static SceneObject Build() => new RewardTile("icons/super-booster") { IsSpecial = true, Content = [new SuperBoosterAreYouSureContentItemView()] };
}

public sealed record SuperBoosterAreYouSureContentItemData : IAreYouSureContentItemData;

/// <summary>The picture says it all.</summary>
public sealed class SuperBoosterAreYouSureContentItemView : Component, IAreYouSureContentItemView
{
    public void Init(IAreYouSureContentItemData itemData) { }
}
