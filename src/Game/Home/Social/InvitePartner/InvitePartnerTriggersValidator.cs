using Oravine.Game.Economy.Promotions;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>The tutorial of the invitation to a partner.</summary>
public interface IInvitePartnerTutorialFlowController
{
    bool ShouldBlockTriggers { get; }
}

/// <summary>Keeps the invitation's promotion from opening while its tutorial runs.</summary>
public sealed class InvitePartnerTriggersValidator(IReadOnlyList<IInvitePartnerTutorialFlowController> tutorials) : IPromotionTriggersValidator
{
    public string ValidatorEventType => InvitePartnerConstants.InvitePartnerTag;

    public bool IsValid() => !tutorials.Any(tutorial => tutorial.ShouldBlockTriggers);
}
