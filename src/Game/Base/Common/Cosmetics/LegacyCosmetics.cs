using System.Globalization;

namespace Oravine.Game.Base.Common.Cosmetics;

/// <summary>
/// Older versions numbered icons (0 to 11) and frames (0 none, 1 pass, 2 premium). Other players, the backend and
/// old saves still use the numbers; here they become ids and back.
/// </summary>
public static class LegacyCosmetics
{
    public const string NormalFrame = "legacy.frame.normal";
    public const string PassFrame = "legacy.frame.pass";
    public const string PremiumFrame = "legacy.frame.premium";
    public const string ConfiguredPassFrame = "avatar.frame.pass";
    public const string ConfiguredPremiumFrame = "avatar.frame.premium";

    /// <summary>The icon that stands for the player's picture from the social network.</summary>
    public const string Facebook = "legacy.avatar.facebook";

    private const string IconPrefix = "legacy.avatar.";
    private const string ConfiguredIconPrefix = "avatar.icon.";
    private const int LastIcon = 11;

    public static string Icon(int id) => $"{IconPrefix}{id}";

    public static string ConfiguredIcon(int id) => $"{ConfiguredIconPrefix}{id}";

    public static string Frame(int index) => index switch
    {
        1 => ConfiguredPassFrame,
        2 => ConfiguredPremiumFrame,
        _ => NormalFrame,
    };

    public static string? CanonicalFrameId(string? id) => GetFrameIndex(id) is > 0 and var index ? Frame(index) : id;

    public static int GetFrameIndex(string? id) => id switch
    {
        PassFrame or ConfiguredPassFrame => 1,
        PremiumFrame or ConfiguredPremiumFrame => 2,
        _ => 0,
    };

    public static bool TryGetIcon(string? id, out int icon)
    {
        icon = 0;
        if (id is null)
            return false;

        var prefix = id.StartsWith(ConfiguredIconPrefix, StringComparison.Ordinal) ? ConfiguredIconPrefix : IconPrefix;
        return id.StartsWith(prefix, StringComparison.Ordinal)
            && int.TryParse(id.AsSpan(prefix.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out icon)
            && icon is >= 0 and <= LastIcon;
    }

    /// <summary>Notes that the player owns a numbered frame, under its present id. True when that changes anything.</summary>
    public static bool RecordFrameOwnership(PlayerCosmeticState? state, int frameIndex)
    {
        if (state is null || frameIndex is not (1 or 2))
            return false;

        var removed = state.ownedCosmeticIds?.Remove(frameIndex == 1 ? PassFrame : PremiumFrame) ?? false;
        return state.TryAddOwnedItem(Frame(frameIndex)) || removed;
    }

    /// <summary>Gives owned and selected frames their present ids. True when that changes anything.</summary>
    public static bool MigrateFrameIds(PlayerCosmeticState state)
    {
        var changed = false;
        if (state.ownedCosmeticIds?.Contains(PassFrame) == true)
            changed |= RecordFrameOwnership(state, 1);
        if (state.ownedCosmeticIds?.Contains(PremiumFrame) == true)
            changed |= RecordFrameOwnership(state, 2);

        var selected = CanonicalFrameId(state.selectedAvatarFrameId);
        changed |= selected != state.selectedAvatarFrameId;
        state.selectedAvatarFrameId = selected;
        return changed;
    }

    /// <summary>Takes over a numbered frame. No frame (0) ends a pass or premium frame but leaves any other alone.</summary>
    public static void UpdateFrameSelection(PlayerCosmeticState? state, int frameIndex)
    {
        if (state is null)
            return;

        RecordFrameOwnership(state, frameIndex);
        if (frameIndex > 0 || GetFrameIndex(state.selectedAvatarFrameId) > 0)
            state.selectedAvatarFrameId = Frame(frameIndex);
    }

    /// <summary>Takes over a numbered icon, unless the player has chosen one that has no number.</summary>
    public static void UpdateIconSelection(PlayerCosmeticState state, int iconIndex)
    {
        if (string.IsNullOrEmpty(state.selectedAvatarIconId) || TryGetIcon(state.selectedAvatarIconId, out _))
            state.selectedAvatarIconId = Icon(iconIndex);
    }
}
