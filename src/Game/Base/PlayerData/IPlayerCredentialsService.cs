using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Base.PlayerData;

/// <summary>How the player appears to others.</summary>
public interface IPlayerCredentialsService
{
    /// <summary>The address of the player's own picture.</summary>
    string? PlayerAvatarUrl { get; set; }

    ICosmeticsService Cosmetics { get; }

    /// <summary>Whether the player has earned a golden name.</summary>
    bool CanUseGoldenName { get; }

    /// <summary>Whether the player's own name is written in gold.</summary>
    bool UseGoldenName { get; }

    /// <summary>False when the player may not have it.</summary>
    bool SetGoldenName(bool golden);

    /// <summary>Whether names and pictures come from social networks.</summary>
    bool SocialProfileEnabled { get; }

    string GetPlayerName();

    /// <summary>The numbered icon, or <see cref="PlayerCredentialsService.SocialImageId"/> while the social picture is in its place.</summary>
    int GetPlayerIconIdOrAvatarId();

    int GetPlayerIconId();

    int GetPlayerFrameIndex();

    void SetPlayerFrameIndex(int frameIndex);

    void UpdateCredentials(string name, int iconId);

    /// <summary>False when one of the items can't be worn; nothing changes then.</summary>
    bool UpdateCredentials(string name, IReadOnlyDictionary<CosmeticType, string>? cosmeticChanges);

    /// <summary>Whether the player has chosen a name.</summary>
    bool IsEntered();

    void ResetCredential();

    /// <summary>The first profile, from the social network.</summary>
    void CreateSocialProfile(string name, string? socialAvatarUrl);

    /// <summary>Follows the social network, except in what the player has chosen.</summary>
    void UpdateSocialProfile(string? name, string? socialAvatarUrl);

    void ResetSocialAvatar();

    /// <summary>Empty when the player shows another icon.</summary>
    string GetSocialAvatarUrlToShow();

    /// <summary>One of <see cref="PlayerAvatarTypes"/>.</summary>
    string GetAvatarType();

    /// <summary>The player has a name, or another one.</summary>
    event Action? OnCredentialEntered;
}

/// <summary>What reports call a player's picture.</summary>
public static class PlayerAvatarTypes
{
    public const string NotExists = "not_exists";
    public const string SocialMediaAvatar = "social_media_avatar";
    public const string GenericAvatar = "generic_avatar";
}
