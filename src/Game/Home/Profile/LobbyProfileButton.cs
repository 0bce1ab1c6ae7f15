using Oravine.Game.Base.Common;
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
    private readonly Subscriptions _subscriptions = new();

    public LobbyProfileButton() : base("Profile", Open)
    {
        (Size, Active) = (new(Width), false);
        Add(ProfileAvatarView.Make(Width, out _avatar));
    }

    /// <summary>The middle of the picture, where rewards for the profile fly to.</summary>
    public Vector3 RewardPosition => _avatar.Owner.WorldPosition;

    public void SetVisible(bool isVisible) => Active = isVisible;

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        _subscriptions.Clear();
        if (!IsActive)
            return;
        _subscriptions.On<OnCredentialsEnteredSignal>(RefreshAvatar);
        RefreshAvatar();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _subscriptions.Clear();
    }

    // A player who has never reached the backend has no id yet, but can choose a name.
    private static void Open()
    {
        var services = QiroApplication.RootContainer;
        if (services.Resolve<IProfileDisplayService>() is { IsEnabled: true } profiles && services.Resolve<IUserInfo>().UserIdHash is { Length: > 0 } id)
            profiles.OpenProfilePopup(id);
        else
            ProfileEditOpener.Open();
    }

    private void RefreshAvatar()
    {
        if (QiroApplication.RootContainer.Resolve<IProfileHeaderDataProvider>().GetLocalPlayer() is { Avatar: not null } header)
            _avatar.ShowAvatar(header.Avatar, header.AvatarFrameIndex, header.IsLocalPlayer, deferCosmeticRewards: true);
    }
}
