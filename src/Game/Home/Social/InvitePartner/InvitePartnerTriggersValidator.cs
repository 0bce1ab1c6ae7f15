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
    public const string EventType = "invite_partner";

    public string ValidatorEventType => EventType;

    public bool IsValid() => !tutorials.Any(tutorial => tutorial.ShouldBlockTriggers);
}

[RootInstaller]
public sealed class InvitePartnerTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InvitePartnerTutorialAssetsProvider>().AsInterfaces();
        bind.Single<InvitePartnerTriggersValidator>().AsInterfaces();
    }
}
