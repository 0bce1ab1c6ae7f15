using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Home.Social.InviteFriends.Opening;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>The player's link, what friends bring, and the story of those who have come.</summary>
public sealed class InviteFriendsMainPopup : PopupViewBase, IPopupDataInitializable<InviteFriendsMainPopupData>
{
    /// <summary>The key of the words that go with the link.</summary>
    internal const string SharingPrefixKey = "vi_invite_friends_sharing_prefix_text";

    private InviteFriendsMainPopupData? _popupData;
    private IInviteFriendsService _inviteFriendsService = null!;
    private IInviteFriendsController _controller = null!;
    private IOfflineService _offlineService = null!;
    private InviteFriendsLiveOpTimeCounterProvider _timeCounterProvider = null!;

    public required InviteFriendsFacebookButton FacebookButton { get; init; }

    public required Button NativeInviteButton { get; init; }

    public required SceneObject ExtraRewardHolder { get; init; }

    public required SceneObject FacebookRewardHolder { get; init; }

    public required RewardsHolderViewBase FacebookRewardsHolderView { get; init; }

    public required InviteFriendsJobScheduler JobScheduler { get; init; }

    public required InviteFriendsRewardsHandler RewardsHandler { get; init; }

    public required LocalizedText Step2Text { get; init; }

    /// <summary>The time that the bonus event has left.</summary>
    public required SceneObject TimeLeft { get; init; }

    [Inject]
    public void Construct(IInviteFriendsService inviteFriendsService, IOfflineService offlineService, InviteFriendsLiveOpTimeCounterProvider timeCounterProvider) =>
        (_inviteFriendsService, _offlineService, _timeCounterProvider) = (inviteFriendsService, offlineService, timeCounterProvider);

    [Inject]
    public void Inject(IInviteFriendsController controller) => _controller = controller;

    public void Initialize(InviteFriendsMainPopupData data)
    {
        // A friend may have joined while the pop-up was loading.
        data = _controller.CreatePopupData(data.RequestFrom, data.ImpressionSource) ?? data;
        _popupData = data;
        FacebookRewardsHolderView.SetRewards(data.FacebookRewardsData);
        ToggleExtraRewards(_inviteFriendsService.IsFacebookToggleActive());
        if (data.Missions.Count > 0)
        {
            var shown = data.Missions[_inviteFriendsService.IsThereUnclaimedFriend() ? 0 : ^1];
            RewardsHandler.SetRewards(shown.PermanentRewards, shown.BonusRewards);
        }

        FacebookButton.InitializeUrl(data.SharingUrl);
        JobScheduler.RunAsync(data).Forget(InviteFriendsConst.InviteFriendsErrorTag);
        _timeCounterProvider.Initialize();
        TimeLeft.Active = data.EndDate != null;
        Step2Text.SetLocalization("invite_friends_popup_step_2", "Friend passes\nLevel {0}", data.InviteeGoalLevel);
    }

    /// <summary>The closing button.</summary>
    public void ClosePopup()
    {
        SendClick("X");
        Close();
    }

    public override void Close()
    {
        if (!IsOnItsWayOut && _popupData != null)
            SignalBus.Get<InviteFriendsPopupClosedSignal>().Invoke(new(JobScheduler.GetFirstJob(), _popupData));
        base.Close();
    }

    public void ToggleExtraRewards(bool value) => ExtraRewardHolder.Active = FacebookRewardHolder.Active = value;

    protected override void OnCreate()
    {
        NativeInviteButton.Clicked += Share;
        Subscriptions.Of(this).On(SignalBus.Get<InviteFriendsFacebookButtonClickedSignal>(), isLogin => SendClick(isLogin ? "facebook_login" : "facebook_invite"));
    }

    protected override void OnDestroy()
    {
        NativeInviteButton.Clicked -= Share;
        // A pop-up that was never filled has nothing to stop.
        if (_popupData != null)
            _timeCounterProvider.Stop();
    }

    private void Share()
    {
        if (_offlineService is { IsEnable: true, IsOffline: true })
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
            return;
        }

        SendClick("generic_invite");
        NativeShareExtension.ShareWithNative(_popupData?.SharingUrl ?? "", LocalizationUtil.GetTranslationOrDefault(SharingPrefixKey, "Come play with me.."));
        SignalBus.Get<InviteFriendsShareDialogOpenSignal>().Invoke("native");
    }

    private void SendClick(string buttonType)
    {
        if (_popupData != null)
            SignalBus.Get<InviteFriendsPopupClickedSignal>().Invoke(new(JobScheduler.GetFirstJob(), buttonType, _popupData));
    }
}
