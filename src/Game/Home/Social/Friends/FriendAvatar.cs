using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Social.Friends;

/// <summary>A friend's picture in its frame.</summary>
public sealed class FriendAvatar : Element
{
    private readonly FacebookProfileAvatarView _view;

    public FriendAvatar(float size) : base("Friend")
    {
        var avatar = ProfileAvatarView.Make(size, image => new FacebookProfileAvatarView(image));
        (Size, MinSize, _view) = (new(size), new(size), avatar.Get<FacebookProfileAvatarView>()!);
        var network = new Picture("icons/friends", "From a social network") { Size = new(size * 0.44f), Active = false };
        var (show, hide) = (new Scenario { _ => { network.Active = true; } }, new Scenario { _ => { network.Active = false; } });
        (_view.ShowFacebookIndicatorScenario, _view.HideFacebookIndicatorScenario) = (show, hide);
        Content = [avatar, network.At(Side.BottomRight, size * 0.08f, -size * 0.06f), show, hide];
    }

    /// <summary>Writes the friend's name in its style; one without a name is a "Friend".</summary>
    public static void ShowName(LocalizedText label, PlayerNameStyle style, FriendDataModel friend)
    {
        var profile = friend.FriendUserData?.UserPayload;
        style.Apply(label, friend.IsPlayer, profile?.FrameIndex ?? 0);
        if (string.IsNullOrWhiteSpace(profile?.NickName))
            label.SetLocalization("friends_leaderboard_friend", "Friend");
        else
            label.SetNonLocalizedText(profile.NickName);
    }

    /// <summary>The friend's name, ready to stand inside the label's sentence.</summary>
    public static string InlineName(Label label, PlayerNameStyle style, FriendDataModel friend)
    {
        var profile = friend.FriendUserData?.UserPayload;
        var name = string.IsNullOrWhiteSpace(profile?.NickName) ? Localisation.Get("friends_leaderboard_friend", "Friend") : profile.NickName;
        return style.FormatInlineName(label, name, PlayerNameStyle.IsGolden(friend.IsPlayer, profile?.FrameIndex ?? 0));
    }

    public void Show(FriendDataModel friend, IPlayerIconService icons)
    {
        var profile = friend.FriendUserData?.UserPayload ?? new();
        _view.ShowAvatar(
            icons.GetSocialAvatarOrIconAvatar(profile.SocialAvatarUrl, CredentialsUtils.ReplaceIconIdWithDefault(profile.UserInternalAvatar)),
            profile.FrameIndex, friend.IsPlayer, profile.AvatarBadgeId, profile.AvatarIconId, profile.AvatarFrameId);
        _view.InitFacebookBadge(friend.FriendUserData?.RelationType);
    }
}
