using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>One partner's row: who it is and how far they are, or an open place, or one that was left.</summary>
public sealed class PartnerView : GroupViewBase
{
    private readonly PlayerNameStyle _nameStyle = new();
    private ILogger _logger = null!;
    private IPlayerIconService _playerIconService = null!;
    private IFriendsService _friendsService = null!;

    public required LocalizedText LevelText { get; init; }

    public required LocalizedText NameText { get; init; }

    public required FriendAvatar ProfileAvatar { get; init; }

    public required SceneObject ActivePartnerHolder { get; init; }

    public required SceneObject FuturePartnerHolder { get; init; }

    public required SceneObject RemovedPartnerHolder { get; init; }

    [Inject]
    public void Inject(ILogger logger, IPlayerIconService playerIconService, IFriendsService friendsService) =>
        (_logger, _playerIconService, _friendsService) = (logger, playerIconService, friendsService);

    public override void Initialize(OffersGroup groupData, bool isLastGroup)
    {
        base.Initialize(groupData, isLastGroup);
        if (groupData.Type is not (InvitePartnerConstants.ActivePartnerType or InvitePartnerConstants.FuturePartnerType or PromotionGroupsManagement.RemovedGroup))
            return;

        ActivePartnerHolder.Active = groupData.Type == InvitePartnerConstants.ActivePartnerType;
        FuturePartnerHolder.Active = groupData.Type == InvitePartnerConstants.FuturePartnerType;
        RemovedPartnerHolder.Active = groupData.Type == PromotionGroupsManagement.RemovedGroup;
        if (ActivePartnerHolder.Active)
            ShowPartner(groupData);
    }

    public void OnInviteFriendsClicked() => SignalBus.Get<PromotionInviteFriendsSignal>().Invoke("plus_sign");

    private void ShowPartner(OffersGroup group)
    {
        LevelText.SetLocalization("PARTNER_LEVEL", "Level {0}", group.Progress);
        if (_friendsService.TryGetFriend(group.ID, out var friend) && friend.FriendUserData?.UserPayload != null)
        {
            ProfileAvatar.Show(friend, _playerIconService);
            FriendAvatar.ShowName(NameText, _nameStyle, friend);
            return;
        }

        _logger.Error($"Failed to get partner data from friends service, partner will not display. hash: {group.ID}", InvitePartnerConstants.InvitePartnerTag);
        Owner.Active = false;
    }
}
