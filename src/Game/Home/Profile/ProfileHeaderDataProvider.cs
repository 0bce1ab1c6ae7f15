using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile;

/// <summary>What stands at the top of a profile.</summary>
/// <param name="Avatar">The picture of another player; the own one is known.</param>
/// <param name="LevelText">None where the level is not known.</param>
public sealed record ProfileHeaderData(
    string? Name, IAsset? Avatar, int AvatarFrameIndex, Text? LevelText, bool IsLocalPlayer, bool UseGoldenName, ProfileCosmetics? Cosmetics = null)
{
    /// <summary>None where a button stands in its place, and in a game without teams.</summary>
    public string? TeamText { get; init; }

    public Sprite? TeamBadge { get; init; }

    public bool IsTeamClickable { get; init; }

    public bool ShowJoinTeamButton { get; init; }

    public bool ShowLockedTeamButton { get; init; }

    public int? TeamUnlockLevel { get; init; }

    public string? EgtTrophiesText { get; init; }
}

public sealed class ProfileHeaderDataProvider(IPlayerCredentialsService credentials, IPlayerIconService icons, IReadOnlyPlayerProgress player)
{
    /// <param name="progress">The levels won, where they are not those of the game that is played.</param>
    public ProfileHeaderData GetLocalPlayer(int? progress = null) => new(
        credentials.GetPlayerName(), icons.GetSocialAvatarOrIconAvatar(credentials.GetSocialAvatarUrlToShow(), credentials.GetPlayerIconId()),
        credentials.GetPlayerFrameIndex(), FormatLevel(progress ?? player.Progress), IsLocalPlayer: true, credentials.UseGoldenName);

    public ProfileHeaderData FromOtherPlayer(ProfileDisplayInfo info) => new(
        info.Name, icons.GetSocialAvatarOrIconAvatar(info.SocialAvatarUrl, CredentialsUtils.ReplaceIconIdWithDefault(info.IconId)), info.FrameIndex,
        info.Progress is { } progress ? FormatLevel(progress) : null, IsLocalPlayer: false, PlayerNameStyle.IsGoldenFrame(info.FrameIndex), info.Cosmetics);

    private static Text FormatLevel(int progress) => LocalizationUtil.GetLocalizedLevelText(progress + 1);
}
