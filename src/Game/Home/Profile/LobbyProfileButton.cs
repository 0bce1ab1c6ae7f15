using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile;

/// <summary>The player's own picture, which leads to the profile; in a game without profiles, to the choice of name and face.</summary>
public sealed class LobbyProfileButton : Button
{
    private const float Width = 136;

    private readonly ProfileAvatarView _avatar;

    public LobbyProfileButton() : base("Profile", Open)
    {
        (Size, Active) = (new(Width), false);
        Add(ProfileAvatarView.Make(Width, out _avatar));
    }

    /// <summary>The middle of the picture, where rewards for the profile fly to.</summary>
    public Vector3 RewardPosition => _avatar.Owner.WorldPosition;

    public void SetVisible(bool isVisible)
    {
        Active = isVisible;
        if (Active)
            _avatar.ShowAvatar(null, 0, isLocalPlayer: true, deferCosmeticRewards: true);
    }

    private static void Open()
    {
        if (ServiceLocator.Get<IProfileDisplayService>() is { IsEnabled: true } profiles)
            profiles.OpenProfilePopup(ServiceLocator.Get<IUserInfo>()?.UserIdHash);
        else
            ProfileEditOpener.Open();
    }
}
