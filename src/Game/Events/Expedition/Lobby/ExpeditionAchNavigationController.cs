using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>A tap on an open task of the chapter leads to the item that it is about.</summary>
public sealed class ExpeditionAchNavigationController(
    IExpeditionInteractionLookup interactionLookup, IExpeditionMediatorController mediator, ExpeditionStateModel stateModel) : IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<PromotionLockOfferClickedSignal>(), OnTaskClicked);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnTaskClicked(PromotionLockOfferClickedPayload clicked)
    {
        if (mediator.GetAchMissionData(clicked.PromotionId, clicked.OfferId) is not { } mission || mission.Progress >= mission.Target)
            return;

        SignalBus.Get<PromotionClosePopupSignal>().Invoke(new(clicked.PromotionId));
        var isTriggered = interactionLookup.TryLookupInteractionsByFilter(
            ExpeditionNavigationSources.EXTERNAL, InteractionLookupFilterType.ASSET_NAME, mission.AssetName);
        var target = interactionLookup.GetMatchedInteractionsByFilter(InteractionLookupFilterType.ASSET_NAME, mission.AssetName).FirstOrDefault();
        SignalBus.Get<ExpeditionAchievementTaskClickedSignal>().Invoke(new(target, isTriggered, mission.AssetName));
        if (stateModel.InGame)
            stateModel.NavigateToInteraction();
    }
}
