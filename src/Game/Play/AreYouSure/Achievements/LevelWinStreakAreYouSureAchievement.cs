using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.AreYouSure.Achievements;

/// <summary>The step of the level win streak on which the attempt began.</summary>
public sealed class LevelWinStreakAreYouSureAchievement(ILevelWinStreakService streak) : IAreYouSureAchievement
{
    public const string AssetPrefix = "AreYouSure/Assets/Objects/Achievements/LWS_";

    public string Type => "levelWinStreak";

    public string SubType => "";

    public int Amount => streak.InitialProgress;

    public IAsset ContentAsset => new ResourceAsset(AssetPrefix + streak.MaxSteps);

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new LevelWinStreakAreYouSureContentItemData(Amount);

    public bool ShouldDisplay() => streak.HasRewardsToLoose();
}

public sealed record LevelWinStreakAreYouSureContentItemData(int InitialProgress) : IAreYouSureContentItemData;

/// <summary>The streak's flame with its step.</summary>
public sealed class LevelWinStreakAreYouSureContentItemView(RewardTile tile, int steps) : Component, IAreYouSureContentItemView
{
    public void Init(IAreYouSureContentItemData itemData)
    {
        if (itemData is LevelWinStreakAreYouSureContentItemData streak)
            tile.Amount.Text = $"{streak.InitialProgress}/{steps}";
    }

    [Template(LevelWinStreakAreYouSureAchievement.AssetPrefix + "3")]
    private static SceneObject ThreeSteps() => Build(3);

    [Template(LevelWinStreakAreYouSureAchievement.AssetPrefix + "5")]
    private static SceneObject FiveSteps() => Build(5);

    private static RewardTile Build(int steps)
    {
        var tile = new RewardTile("icons/flame", $"1/{steps}");
        tile.Add(new LevelWinStreakAreYouSureContentItemView(tile, steps));
        return tile;
    }
}
