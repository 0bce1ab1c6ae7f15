/*
 * Adds three reward documents to the game config, each marked as remote and null until it is set,
 * so readers must handle null.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.ContentChest;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public CoinChestConfigDataModel? CoinChestConfigDataModel { get; set; }

    [RemoteDocument]
    public ContentChestConfigDataModel? ContentChestConfigDataModel { get; set; }

    [RemoteDocument]
    public RewardedBoostersConfigDataModel? RewardedBoostersConfigDataModel { get; set; }
}
