/*
 * Registers the classes of a run with the container, grouped by the part they play. Most are bound
 * by their interfaces, so classes such as the network manager get models and helpers through their
 * constructors without knowing the concrete types. State flows and phases are bound many to one
 * interface, which marks them as members of a family. NonLinearExpeditionInfrastructure, at the
 * end, names in its constructor the services that are to exist before the run goes on.
 */
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Entering;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition;

/// <summary>
/// Puts a run together: its service, models, flows and phases. The world, the pop-ups and the event itself are bound
/// by installers in their own folders, into the same container. Models are made new in the order in which they stand here.
/// </summary>
public sealed class NonLinearExpeditionInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Bound by its own type as well as its interfaces, so it can be asked for either way; with
        // AsInterfaces alone, only the interfaces are named.
        bind.Single<NonLinearExpeditionService>().AsInterfacesAndSelf();
        bind.Single<ExpeditionPauseService>().AsInterfacesAndSelf();
        bind.Single<ExpeditionFacade>().AsInterfaces();
        // Has no interface binding; whoever needs it asks for the class itself.
        bind.Single<ExpeditionStateModel>();
        InstallModels(bind);
        InstallManagers(bind);
        InstallSelection(bind);
        InstallFlows(bind);
        InstallPhases(bind);
        bind.Single<NonLinearExpeditionInfrastructure>();
        InstallInput(bind);
    }

    /// <summary>
    /// ExpeditionChildFeatureModel also implements IUpdatableFromEnterProxy, through which it is
    /// emptied on entering. ExpeditionExternalModel and NonLinearTeleportModel do not implement it:
    /// the progress bar id lasts until the next state answer replaces it, and the chosen chapter
    /// until it is set again or reset.
    /// </summary>
    private static void InstallModels(Container bind)
    {
        bind.Single<NonLinearExpeditionInfoModel>().AsInterfaces();
        bind.Single<ExpeditionChildFeatureModel>().AsInterfaces();
        bind.Single<ExpeditionEventModel>().AsInterfaces();
        bind.Single<NonLinearExpeditionInventoryModel>().AsInterfaces();
        bind.Single<NonLinearExpeditionRewardsModel>().AsInterfaces();
        bind.Single<ExpeditionExternalModel>().AsInterfaces();
        bind.Single<ExpeditionNavigationModel>().AsInterfaces();
        bind.Single<NonLinearTeleportModel>().AsInterfaces();
    }

    private static void InstallManagers(Container bind)
    {
        bind.Single<NonLinearExpeditionInventoryManager>().AsInterfaces();
        bind.Single<NonLinearExpeditionAssetsManager>().AsInterfaces();
        // The network manager asks this one at each interaction whether to leave out the request.
        // A replacement whose IgnoreProgressRequest is true makes interactions complete without
        // the server.
        bind.Single<DummyNonLinearExpeditionCheatsManager>().AsInterfaces();
        // Has to be a single instance under both its interfaces: MakeInteraction stores the answer
        // in a field, and ApplyLastPlayResponseData must find it there, whichever interface the
        // caller holds.
        bind.Single<NonLinearExpeditionNetworkManager>().AsInterfaces();
        bind.Single<ExpeditionRewardsCollectionManager>().AsInterfaces();
        bind.Single<MaterialsImmediateExpeditionRewardProvider>().AsInterfaces();
        bind.Single<StageRewards>().AsInterfaces();
        bind.Single<ExpeditionLogger>().AsInterfaces();
        bind.Single<ExpeditionHandledErrorLogger>().AsInterfaces();
        bind.Single<ExpeditionInteractionTooltipHelper>();
        bind.Single<ScrollAnalyticsTracker>().AsInterfaces();
        bind.Single<ZoomAnalyticsTracker>().AsInterfaces();
        bind.Single<TasksSequenceRunner>().AsInterfaces();
    }

    /// <summary>
    /// Lookups that implement INonLinearInteractionLookupByFilter are taken together as a list by
    /// NonLinearExpeditionInfrastructure, so a further one needs only that interface and a line
    /// here.
    /// </summary>
    private static void InstallSelection(Container bind)
    {
        bind.Single<NonLinearExpeditionInteractionSelectionManager>().AsInterfaces();
        bind.Single<NonLinearInteractionLookupByAsset>().AsInterfaces();
        bind.Single<NonLinearInteractionLookupByReward>().AsInterfaces();
        bind.Single<NonLinearInteractionLookupByStagePoints>().AsInterfaces();
        bind.Single<NonLinearInteractionLookupByType>().AsInterfaces();
        bind.Single<NonLinearExpeditionInteractionRouteLookup>().AsInterfaces();
        bind.Single<NonLinearExpeditionInteractionLookup>().AsInterfaces();
    }

    /// <summary>One for each state.</summary>
    private static void InstallFlows(Container bind)
    {
        // Flows are bound only as IExpeditionStateFlow, so a new one needs the same binding to be
        // counted among them, and none is offered under its own class.
        bind.Single<EnterStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<FirstFtueStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearIdleStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<UnpausedStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<PausedStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<CloseStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<EndEventCloseStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<FlyBackStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearInteractionStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<AbortedStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearCompletedStateFlow>().As<IExpeditionStateFlow>();
        // Not a flow, though it stands among them: it is bound without IExpeditionStateFlow and is
        // asked for by its class.
        bind.Single<ChapterCover>();
        bind.Single<NonLinearNextChapterStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<ChapterEnteredStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NextChapterEnteredStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearWorldMapStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearEnteredChildFeatureStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearExitedChildFeatureStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearInteractionNavigationStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearTeleportStateFlow>().As<IExpeditionStateFlow>();
        bind.Single<NonLinearChapterTransitionFlow>().As<IExpeditionStateFlow>();
        bind.Single<TeleportFailedStateFlow>().As<IExpeditionStateFlow>();
        // Also no flow itself, and so bound without the shared interface.
        bind.Single<StateFlowTransitionRegister>();
    }

    /// <summary>
    /// Binds two families that differ only by interface: IEnterPhase for entering and
    /// IInteractionPhase for an interaction. A phase bound to the wrong one would land in the other
    /// sequence, provided it implements both, and would not compile or resolve otherwise.
    /// </summary>
    private static void InstallPhases(Container bind)
    {
        bind.Single<EnterInitializationPhase>().As<IEnterPhase>();
        bind.Single<EnterDataPhase>().As<IEnterPhase>();
        bind.Single<EnterAssetsPhase>().As<IEnterPhase>();
        bind.Single<EnterLoadingCompletionPhase>().As<IEnterPhase>();
        bind.Single<EnterFinalizationPhase>().As<IEnterPhase>();
        // Unlike the other enter phases it can also be asked for by its class.
        bind.Single<EnterAssetPreloadPhase>().AsInterfacesAndSelf();

        bind.Single<NonLinearInteractionCheckChapterEndPhase>().As<IInteractionPhase>();
        bind.Single<NonLinearInteractionEventCompletedPhase>().As<IInteractionPhase>();
        bind.Single<NonLinearInteractionStartPhase>().As<IInteractionPhase>();
        bind.Single<InteractionRewardingPhase>().As<IInteractionPhase>();
        bind.Single<NonLinearInteractionUpdateStageProgressPhase>().As<IInteractionPhase>();
        bind.Single<NonLinearInteractionStageCompletePhase>().As<IInteractionPhase>();
        bind.Single<NonLinearInteractionPushAchievementPopupPhase>().As<IInteractionPhase>();
        bind.Single<InteractionFinishInteractionPhase>().As<IInteractionPhase>();
        bind.Single<NonLinearInteractionMovementPhase>().As<IInteractionPhase>();
        bind.Single<NonLinearInteractionNextItemPhase>().As<IInteractionPhase>();
    }

    /// <summary>
    /// The config provider is offered only as IInputConfigProvider, while the other two can be
    /// asked for by class as well.
    /// </summary>
    private static void InstallInput(Container bind)
    {
        bind.Single<ExpeditionInputConfigProvider>().As<IInputConfigProvider>();
        bind.Single<ActionsHandler>().AsInterfacesAndSelf();
        bind.Single<ExpeditionInputInitializer>().AsInterfacesAndSelf();
    }
}

/// <summary>Whoever asks for it has the run's groundwork built beforehand.</summary>
public sealed class NonLinearExpeditionInfrastructure
{
    /// <summary>
    /// The parameter list is what decides which services are built early: the container must create
    /// each argument, along with what that argument itself depends on, before this body can run.
    /// The network manager alone brings in the info, event, external and rewards models and the
    /// inventory. To have another service built beforehand, add it as a parameter.
    /// </summary>
    public NonLinearExpeditionInfrastructure(
        IExpeditionAssetsManager assets, INonLinearExpeditionCheatsManager cheats, INonLinearExpeditionNetworkManager network, IExpeditionLogger logger,
        IExpeditionHandledErrorLogger handledErrors, IReadOnlyList<INonLinearInteractionLookupByFilter> lookups)
    {
        // Building them is all that is wanted.
        _ = (assets, cheats, network, logger, handledErrors, lookups);
    }
}
