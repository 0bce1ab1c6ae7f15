using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Interactions;

/// <summary>Gives the item its next look, and lifts the fog that the interaction has held.</summary>
public sealed class InteractionFinishInteractionPhase(
    IItemsAssetController items, IItemStateController itemStates, IInteractionEffectController effects, IExpeditionFogController fog,
    ITasksSequenceRunner sequences) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.Finish;

    public async Task Execute(InteractionExecutionData data)
    {
        var info = data.InteractionInfo;
        if (!await data.Visit.Until(items.UpdateAssetBySpawnId(info.SpawnId)))
        {
            data.NextState = ExpeditionState.ABORTED;
            return;
        }

        if (info.ProgressIndex < info.ProgressTargetIndex)
        {
            await data.Visit.Until(itemStates.FinishReplacingState(info.SpawnId));
        }
        else
        {
            itemStates.FinishReplacingState(info.SpawnId).Forget();
            await data.Visit.Until(sequences.WaitForAll(info.SpawnId));
            await data.Visit.Until(fog.RemoveFogByInteractionId(data.InteractionId));
        }

        FinishInteractionEffectAsync(data.InteractionId).Forget();
    }

    public async Task FinishInteractionEffectAsync(string interactionId)
    {
        await effects.FinishInteraction();
        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("interaction_completed", interactionId));
    }
}

/// <summary>Shows the rewards, while the run goes on.</summary>
public sealed class InteractionRewardingPhase(
    IInfoBarController infoBar, IExpeditionViewController view, IExpeditionRewardsCollectionManager rewardsCollection,
    IExpeditionAnalyticsProvider analytics, IExpeditionInfoModel infoModel) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.Rewarding;

    public Task Execute(InteractionExecutionData data)
    {
        ProcessRewardsFromInteraction(data).Forget();
        return Task.CompletedTask;
    }

    public async Task ProcessRewardsFromInteraction(InteractionExecutionData data)
    {
        await ClaimReward(data);
        SignalBus.Get<ExpeditionInteractionRewardsClaimedSignal>().Invoke(data.InteractionId);
        infoBar.UpdateEventCurrencyAmount();
        var underTheFog = data.RevealedSpawns.Select(infoModel.GetInteractionInfoBySpawnId).OfType<Chapters.InteractionInfo>();
        analytics.TrackInteractionCompleted(data.InteractionId, underTheFog.Select(info => info.IdInfo.InteractionId).ToHashSet());
        view.UpdateCurrencyVisualizer();
    }

    public Task ClaimReward(InteractionExecutionData data) => rewardsCollection.PlayRewardsClaim(data);
}

/// <summary>The character rests.</summary>
public sealed class NonLinearInteractionMovementPhase(INonLinearCharacterController character) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.Movement;

    public Task Execute(InteractionExecutionData data)
    {
        character.RunIdleAnimation();
        return Task.CompletedTask;
    }
}

/// <summary>Uncovers what the interaction has opened, and ends it.</summary>
public sealed class NonLinearInteractionNextItemPhase(
    ExpeditionStateModel stateModel, INonLinearExpeditionInfoModel infoModel, IExpeditionFogController fog, IItemsAssetController items,
    IExpeditionLogger logger, IExpeditionHandledErrorLogger handledErrors) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.NextInteraction;

    public async Task Execute(InteractionExecutionData data)
    {
        if (await data.Visit.Until(RemoveFogByCompletedInteractions(data)))
        {
            SignalBus.Get<ExpeditionInteractionCompleted>().Invoke(data.InteractionId);
            stateModel.ChangeState(ExpeditionState.IDLE);
        }
        else
        {
            logger.LogError("It's not possible to instantiate interactions from the fog of completed interactions.");
            stateModel.ChangeState(ExpeditionState.ABORTED);
        }
    }

    /// <summary>False when something that comes out of the fog can't be shown; then the fog stays.</summary>
    public async Task<bool> RemoveFogByCompletedInteractions(InteractionExecutionData data)
    {
        HashSet<string> toReveal = [];
        List<string> clearing = [];
        foreach (var id in infoModel.LastCompletedInteractions.Where(id => id != data.InteractionId))
        {
            if (fog.PrepareSpawnsToReveal(id) is not { Count: > 0 } hidden)
                continue;
            toReveal.UnionWith(hidden);
            clearing.Add(id);
        }

        // What is open should be seen, whatever the chapter's fog says.
        foreach (var open in infoModel.NextAvailableInteractions.Values)
        {
            if (items.GetSpawnHolderById(open.SpawnId) is not { IsHiddenByFog: true })
                continue;
            toReveal.Add(open.SpawnId);
            handledErrors.TryTrackFogRemovingError(data.InteractionId, open, infoModel.CurrentChapterAssetKey);
        }

        if (toReveal.Count == 0)
            return true;

        data.RevealedSpawns.UnionWith(toReveal);
        var shown = await Task.WhenAll(toReveal.Select(items.UpdateAssetBySpawnId));
        if (!shown.All(succeeded => succeeded))
            return false;
        foreach (var id in clearing)
            fog.RemoveFogByInteractionId(id).Forget();
        return true;
    }
}
