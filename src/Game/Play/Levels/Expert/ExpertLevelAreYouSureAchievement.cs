using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>The coins that this attempt at an expert level could still win.</summary>
public sealed class ExpertLevelAreYouSureAchievement(IExpertLevelsService levels, IGameStateManager game) : IAreYouSureAchievement
{
    public const string Asset = "AreYouSure/Assets/Objects/Achievements/ExpertAttempt";

    public string Type => "ExpertLevel";

    public string SubType => "";

    public int Amount => game.GameState == GameState.NORMALSEQUENCE ? levels.GetCurrentAttemptReward(levels.GetCurrentProgress()) : 0;

    public IAsset ContentAsset => new ResourceAsset(Asset);

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => AtStake;

    public ExpertLevelAreYouSureContentItemData AtStake => new(Amount, levels.GetCurrentAttemptNumber());

    public bool ShouldDisplay() => Amount > 0;
}
