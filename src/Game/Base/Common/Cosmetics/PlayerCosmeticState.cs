namespace Oravine.Game.Base.Common.Cosmetics;

/// <summary>What the player owns and wears. Stored.</summary>
public sealed class PlayerCosmeticState
{
    public List<string>? ownedCosmeticIds = [];
    public string? selectedAvatarIconId;
    public string? selectedAvatarFrameId;
    public string? selectedAvatarBadgeId;

    /// <summary>The selection was taken over once from the numbered icon and frame of older versions.</summary>
    public bool migrated;

    /// <summary>The rewards that were granted already.</summary>
    public List<string>? processedRewardIds = [];

    public bool TryAddOwnedItem(string? id)
    {
        ownedCosmeticIds ??= [];
        if (string.IsNullOrEmpty(id) || ownedCosmeticIds.Contains(id))
            return false;

        ownedCosmeticIds.Add(id);
        return true;
    }

    public string? GetSelectedId(CosmeticType type) => type switch
    {
        CosmeticType.AvatarIcon => selectedAvatarIconId,
        CosmeticType.AvatarFrame => selectedAvatarFrameId,
        CosmeticType.AvatarBadge => selectedAvatarBadgeId,
        _ => null,
    };

    public void Select(CosmeticType type, string? id)
    {
        switch (type)
        {
            case CosmeticType.AvatarIcon:
                selectedAvatarIconId = id;
                break;
            case CosmeticType.AvatarFrame:
                selectedAvatarFrameId = id;
                break;
            case CosmeticType.AvatarBadge:
                selectedAvatarBadgeId = id;
                break;
        }
    }
}
