using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;

namespace Oravine.Game.Home.Social.InvitePartner;

public sealed class InvitePartnerPopUpOpenedSignal : Signal;

public sealed class InvitePartnerPopUpClosedSignal : Signal;

/// <summary>The player has seen the partners of the pop-up.</summary>
public sealed class InvitePartnerSeenGroupChangedSignal : Signal;

/// <summary>The player sees a partner for the first time: the event, and the partner's hashed id.</summary>
public sealed class PartnerAddedToPartnerListSignal : Signal<PromotionViewData, string>;

/// <summary>The player sees for the first time that a partner is gone.</summary>
public sealed class PartnerRemovedSignal : Signal<PromotionViewData>;

/// <summary>The player wants to invite somebody into an open place: the name of the button.</summary>
public sealed class PromotionInviteFriendsSignal : Signal<string>;
