/*
 * Binds the services that show a run as single instances, and makes sure that those which listen
 * for signals exist in time. The installer registers types in three groups: assets, world and
 * controls. ExpeditionWorldInfrastructure, bound last, asks for many of them in its constructor,
 * so that resolving it builds them. A service like NonLinearCharacterController subscribes in its
 * own constructor and would hear nothing before it is built.
 */
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.World.Cameras;
using Oravine.Game.Events.Expedition.World.Chapters;
using Oravine.Game.Events.Expedition.World.Characters;
using Oravine.Game.Events.Expedition.World.Fog;
using Oravine.Game.Events.Expedition.World.Hud;
using Oravine.Game.Events.Expedition.World.Items;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Events.Expedition.World.Navigation;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>What shows a run: the chapter with its camera, character and items, and the controls over it.</summary>
public sealed class ExpeditionWorldInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Bound without AsInterfaces, so it is asked for by its class.
        bind.Single<ExpeditionAssetLoader>();
        bind.Single<ExpeditionViewHolderController>().AsInterfaces();
        bind.Single<DefaultCharacterAssetController>().AsInterfaces();
        bind.Single<DefaultUiAssetController>().AsInterfaces();
        bind.Single<SoundAssetController>().AsInterfaces();
        bind.Single<RewardsAssetController>().AsInterfaces();
        bind.Single<NonLinearItemsAssetController>().AsInterfaces();
        bind.Single<NavigationAssetController>().AsInterfaces();
        InstallWorld(bind);
        InstallControls(bind);
        // Its constructor parameters must be known to the container when it is resolved, or none
        // of the listeners is built through it.
        bind.Single<ExpeditionWorldInfrastructure>().AsInterfaces();
    }

    private static void InstallWorld(Container bind)
    {
        bind.Single<ChapterController>().AsInterfaces();
        bind.Single<LoadingProgressController>().AsInterfaces();
        bind.Single<ExpeditionTransitionController>().AsInterfaces();
        bind.Single<NonLinearExpeditionActionManagerRunner>().AsInterfaces();
        bind.Single<SoundController>().AsInterfaces();
        bind.Single<ExpeditionCameraProvider>().AsInterfaces();
        bind.Single<NonLinearChapterInputController>().AsInterfaces();
        bind.Single<PlayerActionController>().AsInterfaces();
        bind.Single<NonLinearExpeditionFogController>().AsInterfaces();
        bind.Single<NavMeshManager>().AsInterfaces();
        // One instance serves the teleport controller and the infrastructure alike, so that the
        // count of moves, the agent and the lock state are the same for both.
        bind.Single<NonLinearCharacterController>().AsInterfaces();
        bind.Single<NonLinearExpeditionTeleportController>().AsInterfaces();
        bind.Single<ExpeditionNavigationPathController>().AsInterfaces();
        bind.Single<ItemStateController>().AsInterfaces();
        bind.Single<InteractionEffectController>().AsInterfaces();
    }

    private static void InstallControls(Container bind)
    {
        bind.Single<ExpeditionHudViewController>().AsInterfaces();
        bind.Single<InfoBarController>().AsInterfaces();
        // The infrastructure's constructor asks for this class itself and not for an interface, so
        // binding it by its interfaces alone would break that.
        bind.Single<MessageController>();
        bind.Single<NonLinearButtonsController>().AsInterfaces();
        bind.Single<NonLinearButtonsFtueController>().AsInterfaces();
        bind.Single<BagController>().AsInterfaces();
        bind.Single<InventoryBagsController>().AsInterfaces();
        bind.Single<DynamicBadgeController>().AsInterfaces();
        // Bound both ways, so that it can be asked for by its class as well as by its interfaces,
        // with one instance behind them.
        bind.Single<ExpeditionBonusKeysInventoryViewController>().AsInterfacesAndSelf();
        bind.Single<NonLinearStageProgressBarController>().AsInterfaces();
        bind.Single<ExpeditionPositionIndicationController>().AsInterfaces();
        bind.Single<NonLinearOutOfCurrencyController>().AsInterfaces();
        bind.Single<NonLinearOutOfCurrencyRuleProvider>().AsInterfaces();
    }
}

/// <summary>Has everybody built who listens for the parts of the scene, before the first of them comes.</summary>
public sealed class ExpeditionWorldInfrastructure : IExpeditionScopedService
{
    /// <summary>
    /// A new service that works just by listening, and that nothing else asks for, needs a
    /// parameter here besides its binding: a binding alone builds nothing. Services that others
    /// take as a dependency, such as the camera provider, can be left out, as they are built when
    /// first needed. InfoTooltipController has no binding in the installer above, so the container
    /// must know it from elsewhere.
    /// </summary>
    public ExpeditionWorldInfrastructure(
        IDefaultCharacterAssetController character, IItemsAssetController items, INavigationAssetController navigation, IChapterController chapter,
        ILoadingProgressController loading, ISoundController sound, INonLinearCharacterController walking, IExpeditionNavigationPathController lines,
        IItemStateController itemStates, IInteractionEffectController effects, IExpeditionHudViewController hud, IInfoBarController infoBar,
        MessageController messages, IExpeditionButtonsController buttons, INonLinearButtonsFtueController buttonsFtue, IBagController bag,
        IInventoryBagsController inventoryBags, IDynamicBadgeController badges, IStageProgressBarController stageProgress, IOutOfCurrencyController outOfCurrency,
        InfoTooltipController infoTooltip)
    {
        // Building them is all that is wanted.
        object[] built =
        [
            character, items, navigation, chapter, loading, sound, walking, lines, itemStates, effects, hud, infoBar, messages, buttons, buttonsFtue, bag,
            inventoryBags, badges, stageProgress, outOfCurrency, infoTooltip,
        ];
        // The references end with the constructor. This class neither keeps nor disposes the
        // services, so their lifetime is the container's concern.
        _ = built;
    }

    /// <summary>
    /// The work was done in the constructor, so there is nothing to await here, and nothing to undo
    /// in DeinitializeAsync.
    /// </summary>
    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync() => Task.CompletedTask;
}
