using Oravine.Game.Economy.Promotions;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>A partner counts only while the player's friends include them, with a profile.</summary>
public sealed class InvitePartnerGroupsValidator(IFriendsService friendsService) : IPromotionGroupsValidator
{
    public string ValidatorEventType => InvitePartnerConstants.InvitePartnerTag;

    public bool IsValid(OffersGroup group) => friendsService.TryGetFriend(group.ID, out var friend) && friend.FriendUserData?.UserPayload != null;
}
