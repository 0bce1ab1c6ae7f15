using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Social.InviteFriends;

namespace Oravine.Game.Home.Profile;

/// <summary>The player of this game, as others see them; a tap is for changing that.</summary>
public sealed class ProfileCard : Button
{
    private static readonly Mould Sheet = Moulds.Card with { Radius = 56 };

    private readonly Subscriptions _subscriptions = new();
    private readonly MouldPicture _picture = new();
    private readonly AvatarDisplayer _avatar;
    private readonly PlayerNameDisplayer _name;
    private readonly Label _action = new() { Dock = Side.Left, Offset = new(236, -32), Size = new(420, 56), Style = LeftLine(38), Color = Palette.Umber };

    public ProfileCard(Action onClick) : base("Profile", onClick)
    {
        (Size, PressedScale) = (new(820, 220), 0.97f);
        var name = new Label { Dock = Side.Left, Offset = new(236, 36), Size = new(436, 84), Style = LeftLine(60), Color = Palette.Plum };
        _name = new(name, useLocalPlayerStyle: true);
        Content =
        [
            AvatarDisplayer.Make(164, out _avatar).At(Side.Left, 40, 6), name, _action, _name,
            new Plate(new(Tone.Yellow) { Radius = 32, Lip = 8 })
            {
                Dock = Side.Right, Offset = new(-36, 6), Size = new(92), Content = [new Picture("icons/edit") { Size = new(54) }],
            },
        ];
    }

    protected override void Draw(Painter painter) => _picture.Draw(painter, Sheet, Rect);

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        _subscriptions.Clear();
        if (!IsActive)
            return;
        _subscriptions.On(SignalBus.Get<PlayerCosmeticsChangedSignal>(), Refresh);
        Refresh();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _subscriptions.Clear();
    }

    private static TextStyle LeftLine(float size) => Lettering.OneLine(size) with { Align = TextAlign.Left };

    private void Refresh()
    {
        if (ServiceLocator.Get<IPlayerCredentialsService>() is not { } credentials)
            return;
        _avatar.Initialize(credentials.GetPlayerIconId(), credentials.GetPlayerFrameIndex(), credentials.GetSocialAvatarUrlToShow(), isLocalPlayer: true);
        _name.Activate(CredentialsUtils.GetPlayerUsername());
        var canInvite = QiroApplication.RootContainer.Resolve<IInviteFriendsService>().IsFeatureFlagActive();
        _action.Text = Text.Of(!credentials.IsEntered() ? "CREDENTIALS_CREATE_PROFILE" : canInvite ? "invite_friends_settings_profile" : "EDIT_PROFILE");
    }
}
