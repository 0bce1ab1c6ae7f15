using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Viewers;

/// <summary>Makes the viewer of each kind of gift, with its picture in it.</summary>
public sealed class GiftDataViewerPrefabContainer : PrefabContainer
{
    private static readonly Dictionary<GiftDataKey, Func<GiftDataViewer>> PrefabByKey =
        GiftLook.Keys.ToDictionary(key => key, Func<GiftDataViewer> (key) => () => Build(key));

    /// <summary>All gift boxes share one; a key without a viewer is an error.</summary>
    public Func<GiftDataViewer> GetGiftDataViewerPrefabByGiftDataKey(GiftDataKey giftDataKey) =>
        PrefabByKey[giftDataKey.giftType == GiftType.GiftBox ? giftDataKey with { type = 0 } : giftDataKey];

    private static GiftDataViewer Build(GiftDataKey key)
    {
        var viewer = key.giftType switch
        {
            GiftType.Coin => new GiftDataViewerCoinSimple(),
            GiftType.Booster when key.type == (int)BoosterType.Merger => new GiftDataViewerSuperUndo(),
            GiftType.Booster when key.type == (int)BoosterType.Claw => new GiftDataViewerShuffle(),
            GiftType.Booster when key.type == (int)BoosterType.Propeller => new GiftDataViewerUndo(),
            GiftType.DynamicCurrency => new GiftDataViewerLotus(),
            GiftType.Life => new GiftDataViewerLife(),
            GiftType.LimitlessLife => new GiftDataViewerLimitlessLife(),
            GiftType.GiftBox => new GiftDataViewerChest(),
            GiftType.PreBooster or GiftType.NewPrebooster => new GiftDataViewerPreBooster(),
            GiftType.PreBoosterTime => new GiftDataViewerLimitlessPreBooster(),
            GiftType.LimitedBooster or GiftType.NewLimitedPrebooster => new GiftDataViewerLimitedBooster(),
            GiftType.MultiplierBy2 => new GiftDataViewerRewardMultiplier(),
            _ => new GiftDataViewer(),
        };
        viewer.Image.Art = GiftLook.IconOf(new(1, key.type, key.giftType));
        return viewer;
    }
}
