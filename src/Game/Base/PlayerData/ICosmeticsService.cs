using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Knows which icons, frames and badges there are, which of them the player has and wears, and their assets.</summary>
public interface ICosmeticsService
{
    ICosmeticsConfig Configuration { get; }

    IReadOnlyList<string> OwnedCosmeticIds { get; }

    /// <summary>The items to choose from, with those that the player may see but does not have yet.</summary>
    IReadOnlyList<ICosmeticItemConfig> GetItems(CosmeticType type);

    string? GetSelectedId(CosmeticType type);

    /// <summary>What to show for a selection: the default when it is empty or can't be used.</summary>
    string? GetDisplayId(CosmeticType type, string? selectedId);

    bool CanSelect(CosmeticType type, string? id);

    /// <summary>Puts all of it on, or nothing when one of them can't be.</summary>
    bool SaveSelection(IReadOnlyDictionary<CosmeticType, string>? changes);

    bool IsCosmeticReward(string? id);

    /// <summary>Gives the player an item. False when it was no new one.</summary>
    /// <param name="rewardId">A reward with an id is granted once, however often it arrives.</param>
    bool TryGrant(string? id, string? rewardId, string? source);

    /// <summary>The asset of one of the player's own items.</summary>
    IAsset? GetAsset(string? id);

    /// <summary>The asset of what another player wears.</summary>
    IAsset? GetPublicAsset(CosmeticType type, string? id);

    IAsset? GetPublicBadgeAsset(string? id) => GetPublicAsset(CosmeticType.AvatarBadge, id);
}
