using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Rows;

/// <summary>Shows the player of this game as the device knows them: the backend's copy may be older.</summary>
public static class TeamsPlayerDisplayInfo
{
    public static UserInfo? Resolve(UserInfo? user, bool isLocalPlayer) =>
        isLocalPlayer ? FromLocal(user, QiroApplication.RootContext?.TryResolve<IPlayerCredentialsService>()) : user;

    [return: NotNullIfNotNull(nameof(credentials))]
    public static UserInfo? FromLocal(UserInfo? user, IPlayerCredentialsService? credentials)
    {
        if (credentials == null)
            return user;
        var name = credentials.GetPlayerName();
        return new()
        {
            NickName = string.IsNullOrWhiteSpace(name) ? user?.NickName ?? "" : name,
            Level = user?.Level ?? 0,
            EndContentScore = user?.EndContentScore,
            AvatarId = credentials.GetPlayerIconId(),
            FrameIndex = credentials.GetPlayerFrameIndex(),
            SocialAvatarUrl = credentials.GetSocialAvatarUrlToShow(),
            AvatarIconId = credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarIcon),
            AvatarFrameId = credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarFrame),
            AvatarBadgeId = credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarBadge),
        };
    }
}
