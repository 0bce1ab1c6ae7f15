/*
 * Binds the profile's services in three root installers: the profile itself, the cosmetic rewards
 * and the reporting on social profiles. A start-up command then uses the same container to prepare
 * the cosmetic assets and to publish two services through ServiceLocator. The bindings only
 * declare what can be resolved; the command is what awaits loading, so it has to run after the
 * installers.
 */
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile.Rewards;

namespace Oravine.Game.Home.Profile;

[RootInstaller]
public sealed class ProfileInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // UnlessBound lets a binding that is already there stand, for this service and the next.
        bind.Single<PlayerCosmeticsService>().AsInterfaces().UnlessBound();
        bind.Single<PlayerCredentialsService>().AsInterfaces().UnlessBound();
        bind.Single<ProfileHeaderDataProvider>().AsInterfaces();
        bind.Single<ProfileTeams>();
        bind.Single<ProfilePresenter>().AsInterfaces();
        bind.Single<LiveEventStatSender>();
        bind.Single<ProfileDisplayService>().AsInterfaces();
        bind.Single<ProfileAnalyticsService>().AsInterfaces();
        bind.Single<ProfanityWordsProvider>().AsInterfaces();
        bind.Single<ProfileParameters>().AsInterfaces();
    }
}

[RootInstaller]
public sealed class AvatarAssetsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CosmeticRewardPresentation>();
        // The start-up command resolves this class by its own type, so its interfaces alone would
        // not do.
        bind.Single<CosmeticAssetResolver>().AsInterfacesAndSelf();
        bind.Single<CosmeticRewardsService>().AsInterfaces();
        bind.Single<CosmeticRewardPopupService>().AsInterfaces();
    }
}

[RootInstaller]
public sealed class SocialProfileInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<SocialProfileUpdateService>().AsInterfacesAndSelf();
        bind.Single<SocialProfileAnalyticsService>().AsInterfaces();
        bind.Single<SocialProfileMetricsService>().AsInterfaces();
    }
}

/// <summary>Has the player's name and cosmetics ready before any other service starts.</summary>
public sealed class InitializePlayerCredentialsServiceCommand(Container services) : ICommand
{
    public async Task ExecuteAsync()
    {
        // Awaited before the two additions, so that this command publishes neither service while
        // the assets are still loading. If loading throws, neither is added.
        await services.Resolve<CosmeticAssetResolver>().InitializeAsync();
        ServiceLocator.Add(services.Resolve<IPlayerCredentialsService>());
        ServiceLocator.Add(services.Resolve<ICosmeticsService>());
    }
}
