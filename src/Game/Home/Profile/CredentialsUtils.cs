using Oravine.Game.Base.Localization;

namespace Oravine.Game.Home.Profile;

/// <summary>The twelve numbered icons, which every player has, and the name of this one.</summary>
public static class CredentialsUtils
{
    public const int IconCount = 12;

    public static readonly IReadOnlyList<int> DefaultIconList = [.. Enumerable.Range(0, IconCount)];
    public static readonly IReadOnlySet<int> DefaultIcons = DefaultIconList.ToHashSet();

    public static bool IsItDefaultIcon(int iconId) => DefaultIcons.Contains(iconId);

    /// <summary>A copy for the caller to change.</summary>
    public static HashSet<int> GetDefaultIcons() => [.. DefaultIcons];

    /// <summary>One of the icons in place of one that this game doesn't know, always the same.</summary>
    public static int ReplaceIconIdWithDefault(int iconId) => (iconId % IconCount + IconCount) % IconCount;

    public static int RandomizeIconId() => Dice.Apart.Next(IconCount);

    /// <summary>The player's name, or "You" while nothing can be read of it.</summary>
    public static string GetPlayerUsername() => LiveEventCredentialsData.Instance.model.name is var name && !string.IsNullOrWhiteSpace(name)
        ? name
        : LocalizationUtil.GetTranslationOrDefault("QIRO_MASTERS_LEADERBOARD_YOU", "You");
}
