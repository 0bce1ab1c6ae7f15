using Oravine.Game.Home.Social.InvitePartner.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Home.Social.InvitePartner;

[RootInstaller]
public sealed class InvitePartnerInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InvitePartnerDataModel>().AsInterfacesAndSelf().With(nameof(InvitePartnerDataModel));
        bind.Single<InvitePartnerGroupsValidator>().AsInterfacesAndSelf();
        bind.Single<InvitePartnerProvider>().AsInterfaces();
        bind.Single<InvitePartnerLevelProvider>().AsInterfaces();
        bind.Single<InvitePartnerMetricsService>().AsInterfaces();
        bind.Single<InvitePartnerAnalyticsService>().AsInterfaces();

        bind.Single<InvitePartnerTutorialAssetsProvider>().AsInterfaces();
        bind.Single<InvitePartnerTriggersValidator>().AsInterfaces();
        bind.Single<InvitePartnerInputLockController>().AsInterfaces();
        bind.Single<InvitePartnerTutorialFlowService>();
        bind.Single<TutorialFlowController<InvitePartnerTutorialFlowService>>();
        bind.Single<InvitePartnerTutorialFlowController>().AsInterfaces();
    }
}
