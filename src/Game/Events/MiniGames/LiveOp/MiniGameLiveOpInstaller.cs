/*
 * Binds the services that mini-game events share, among them the lookup of kinds and the factories
 * the event controller takes. Most are bound by their interfaces, while MiniGameKinds is bound as
 * a class because the factories ask for it as such.
 */
using Oravine.Game.Events.MiniGames.Currencies;
using Oravine.Game.Events.MiniGames.Reports;
using Oravine.Game.Events.MiniGames.Rewards;

namespace Oravine.Game.Events.MiniGames.LiveOp;

[RootInstaller]
public sealed class MiniGameLiveOpInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<MiniGameLiveOpRegistry>().AsInterfaces();
        // This must be a single instance: the ending event and the next one meet in its dictionary
        // of hide tasks.
        bind.Single<MiniGameIconTransitionCoordinator>().AsInterfaces();
        bind.Single<MiniGameKinds>();
        bind.Single<MiniGameStrategyFactory>().AsInterfaces();
        bind.Single<MiniGameRewardsControllerFactory>().AsInterfaces();
        bind.Single<MiniGameStagesControllerFactory>().AsInterfaces();
        bind.Single<MiniGameCurrencyControllerFactory>().AsInterfaces();
        bind.Single<MiniGameAnalyticsControllerFactory>().AsInterfaces();
        bind.Single<MiniGameLevelRewards>();
        // Transient, so each request gets a new one, unlike the single instances around it.
        bind.Transient<UnclaimedClaim>();
        bind.Single<MiniGameAnalyticsService>().AsInterfaces();
        bind.Single<MiniGameMetricsService>().AsInterfaces();
    }
}
