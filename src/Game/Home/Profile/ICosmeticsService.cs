using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Home.Profile;

/// <summary>Knows what the player wears, and which asset stands for an item.</summary>
public interface ICosmeticsService
{
    string? GetSelectedId(CosmeticType type);

    /// <summary>What to show for a selection: the default when it is empty or can't be used.</summary>
    string? GetDisplayId(CosmeticType type, string? selectedId);

    /// <summary>The asset of one of the player's own items.</summary>
    IAsset? GetAsset(string? id);

    /// <summary>The asset of what another player wears.</summary>
    IAsset? GetPublicAsset(CosmeticType type, string? id);

    IAsset? GetPublicBadgeAsset(string? id) => GetPublicAsset(CosmeticType.AvatarBadge, id);
}
