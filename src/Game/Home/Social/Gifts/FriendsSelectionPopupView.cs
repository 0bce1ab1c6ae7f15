using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Social.Gifts;

/// <param name="OnSelected">Gets the friend, and the pop-up's page and source names.</param>
public sealed record SendSelectFriendsPopupViewData(Func<FriendDataModel, string, string, Task>? OnSelected);

/// <summary>Lets the player choose who gets a gift. After a choice it only hides, so that its opener can bring it back.</summary>
public class FriendsSelectionPopupView : PopupViewBase, IPopupDataInitializable<SendSelectFriendsPopupViewData>
{
    private readonly Column _noFriends = new(24, "Nobody");
    private readonly RecyclingList _friendsScroller;
    private IFriendsService _friendsService = null!;
    private IPlayerIconService _playerIconService = null!;
    private List<FriendDataModel> _friends = [];
    private Func<FriendDataModel, string, string, Task>? _onFriendSelected;

    public FriendsSelectionPopupView() =>
        _friendsScroller = new(() => new FriendItemView(), (row, index) => ((FriendItemView)row).UpdateView(_friends[index], _playerIconService), name: "Recipients")
        {
            RowLength = FriendItemView.Height, Spacing = 16, Margin = 12, FadeLength = 60,
        };

    public event Action? OnInviteFriendsClicked;

    public event Action? CloseButtonClicked;

    public string AnalyticsPageName { get; protected set; } = "choose_friend";

    public string AnalyticsSourceName { get; init; } = "send_card_clicked";

    protected LocalizedText EmptyText { get; } = new(Text.Of("GIFTS_NO_FRIENDS"), "Empty") { Size = new(760, 140), Style = Lettering.Plain(52), Color = Palette.Plum };

    [Inject]
    public void Inject(IFriendsService friendsService, IPlayerIconService playerIconService) => (_friendsService, _playerIconService) = (friendsService, playerIconService);

    public virtual void Initialize(SendSelectFriendsPopupViewData data)
    {
        _onFriendSelected = data.OnSelected;
        Subscriptions.Of(this).On(SignalBus.Get<FriendSelectedSignal>(), friend => FriendSelectedAsync(friend).Forget());
        ShowRecipients(_friendsService.FriendsDataModels);
    }

    /// <summary>The highest score first.</summary>
    public void ShowRecipients(IReadOnlyList<FriendDataModel> friendsList)
    {
        _friends = [.. friendsList.OrderByDescending(friend => friend.FriendUserData?.UserPayload?.TotalScore ?? 0)];
        _noFriends.Active = _friends.Count == 0;
        _friendsScroller.Show(_friends.Count);
    }

    /// <param name="header">What stands above the list.</param>
    public SceneObject Build(string name, Text title, Element? header = null)
    {
        _friendsScroller.Inset = new(30, 30, 90 + (header?.Size.Y ?? 0), 230);
        _noFriends.Content = [new Picture("icons/friends") { Size = new(260), Shadow = 10 }, EmptyText];
        _noFriends.Offset = new(0, -40);
        var invite = new SmallButton(Text.Of("GIFTS_INVITE"), () => OnInviteFriendsClicked?.Invoke(), Tone.Blue, "icons/friends") { Name = "Invite", Size = new(600, 128) };
        var panel = new Panel(title, OnCloseButtonClicked) { Size = new(965, 1640), Content = [_friendsScroller, _noFriends, invite.At(Side.Bottom, 0, 56)] };
        if (header != null)
            panel.Add(header.At(Side.Top, 0, -80));
        return new Slot(name) { Inset = default, Content = [new Dim(), panel, this] };
    }

    private void OnCloseButtonClicked()
    {
        CloseButtonClicked?.Invoke();
        Close();
    }

    private async Task FriendSelectedAsync(FriendDataModel friend)
    {
        if (_onFriendSelected != null)
            await _onFriendSelected(friend, AnalyticsPageName, AnalyticsSourceName);
        if (!IsDestroyed)
            Owner.Active = false;
    }
}

/// <summary>A row of the list: a friend, and the button that chooses them.</summary>
internal sealed class FriendItemView : Plate
{
    public const float Height = 164;

    private readonly PlayerNameStyle _nameStyle = new();
    private readonly FriendAvatar _avatar = new(124) { Anchor = Side.Left, Offset = new(90, 6) };
    private readonly LocalizedText _nameText = new(name: "Name")
    {
        Inset = new(176, 290, 0, 12), Style = Lettering.Heavy(48) with { Align = TextAlign.Left }, Color = Palette.Plum, RichText = false,
    };

    private FriendDataModel? _friendDataModel;

    public FriendItemView() : base(Moulds.Card with { Radius = 42, Drop = 0, Blur = 0 }, "Recipient")
    {
        Size = new(890, Height);
        Content = [_avatar, _nameText, new SmallButton(Text.Of("GIFTS_SEND"), SendCard, Tone.Green) { Name = "Choose", Size = new(240, 104) }.At(Side.Right, -28, 6)];
    }

    public void UpdateView(FriendDataModel friend, IPlayerIconService icons)
    {
        _friendDataModel = friend;
        FriendAvatar.ShowName(_nameText, _nameStyle, friend);
        _avatar.Show(friend, icons);
    }

    private void SendCard() => SignalBus.Get<FriendSelectedSignal>().Invoke(_friendDataModel!);
}
