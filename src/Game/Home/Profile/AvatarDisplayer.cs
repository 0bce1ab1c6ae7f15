using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile;

/// <summary>The drawing behind a player's picture, which is seen until that has arrived.</summary>
public sealed record AvatarIconSo(string spriteBackground);

/// <summary>The backgrounds that ship with the game.</summary>
public sealed record AvatarIconsContainerSo(List<AvatarIconSo> iconSos)
{
    public static AvatarIconsContainerSo Shipped => field ??= SettingsFile.Load<AvatarIconsContainerSo>("avatar-icons");

    public AvatarIconSo GetIconSo(int id) => iconSos[id % iconSos.Count];
}

/// <summary>Any player's picture with all that the player wears.</summary>
public sealed class AvatarDisplayer(AvatarIconSo avatarIconSo, AsyncImage iconImage, Picture iconBackgroundImage) : Component
{
    private CosmeticAvatarView CosmeticView => CosmeticAvatarView.For(iconImage, (Element)Owner);

    /// <summary>A picture in a white border.</summary>
    public static Slot Make(float size, out AvatarDisplayer displayer)
    {
        var look = AvatarIconsContainerSo.Shipped.GetIconSo(0);
        var background = new Picture(look.spriteBackground, "Background");
        AvatarDisplayer made = null!;
        var avatar = ProfileAvatarView.Make(size, image =>
        {
            (background.AnchorMin, background.AnchorMax) = (image.AnchorMin, image.AnchorMax);
            return made = new(look, image, background);
        });
        avatar.Add(background);
        background.SiblingIndex = 0;
        displayer = made;
        return avatar;
    }

    /// <summary>An icon that this game doesn't know becomes one of those that it does.</summary>
    public void Initialize(
        int iconId, string? socialAvatarUrl, int frameIndex, bool isLocalPlayer, string? badgeId = null, string? avatarIconId = null, string? avatarFrameId = null) =>
        Show(CredentialsUtils.ReplaceIconIdWithDefault(iconId), socialAvatarUrl, frameIndex, isLocalPlayer, badgeId, avatarIconId, avatarFrameId);

    /// <summary>An icon that this game doesn't know becomes the first.</summary>
    public void Initialize(
        int iconId, int frameIndex, string? socialAvatarUrl, bool isLocalPlayer, string? badgeId = null, string? avatarIconId = null, string? avatarFrameId = null) =>
        Show(CredentialsUtils.IsItDefaultIcon(iconId) ? iconId : 0, socialAvatarUrl, frameIndex, isLocalPlayer, badgeId, avatarIconId, avatarFrameId);

    /// <summary>The player of this game, without a frame.</summary>
    public void ShowLocalIconAndBadge() => CosmeticView.ShowLocal(includeFrame: false);

    /// <summary>What the player would look like with these items, or does look like.</summary>
    public void ShowCosmetics(ICosmeticsService cosmetics, string? icon, string? frame, string? badge, bool observeLocal)
    {
        iconBackgroundImage.Art = avatarIconSo.spriteBackground;
        if (observeLocal)
            CosmeticView.ShowLocal(includeFrame: true);
        else
            CosmeticView.Show(cosmetics, icon, frame, badge, includeFrame: true);
    }

    private void Show(int iconId, string? socialAvatarUrl, int frameIndex, bool isLocalPlayer, string? badgeId, string? avatarIconId, string? avatarFrameId)
    {
        iconBackgroundImage.Art = avatarIconSo.spriteBackground;
        if (isLocalPlayer)
        {
            CosmeticView.ShowLocal(includeFrame: true);
            return;
        }

        iconImage.Load(QiroApplication.RootContainer.Resolve<IPlayerIconService>().GetSocialAvatarOrIconAvatar(socialAvatarUrl, iconId));
        CosmeticView.ShowPublic(avatarIconId, avatarFrameId, badgeId, frameIndex, hasSocialAvatar: !string.IsNullOrEmpty(socialAvatarUrl));
    }
}
