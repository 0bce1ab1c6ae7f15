using Oravine.Game.Economy.Promotions;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>The tutorial of the invitation to a partner.</summary>
public interface IInvitePartnerTutorialFlowController
{
    bool ShouldBlockTriggers { get; }
}

/// <summary>Keeps the invitation's promotion from opening while its tutorial runs.</summary>
public sealed class InvitePartnerTriggersValidator(IInvitePartnerTutorialFlowController tutorial) : IPromotionTriggersValidator
{
    public string ValidatorEventType => InvitePartnerConstants.InvitePartnerTag;

    public bool IsValid() => !tutorial.ShouldBlockTriggers;
}
