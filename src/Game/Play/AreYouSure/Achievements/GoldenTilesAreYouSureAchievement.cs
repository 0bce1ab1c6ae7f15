using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.GameLoop.GoldenTile;

namespace Oravine.Game.Play.AreYouSure.Achievements;

/// <summary>The golden tiles that were collected in this attempt, or the multiplier of the streak quest.</summary>
public sealed class GoldenTilesAreYouSureAchievement(IGoldenTileService quest, IStreakQuest streak, GoldenTileQuestController tiles, IOfflineService offline)
    : IAreYouSureAchievement
{
    public const string Asset = "AreYouSure/Assets/Objects/Achievements/GoldenTiles";

    public string Type => "gae_regular";

    public string SubType => "";

    public int Amount => streak.IsStreakQuestActive() ? streak.GetStreakQuestMultiplier() : tiles.CollectedGoldenTileCount;

    public IAsset ContentAsset => new ResourceAsset(Asset);

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new GoldenTilesAreYouSureContentItemData(Amount, streak.IsStreakQuestActive());

    public bool ShouldDisplay() => !offline.IsOffline && (streak.IsStreakQuestActive() ? Amount > 1 : Amount > 0 && quest.IsActive());
}

public sealed record GoldenTilesAreYouSureContentItemData(int Amount, bool IsStreakQuest) : IAreYouSureContentItemData;

/// <summary>So many tiles, or the multiplier of the streak quest.</summary>
public sealed class GoldenTilesAreYouSureContentItemView(RewardTile tile) : Component, IAreYouSureContentItemView
{
    public void Init(IAreYouSureContentItemData itemData)
    {
        if (itemData is GoldenTilesAreYouSureContentItemData tiles)
            (tile.Amount.Text, tile.IsSpecial) = (tiles.IsStreakQuest ? $"x{tiles.Amount}" : $"X{tiles.Amount}", tiles.IsStreakQuest);
    }

    internal static SceneObject Build(string icon)
    {
        var tile = new RewardTile(icon, "X1");
        tile.Add(new GoldenTilesAreYouSureContentItemView(tile));
        return tile;
    }

    [Template(GoldenTilesAreYouSureAchievement.Asset)]
    private static SceneObject Build() => Build("icons/golden-tile");
}
