using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Cave;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Events.Expedition.Cave;

/// <param name="BombCurrencyName">What the item pays for the cave.</param>
public sealed record CaveBombTooltipComponentData(string BombCurrencyName, string ExpeditionCurrencyName) : IDynamicUiComponentData;

/// <inheritdoc cref="ICaveTooltipOverrideProvider"/>
public sealed class CaveTooltipOverrideProvider(
    TutorialsDataModel tutorials, INonLinearExpeditionInfoModel infoModel, IItemsAssetController itemsAssetController, IInteractionTooltipController tooltipController, ILogger logger,
    IMiniGameCurrencyController currencyController, IMiniGameLiveOpAssetController assetController, IMiniGameStagesController stagesController, string eventId,
    bool shouldShowTutorial) : ICaveTooltipOverrideProvider, ITooltipOverrideProvider
{
    private readonly Subscriptions _subscriptions = new();

    public void Initialize()
    {
        if (!shouldShowTutorial)
            return;
        if (!IsMarked(CaveConst.CaveInfoPopupFtueShown))
        {
            _subscriptions
                .On<CaveInfoPopupFtueShownSignal>(() => Mark(CaveConst.CaveInfoPopupFtueShown))
                .On(SignalBus.Get<ExpeditionInteractionRewardsClaimedSignal>(), OnRewardsClaimed);
        }

        if (!IsMarked(CaveConst.CaveMapTooltipFtueShown))
            tooltipController.RegisterTooltipOverrideProvider(this);
    }

    public void Deinitialize()
    {
        tooltipController.UnregisterTooltipOverrideProvider(this);
        _subscriptions.Clear();
    }

    public bool TryGetOverrideTooltip(
        string? interactionId, SceneObject target, ExpeditionItemStateHolder holder, [NotNullWhen(true)] out TooltipOverrideData? customTooltip)
    {
        customTooltip = null;
        if (IsMarked(CaveConst.CaveMapTooltipFtueShown) || interactionId == null || !PaysBombs(interactionId) || !infoModel.IsAvailableInteraction(interactionId)
            || FindTooltip(interactionId) is not { } asset)
            return false;

        var bombs = new CaveBombTooltipComponentData(currencyController.DynamicCurrencyName ?? "", "expedition_currency");
        customTooltip = new(
            asset, new(CaveConst.BombTooltipSource, interactionId, [bombs], new()), ExpeditionTooltipType.ActivityObstacle, ShouldCloseByClick: true, ShowRegularTooltipAfterClose: true);
        Mark(CaveConst.CaveMapTooltipFtueShown);
        tooltipController.UnregisterTooltipOverrideProvider(this);
        return true;
    }

    private void OnRewardsClaimed(string interactionId)
    {
        if (!stagesController.IsCompletedAllStages && !IsMarked(CaveConst.CaveInfoPopupFtueShown) && PaysBombs(interactionId))
            SignalBus.Get<MiniGameShowPopupSignal>().Invoke(eventId, "BombCollected");
    }

    private bool PaysBombs(string interactionId) =>
        infoModel.GetInteractionDataById(interactionId)?.Rewards?.Rewards.Exists(reward => reward.Name == currencyController.DynamicCurrencyName) == true;

    private IAsset? FindTooltip(string interactionId)
    {
        if (infoModel.GetInteractionInfo(interactionId) is not { } interaction)
            return null;
        if (itemsAssetController.GetSpawnHolderById(interaction.SpawnId) is not { } spawn)
            return Fail($"Cannot find spawn holder for interaction {interactionId}");
        if (spawn.ItemContainer == null)
            return Fail($"ItemContainer is null for interaction {interactionId}");
        return assetController.TryGetAsset(CaveConst.BombTooltipAssetKey, out var asset) ? asset : Fail($"Cannot find tooltip asset with key {CaveConst.BombTooltipAssetKey}");
    }

    private IAsset? Fail(string error)
    {
        logger.Error(error, CaveConst.LogTag);
        return null;
    }

    private bool IsMarked(string mark) => tutorials.GetMetaData(CaveConst.FeatureName, mark, defaultValue: false);

    private void Mark(string mark) => tutorials.SetMetaData(CaveConst.FeatureName, mark, true);
}

public sealed class CaveTooltipOverrideProviderFactory(Container container) : ICaveTooltipOverrideProviderFactory
{
    public ICaveTooltipOverrideProvider Create(
        IMiniGameCurrencyController currencyController, IMiniGameLiveOpAssetController assetController, IMiniGameStagesController stagesController, string eventId,
        bool shouldShowTutorial) => container.Create<CaveTooltipOverrideProvider>(currencyController, assetController, stagesController, eventId, shouldShowTutorial);
}
