using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.ContentChest;

public sealed class ContentChestDataModel : DataModel
{
    /// <summary>The levels won since the last chest.</summary>
    public int offSeasonLevelProgress;
}

/// <summary>How far the player has come towards the chest that won levels fill.</summary>
public sealed class ContentChestData : CloudSavedData<ContentChestDataModel, ContentChestData>
{
    private static int Period => Math.Max(1, ContentChestConfigData.GetOffSeasonConfig().chestPeriod);

    /// <summary>Counts a won level. The one that fills the chest begins the next.</summary>
    public static void IncreaseOneLevelCount()
    {
        var progress = Model.offSeasonLevelProgress + 1;
        Set(ref Model.offSeasonLevelProgress, progress >= Period ? 0 : progress);
    }

    /// <summary>The levels counted and those needed, right after a win: who has just filled the chest sees it full.</summary>
    public static (int Count, int Period) GetCompleteRatio() =>
        (Model.offSeasonLevelProgress == 0 ? Period : Model.offSeasonLevelProgress, Period);

    /// <summary>What was in the chest that is full.</summary>
    public static GiftData? GetGift() => ContentChestConfigData.GetOffSeasonConfig().giftData;
}
