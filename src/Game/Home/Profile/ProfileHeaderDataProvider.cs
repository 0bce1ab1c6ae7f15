using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Profile;

/// <summary>What stands at the top of a profile.</summary>
/// <param name="LevelText">None where the level is not known.</param>
/// <param name="TeamText">None where a button stands in its place, and in a game without teams.</param>
/// <param name="Cosmetics">What another player wears; the own ones are known.</param>
public sealed record ProfileHeaderData(
    string? Name, IAsset? Avatar, int AvatarFrameIndex, string? LevelText, bool IsLocalPlayer, string? TeamText = null, Sprite? TeamBadge = null,
    bool UseGoldenName = false, bool IsTeamClickable = false, ProfileCosmetics? Cosmetics = null, string? EgtTrophiesText = null,
    bool ShowJoinTeamButton = false, bool ShowLockedTeamButton = false, int? TeamUnlockLevel = null);

/// <summary>Makes a profile's header, without its team and trophies.</summary>
public interface IProfileHeaderDataProvider
{
    /// <param name="progress">The levels won, where they are not those of the game that is played.</param>
    ProfileHeaderData GetLocalPlayer(int? progress = null);

    ProfileHeaderData FromOtherPlayer(string? name, string? socialAvatarUrl, int iconId, int frameIndex, int? progress, ProfileCosmetics? cosmetics);
}

/// <inheritdoc cref="IProfileHeaderDataProvider"/>
public sealed class ProfileHeaderDataProvider(IPlayerUIPublicInfoService publicInfo, IPlayerIconService icons, IPlayerState player) : IProfileHeaderDataProvider
{
    public ProfileHeaderData GetLocalPlayer(int? progress = null)
    {
        var info = publicInfo.PlayerUIInfoData;
        return new(
            info.NickName, icons.GetSocialAvatarOrIconAvatar(info.SocialAvatarUrl, info.IconID), info.AvatarFrameIndex,
            LevelName.IsRound ? LocalizationUtil.GetLocalizedQiroMasterLevelText(player.Round + 1) : FormatLevel(progress ?? player.Progress),
            IsLocalPlayer: true, UseGoldenName: info.UseGoldenName);
    }

    public ProfileHeaderData FromOtherPlayer(string? name, string? socialAvatarUrl, int iconId, int frameIndex, int? progress, ProfileCosmetics? cosmetics) => new(
        name, icons.GetSocialAvatarOrIconAvatar(socialAvatarUrl, CredentialsUtils.ReplaceIconIdWithDefault(iconId)), frameIndex,
        progress is { } won ? FormatLevel(won) : null, IsLocalPlayer: false, UseGoldenName: PlayerNameStyle.IsGoldenFrame(frameIndex), Cosmetics: cosmetics);

    private static string FormatLevel(int won) => LocalizationUtil.GetLocalizedLevelText(won + 1);
}
