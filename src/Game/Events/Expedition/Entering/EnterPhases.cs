using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Entering;

/// <summary>Fetches where the player stands.</summary>
public sealed class EnterDataPhase(INonLinearExpeditionNetworkManager network, IStageRewards stageRewards) : IEnterPhase
{
    public EnterPhaseTag Tag => EnterPhaseTag.DataPhase;

    public async Task<bool> Execute()
    {
        if (!await network.UpdateGameData(isExpeditionEnter: true))
            return false;

        // The game may have ended between a stage's last step and its reward.
        stageRewards.GrantForPassedGates();
        return true;
    }
}

/// <summary>Loads what the first sight of the chapter needs.</summary>
public sealed class EnterAssetPreloadPhase(
    ExpeditionStateModel stateModel, IExpeditionAssetsManager assets, IExpeditionViewHolderController viewHolder) : IEnterPhase
{
    public EnterPhaseTag Tag => EnterPhaseTag.AssetsPreloadPhase;

    /// <summary>The work was done once, well or not.</summary>
    public bool IsReady { get; private set; }

    public async Task<bool> Execute()
    {
        var visit = stateModel.Visit;
        var results = await Task.WhenAll(viewHolder.InstantiateAsync(), assets.PreloadAssets());
        IsReady = true;

        // The run was closed meanwhile, and this came too late to be taken down with the rest.
        if (visit.IsOver)
            assets.Unload();
        return results.All(succeeded => succeeded);
    }
}

/// <summary>Changes from the lobby to the expedition, behind a curtain.</summary>
public sealed class EnterInitializationPhase(
    ExpeditionStateModel stateModel, IExpeditionTransitionController transition, IExpeditionEnvironmentService environment,
    IExpeditionInputInitializer input) : IEnterPhase
{
    public EnterPhaseTag Tag => EnterPhaseTag.Initialization;

    public async Task<bool> Execute()
    {
        if (!await stateModel.Visit.Until(transition.ShowTransition()))
            return false;
        environment.EnterToExpeditionView();
        return await input.Initialize();
    }
}

/// <summary>Builds the chapter.</summary>
public sealed class EnterAssetsPhase(IExpeditionAssetsManager assets) : IEnterPhase
{
    public EnterPhaseTag Tag => EnterPhaseTag.AssetsPhase;

    public Task<bool> Execute() => assets.PrepareAssets();
}

/// <summary>Puts character and camera in their places and fills the bar.</summary>
public sealed class EnterLoadingCompletionPhase(
    INonLinearCharacterController character, INonLinearChapterInputController camera, ILoadingProgressController loadingProgress,
    IExpeditionAnalyticsProvider analytics) : IEnterPhase
{
    public EnterPhaseTag Tag => EnterPhaseTag.LoadingCompletion;

    public async Task<bool> Execute()
    {
        character.SetStartPosition();
        character.RunIdleAnimation();
        camera.SetCameraPosition();
        await loadingProgress.CompleteLoadingProcess();
        analytics.TrackExpeditionLoading(TimestampType.ENTER_EXPEDITION);
        return true;
    }
}

/// <summary>Opens the curtain.</summary>
public sealed class EnterFinalizationPhase(
    ExpeditionStateModel stateModel, ISoundController sound, IExpeditionTransitionController transition, IExpeditionEnvironmentService environment,
    IExpeditionLoadingPopupController loadingPopup, IChapterController chapter, INonLinearChapterInputController camera,
    IExpeditionAnalyticsProvider analytics) : IEnterPhase
{
    public EnterPhaseTag Tag => EnterPhaseTag.Finalization;

    public async Task<bool> Execute()
    {
        var visit = stateModel.Visit;
        sound.PlayExpeditionMusic();
        await visit.Until(Wait.NextFrame());
        transition.HideTransition().Forget();
        environment.StartExpeditionSequence();
        await visit.Until(loadingPopup.CloseAsync(unloadBundleAfterClose: true));
        await visit.Until(chapter.RunEnterToExpeditionScenario());
        await visit.Until(camera.StartCameraFlyBack());
        analytics.TrackExpeditionOpened();
        return true;
    }
}
