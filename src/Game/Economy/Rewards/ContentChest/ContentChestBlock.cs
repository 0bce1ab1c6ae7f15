using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.ContentChest;

/// <summary>A theme that is opened step by step.</summary>
public sealed class ContentChestBlock
{
    public string collectionDisplayName = "theme block";
    public int collectionBackGroundColor;
    public List<ContentChestBlockStep> contentChestBlockSteps = [];
}

public sealed class ContentChestBlockStep
{
    /// <summary>How many won levels open it.</summary>
    public int levelCount;

    public int themeId;
    public int lotusAmount;
    public List<int> tileList = [];

    public List<GiftData> GetGiftDataList() => [new(1, themeId, GiftType.Theme), .. tileList.Select(tile => new GiftData(1, tile, GiftType.TileType))];
}
