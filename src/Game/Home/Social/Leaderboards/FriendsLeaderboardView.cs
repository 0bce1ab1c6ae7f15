using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Home.Lobby.Settings.Accounts;

namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>Opens the pop-up in which the player invites friends.</summary>
public interface IShowInviteFriendsMainPopupCommand
{
    void Execute();
}

/// <summary>What stands above the friends' board while it is short: why friends are fun, and two ways to have more.</summary>
public sealed class FriendsLeaderboardView : Column
{
    private readonly Label _playWithFriends = new(Text.Of("FRIENDS_BOARD_EMPTY"), "Play with friends")
    {
        Size = new(880, 130), Style = Lettering.Plain(46), Color = Palette.Mist, Active = false,
    };

    private readonly InviteFriendsComponentView _inviteFriends = new();
    private readonly ConnectFacebookComponentView _connectFacebook = new();

    public FriendsLeaderboardView() : base(24, "Friends board") => Content = [_playWithFriends, _inviteFriends.Button, _connectFacebook.Button];

    public void Activate(bool hasFriends, bool isInviteFriendsActive, bool isConnectedToFacebook)
    {
        _playWithFriends.Active = !hasFriends;
        _inviteFriends.Button.Active = isInviteFriendsActive;
        if (!hasFriends && !isConnectedToFacebook)
            _connectFacebook.Activate();
        else
            _connectFacebook.Deactivate();
    }

    public void Deactivate()
    {
        _playWithFriends.Active = _inviteFriends.Button.Active = false;
        _connectFacebook.Deactivate();
    }
}

internal sealed class InviteFriendsComponentView : Component
{
    private IShowInviteFriendsMainPopupCommand _inviteFriendsCommand = null!;

    public InviteFriendsComponentView() => Button = new(Text.Of("FRIENDS_BOARD_INVITE"), OnInviteButtonClicked, Tone.Green, "icons/friends")
    {
        Name = "Invite friends", Size = new(820, 128), Active = false, Content = [this],
    };

    public SmallButton Button { get; }

    [Inject]
    public void Inject(IShowInviteFriendsMainPopupCommand inviteFriendsCommand) => _inviteFriendsCommand = inviteFriendsCommand;

    private void OnInviteButtonClicked()
    {
        _inviteFriendsCommand.Execute();
        SignalBus.Get<LeaderboardPopupClickSignal>().Invoke("invite_friends");
    }
}

internal sealed class ConnectFacebookComponentView : Component
{
    private readonly Subscriptions _subscriptions = new();
    private readonly AuthButton _authButton = new(AuthProviders.Facebook, "friends_leaderboard");

    public ConnectFacebookComponentView()
    {
        Button.Clicked += () => SignalBus.Get<LeaderboardPopupClickSignal>().Invoke("facebook_login");
        Button.Active = false;
        Button.Add(this);
    }

    public SmallButton Button => _authButton.Button;

    public void Activate()
    {
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<AuthButtonCompletedSignal>(), OnSocialLoggedInSuccessfully);
        Button.Active = true;
    }

    public void Deactivate()
    {
        _subscriptions.Clear();
        Button.Active = false;
    }

    protected override void OnDestroy() => _subscriptions.Clear();

    private void OnSocialLoggedInSuccessfully(AuthProviders provider, bool isSuccess)
    {
        _authButton.ShowIdle();
        if (provider == AuthProviders.Facebook && isSuccess)
            Deactivate();
    }
}
