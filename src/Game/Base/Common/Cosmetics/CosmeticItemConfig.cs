/*
 * Describes a cosmetic item through public fields that can be filled in, and offers them read-only
 * through ICosmeticItemConfig.
 */
namespace Oravine.Game.Base.Common.Cosmetics;

/// <summary>The three things that dress a player's picture.</summary>
public enum CosmeticType
{
    AvatarIcon = 0,
    AvatarFrame = 1,
    AvatarBadge = 2,
}

public interface ICosmeticItemConfig
{
    string Id { get; }

    CosmeticType Type { get; }

    bool IsDefault { get; }

    bool IsFree { get; }

    bool IsVisibleWhenLocked { get; }
}

/// <summary>One item as the configuration describes it.</summary>
public sealed class CosmeticItemConfig : ICosmeticItemConfig
{
    public string id = "";
    public CosmeticType type;
    public bool isDefault;
    public bool isFree;
    /// <summary>
    /// Stays true when nothing sets it, unlike the other flags, which start false.
    /// </summary>
    public bool isVisibleWhenLocked = true;

    /// <summary>
    /// Explicit, so visible only through the interface; it reads the field on each call and thus
    /// follows later changes.
    /// </summary>
    string ICosmeticItemConfig.Id => id;

    CosmeticType ICosmeticItemConfig.Type => type;

    bool ICosmeticItemConfig.IsDefault => isDefault;

    bool ICosmeticItemConfig.IsFree => isFree;

    bool ICosmeticItemConfig.IsVisibleWhenLocked => isVisibleWhenLocked;
}
