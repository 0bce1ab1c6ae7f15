/*
 * Binds the services that tie the expedition to the rest of the game, each as a single instance.
 * Install runs three groups, for the host, the progress and the lobby, and then binds what belongs
 * to none of them. ExpeditionInstaller runs it first of its five installers, and only if nobody
 * has bound IExpeditionService yet, so these bindings come all together or not at all. The ending
 * of each line decides under which types a service can be asked for: its interfaces, its own class
 * or both.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.Host;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Lobby;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition;

/// <summary>What makes the expedition an event of this game: its progress, its chapters, its place in the lobby.</summary>
public sealed class ExpeditionMigrationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        InstallHost(bind);
        InstallProgress(bind);
        InstallLobby(bind);
        // Bound under its own class as well as its interfaces, so both ways of asking lead to the
        // same instance. Dropping the class here would break whoever asks for it by class.
        bind.Single<ExpeditionCancellationTokenProvider>().AsInterfacesAndSelf();
        bind.Single<ExpeditionConfigService>().AsInterfaces();
        bind.Single<ExpeditionActiveEvent>().AsInterfaces();
        // Has no interface binding, so it has to be asked for by its class, like the asset loader
        // below.
        bind.Single<ExpeditionEventEnd>();
        bind.Single<ExpeditionLiveOpRegistry>().AsInterfaces();
        bind.Single<ExpeditionAssetsRegistry>().AsInterfaces();
        bind.Single<EntryMapperExpedition>().AsInterfaces();
        bind.Single<OvExpeditionAssetLoader>();
        bind.Single<MultiTouchService>().AsInterfacesAndSelf();
        bind.Single<MonoUpdateTicker>().AsInterfaces();
        // The two signals are part of the type: one opens the tooltip, the other closes it.
        // ExpeditionPauseService raises the closing one when a run pauses, so another signal type
        // here would leave the tooltip open over a paused run.
        bind.Single<TooltipService<ShowExpeditionToolTipSignal, CloseExpeditionToolTipSignal>>().AsInterfaces();
    }

    /// <summary>
    /// Services that stand between the expedition and the game around it. EnterInitializationPhase
    /// and EnterFinalizationPhase, for example, get the environment service from here to change the
    /// view.
    /// </summary>
    private static void InstallHost(Container bind)
    {
        bind.Single<ExpeditionOfflineService>().AsInterfaces();
        bind.Single<ExpeditionEnvironmentService>().AsInterfaces();
        bind.Single<ExpeditionErrorPopupHandler>().AsInterfaces();
        bind.Single<SimpleLoggerErrorReporter>().AsInterfaces();
        bind.Single<AreaManagementService>().AsInterfaces();
        bind.Single<CommonResponseService>().AsInterfaces();
        bind.Single<ActionManager>().AsInterfaces();
        bind.Single<ExpeditionTutorialService>().AsInterfaces();
        bind.Single<GenericCurrencyService>().AsInterfaces();
        bind.Single<InventoryService>().AsInterfaces();
        bind.Single<BalanceManager>().AsInterfaces();
    }

    private static void InstallProgress(Container bind)
    {
        // Hands the model its own class name as a text. Renaming the class changes that text too,
        // so check what the model does with it first.
        bind.Single<ExpeditionDataModel>().AsInterfacesAndSelf().With(nameof(ExpeditionDataModel));
        // Makes player data models by a text key. The factory is single, while the models it gives
        // out are one for each key.
        bind.Single<CachedFactory<string, ExpeditionPlayerDataModel>>();
        bind.Single<ExpeditionPurses>();
        bind.Single<ExpeditionStateService>().AsInterfaces();
        bind.Single<InteractionsTracker>().AsInterfacesAndSelf();
        bind.Single<ExpeditionProgressBarDataHandler>().AsInterfaces();
        bind.Single<ExpeditionDataProvider>().AsInterfaces();
        bind.Single<MiniGameNetwork>().AsInterfaces();
        bind.Single<ExpeditionProgressionController>().AsInterfaces();
        bind.Single<TempArchivedChapterFetcher>().AsInterfaces();
        bind.Single<ExpeditionChaptersFetcher>().AsInterfaces();
        bind.Single<ExpeditionChaptersController>().AsInterfaces();
        bind.Single<ExpeditionChapterAchievementsActivator>().AsInterfaces();
        bind.Single<ExpeditionFinishedTasks>();
        bind.Single<ExpeditionProgressBarService>().AsInterfaces();
        bind.Single<ExpeditionAnalyticsDataProvider>().AsInterfaces();
        // Both the class and its interfaces lead to this one instance, so what it has recorded is
        // shared by all who report through it.
        bind.Single<NonLinearExpeditionAnalyticsProvider>().AsInterfacesAndSelf();
        bind.Single<ExpeditionAnalyticsService>().AsInterfaces();
        bind.Single<ExpeditionMetricsReporter>().AsInterfaces();
        bind.Single<ExpeditionLiveOpDecorator>().AsInterfaces();
    }

    /// <summary>
    /// What the player meets outside a run. HighlightExpeditionBadgeAction, for one, asks the view
    /// controller whether the badge is shown before it points there.
    /// </summary>
    private static void InstallLobby(Container bind)
    {
        bind.Single<ExpeditionViewController>().AsInterfaces();
        bind.Single<MetaBadgeNotificationsController>().AsInterfaces();
        bind.Single<ExpeditionAchNavigationController>().AsInterfaces();
        bind.Single<ExpeditionBlockController>().AsInterfaces();
        bind.Single<ExpeditionGlowController>().AsInterfaces();
        bind.Single<VqExpeditionHudPresentationController>().AsInterfaces();
    }
}
