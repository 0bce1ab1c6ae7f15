using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Home.Profile.Rewards;

namespace Oravine.Game.Home.Profile;

[RootInstaller]
public sealed class ProfileInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CosmeticRewardPresentation>();
        bind.Single<CosmeticAssetResolver>();
        bind.Single<PlayerCosmeticsService>().AsInterfaces().UnlessBound();
        bind.Single<PlayerCredentialsService>().AsInterfaces().UnlessBound();
        bind.Single<CosmeticRewardsService>().AsInterfaces();
        bind.Single<CosmeticRewardPopupService>().AsInterfaces();
        bind.Single<ProfileHeaderDataProvider>();
        bind.Single<ProfileTeams>();
        bind.Single<ProfilePresenter>().AsInterfaces();
        bind.Single<LiveEventStatSender>();
        bind.Single<ProfileDisplayService>().AsInterfaces();
        bind.Single<SocialProfileUpdateService>().AsInterfaces();
        bind.Single<SocialProfileAnalyticsService>().AsInterfaces();
        bind.Single<ProfanityWordsProvider>().AsInterfaces();
        bind.Single<ProfileParameters>().AsInterfaces();
    }
}
