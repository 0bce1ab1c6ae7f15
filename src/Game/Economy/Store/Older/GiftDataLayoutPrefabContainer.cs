using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Store.Older;

/// <summary>Makes the layout in which the goods of each type of product stand.</summary>
public sealed class GiftDataLayoutPrefabContainer : PrefabContainer
{
    public Func<Element> GetGiftDataLayoutPrefabByInAppType(InAppType type) => type switch
    {
        InAppType.CoinPack or InAppType.NoAds or InAppType.PiggyBank or InAppType.OneResource => () => new Row(48, "Gifts"),
        _ when Enum.IsDefined(type) => () => new Row(12, "Gifts"),
        _ => throw new KeyNotFoundException($"There is no layout for products of the type {type}"),
    };
}
