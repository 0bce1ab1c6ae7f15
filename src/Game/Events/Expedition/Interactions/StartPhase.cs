using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Interactions;

/// <summary>Plays what an interaction does to its item, and prepares what comes out of the fog.</summary>
public abstract class InteractionStartPhase(
    IItemsAssetController items, IItemStateController itemStates, IInteractionEffectController effects, IExpeditionFogController fog,
    ITasksSequenceRunner sequences) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.Start;

    protected IItemStateController ItemStates => itemStates;

    public abstract Task Execute(InteractionExecutionData data);

    public async Task PlayInteractionEffectAsync(InteractionExecutionData data)
    {
        var info = data.InteractionInfo;
        var holder = itemStates.GetHolder(info.SpawnId);
        await data.Visit.Until(items.InstantiateInteractionEffect(info.SpawnId, holder?.InteractionEffectSettings, holder?.OveralayEffectSettings));
        await data.Visit.Until(effects.StartInteraction());

        if (info.ProgressIndex == info.ProgressTargetIndex)
        {
            var revealed = fog.PrepareSpawnsToReveal(data.InteractionId);
            data.RevealedSpawns.UnionWith(revealed);
            foreach (var spawn in revealed)
                sequences.TryToRunSequence(info.SpawnId, () => items.UpdateAssetBySpawnId(spawn)).Forget();
        }

        await data.Visit.Until(itemStates.StartReplacingState(info.SpawnId));
    }
}

/// <summary>Pays for the interaction while the character goes there and does it.</summary>
public sealed class NonLinearInteractionStartPhase(
    INonLinearExpeditionInfoModel infoModel, INonLinearExpeditionNetworkManager network, IInfoBarController infoBar, INonLinearCharacterController character,
    INonLinearChapterInputController camera, IItemsAssetController items, IItemStateController itemStates, IInteractionEffectController effects,
    IExpeditionNavigationPathController path, IExpeditionFogController fog, ITasksSequenceRunner sequences,
    IExpeditionRewardsCollectionManager rewardsCollection, IStageRewards stageRewards)
    : InteractionStartPhase(items, itemStates, effects, fog, sequences)
{
    public override async Task Execute(InteractionExecutionData data)
    {
        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("interaction_started", data.InteractionId));
        path.ClearAllLines();
        var spawn = data.InteractionInfo.SpawnId;
        var holder = ItemStates.GetHolder(spawn) ?? throw new InvalidOperationException($"The interaction {data.InteractionId} has no item");
        data.IsActivityObstacleItem = holder.IsActivityObstacleItem;

        var wasChapterCompleted = infoModel.IsChapterProgressCompleted;
        var payment = Pay(data);
        await data.Visit.Until(camera.FlyToTarget(holder));
        await data.Visit.Until(character.MoveToSpawn(spawn));
        await data.Visit.Until(character.RunInteractionAnimation());
        ModifyAndPresentCurrencyAmount();
        var effect = PlayInteractionEffectAsync(data);

        if (!await data.Visit.Until(payment))
        {
            ModifyAndPresentCurrencyAmount();
            data.NextState = ExpeditionState.ABORTED;
            effect.Forget();
            return;
        }

        network.ApplyLastPlayResponseData();
        data.IsChapterCompleted |= !wasChapterCompleted && infoModel.IsChapterProgressCompleted;
        data.IsStageCompleted = infoModel.LastCompletedInteractions.Exists(id => infoModel.GetInteractionDataById(id)?.Type == InteractionTypes.CompletionGate);
        await data.Visit.Until(effect);
    }

    // The rewards come with the answer, and not with the pictures: the game may end before those are over.
    private async Task<bool> Pay(InteractionExecutionData data)
    {
        if (!await network.MakeInteraction(data.InteractionId))
            return false;
        rewardsCollection.QueueRewardsFromInteraction(data, data.IsActivityObstacleItem);
        stageRewards.GrantFor(network.LastAcceptedInteractions);
        return true;
    }

    private void ModifyAndPresentCurrencyAmount() => infoBar.UpdateEventCurrencyAmount();
}
