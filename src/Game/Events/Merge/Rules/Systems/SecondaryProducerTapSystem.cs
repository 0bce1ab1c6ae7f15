using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Puts what the secondary producer gives onto the first free cell.</summary>
public sealed class SecondaryProducerTapSystem(
    IMergeGameEngineActions actions, IPositionProvider positionProvider, MergeGameBoardElementFactory elements, IMergeGameQuery query,
    MergeGameRequests requests, ISecondaryProducerProvider producer) : MergeGameSystem
{
    public override void Execute()
    {
        if (!requests.SecondaryProducerTap)
            return;
        requests.SecondaryProducerTap = false;

        if (!producer.IsActive)
            return;

        producer.OnTapped();
        if (producer.GetRewardItemIdForTap() is not { } itemId)
            return;

        if (!positionProvider.TryGetFirstPosition(default, PositionProviderStrategyType.TopLeftFill, out var place, query.IsEmptyCell))
        {
            actions.SecondaryProducerBoardFull?.Invoke();
            return;
        }

        var item = elements.CreateItem(itemId, CellType.Free, place, sourceEntityId: 0);
        item.isSecondaryProducerOrigin = true;
        producer.OnItemProduced();
        actions.SecondaryProducerItemProduced?.Invoke(item);
    }
}
