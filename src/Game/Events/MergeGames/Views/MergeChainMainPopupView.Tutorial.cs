using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MiniGames.Tutorials;

namespace Oravine.Game.Events.MergeGames.Views;

/// <content>What the first steps ask of a board that does not guide its player otherwise.</content>
public sealed partial class MergeChainMainPopupView
{
    // Where two equal items wait to be merged in the third step.
    private static readonly BoardElementPosition[] DragStepCells = [new(6, 5), new(6, 1)];

    private readonly Subscriptions _tutorialSteps = new();

    public bool IsTutorialStep3SkipToggleActive => _toggles.GetToggle(MergeChainLiveOpConst.TutorialStep3SkipToggle, false);

    private void InitializeTutorial()
    {
        SignalBus.Get<MergeChainGameInnerTutorialStartedSignal>().Invoke();
        Engine.MergeGameEngineActions.EntityProduced += OnFirstProduction;
        _tutorialSteps.On(SignalBus.Get<MiniGameTutorialStepClicked>(), _popupData.Id, OnTutorialStep).On(SignalBus.Get<AbortTutorialSignal>(), _popupData.Id, EndTutorial);

        // The player is told to tap the producer, and must be able to.
        if (Game!.CurrencyController.CurrencyAmount < 1)
            Game.CurrencyController.AddCurrency(1);

        // Hints come back when the player has read the board's explanation, or with the next start.
        EnableMergeHint(false);
    }

    private void RemoveTutorialHandlers()
    {
        Engine.MergeGameEngineActions.EntitiesMerged -= TellOfMerge;
        Engine.MergeGameEngineActions.ProducerItemConsumed -= TellOfFeeding;
        Engine.MergeGameEngineActions.EntityProduced -= OnFirstProduction;
        _tutorialSteps.Clear();
    }

    private static void TellOfMerge(MergeData merge) => SignalBus.Get<MergeChainGameItemsMergedSignal>().Invoke();

    private static void TellOfFeeding(MergeGameEntity item, ProducerConsumptionTarget target) => SignalBus.Get<MergeChainGameProducerFedSignal>().Invoke();

    private void OnTutorialStep(string step)
    {
        if (step == "MergeChainStep2")
            MoveItemsTo(VisualsConfig.MoveVisualsSortingLayerFTUE);
        else if (step == "MergeChainStep6")
            EndTutorial();
    }

    private void EndTutorial()
    {
        MoveItemsTo(VisualsConfig.FallbackSortingLayerFTUE);
        _tutorialSteps.Clear();
    }

    private void MoveItemsTo(SortingLayerSelector layer)
    {
        var sorting = VisualsConfig.SortingOrderVisualsConfig;
        (sorting.SortingOrderForAnimationItemConfig.SortingLayer, sorting.SortingOrderForAnimationCellConfig.SortingLayer) = (layer, layer);
    }

    private void OnFirstProduction(ProduceData data)
    {
        Engine.MergeGameEngineActions.EntityProduced -= OnFirstProduction;
        SkipDragStep(data.ProducedEntity);
    }

    private void SkipDragStep(MergeGameEntity produced)
    {
        if (IsTutorialStep3SkipToggleActive || !Array.TrueForAll(DragStepCells, cell => HasPiece(cell, produced)))
            SignalBus.Get<MergeChainGameInnerTutorialSkipSignal>().Invoke();
    }

    private bool HasPiece(BoardElementPosition position, MergeGameEntity produced) =>
        Engine.Query.GetItemEntityByPosition(position) is { hasItemId: true } item && item.itemId.Id == produced.itemId.Id
        && !(item.hasLock && item.@lock.Type is CellType.Box or CellType.LockedBox);
}
