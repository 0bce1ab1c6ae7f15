using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.ContentChest;

public sealed class ContentChestConfigDataModel : DataModel
{
    public OffSeasonConfig offSeasonConfig = new();
    public List<ContentChestBlock> contentChestBlocks = [];
}

/// <summary>The chest that comes again and again.</summary>
public sealed class OffSeasonConfig
{
    /// <summary>How many won levels fill it.</summary>
    public int chestPeriod = 10;

    public GiftData? giftData;
}

public sealed class ContentChestConfigData : ConfigurationData<ContentChestConfigDataModel, ContentChestConfigData>
{
    public static OffSeasonConfig GetOffSeasonConfig() => Model.offSeasonConfig;
}
