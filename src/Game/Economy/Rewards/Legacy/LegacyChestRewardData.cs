/*
 * Holds a chest reward, its plain items and its look, and can compare and copy itself through
 * IGenericRewardData.
 */
namespace Oravine.Game.Economy.Rewards.Legacy;

/// <summary>A chest of plain items with one of the built-in looks.</summary>
public sealed class LegacyChestRewardData(List<GenericRewardData> items, ChestType chestType) : IGenericRewardData
{
    public LegacyChestRewardData() : this([], ChestType.None)
    {
    }

    public string Type => RewardTypes.LegacyChest;

    public string Name => "";

    public int Amount { get; set; }

    public ChestType ChestType { get; set; } = chestType;

    public List<GenericRewardData> Items { get; set; } = items;

    /// <summary>
    /// The match is one-sided: [A, B] accepts [A, B, C], but not the reverse. Zip stops at the
    /// shorter list, hence the count check. An empty chest accepts any chest of its look.
    /// </summary>
    public bool Compare(IGenericRewardData? other) =>
        other is LegacyChestRewardData chest && chest.ChestType == ChestType && chest.Items.Count >= Items.Count
        && Items.Zip(chest.Items).All(pair => pair.First.Compare(pair.Second));

    public IGenericRewardData DeepCopy() => new LegacyChestRewardData([.. Items.Select(item => (GenericRewardData)item.DeepCopy())], ChestType);
}
