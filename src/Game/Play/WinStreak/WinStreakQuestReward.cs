using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.WinStreak;

/// <summary>What a number of wins one after another earns.</summary>
public sealed class WinStreakQuestReward : IEquatable<WinStreakQuestReward>
{
    public bool isChest;

    /// <summary>The colour of a chest: 0 red, 1 purple, 2 blue.</summary>
    public int chestType;

    public List<GiftData> giftData = [];

    public bool Equals(WinStreakQuestReward? other) =>
        other != null && (isChest, chestType) == (other.isChest, other.chestType) && WinStreakUtil.AreSameGifts(giftData, other.giftData);

    public override bool Equals(object? obj) => Equals(obj as WinStreakQuestReward);

    public override int GetHashCode() => HashCode.Combine(isChest, chestType);
}
