using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Views.Areas;

namespace Oravine.Game.Events.MergeGames.Views;

/// <content>Gives each part of the page what it works with. The page does without those that its template lacks.</content>
public sealed partial class MergeChainMainPopupView
{
    private void BuildBoard(MergeChainGameViewData game)
    {
        ItemSelectionInfoController.Initialize(game.Config.UpgradeProducerItemId, game.Config.SecondaryProducerConfig.FeedItemId);
        ItemSelectionInfoController.SetDefaultText();
        Dictionary<BoardElementPosition, BoardElement> beside = [];
        if (MainProducerController != null)
            beside.Add(MergeChainGameUtils.GetMainProducerPosition(game.Config), new(null, MainProducerController.ItemView, null));
        _engineView = new(
            _logger, game.Pool, Engine, VisualsConfig, ItemSelectionInfoController, game.MultiplierProvider, (IMergeGameEngineCurrencyController)game.CurrencyController,
            BoardHolder, beside, new(MergeChainLiveOpConst.BundleKeys.Board, MergeChainLiveOpConst.BundleKeys.ProducerAToB), MergeChainGameUtils.IsBoardScrollable(game.Config),
            Tag, _closing.Token, _boardPresentation?.Token ?? _closing.Token, game.OnOutOfEnergy, MainProducerController?.UpgradeItemFlightTarget);
        _engineView.Initialize();
        if (game.LockedAreaController != null)
            _animationQueue = new(_logger, _closing.Token);
    }

    private void InitializeParts(MergeChainGameViewData game)
    {
        var (board, source) = (_engineView!, _popupData.ImpressionSource);
        if (IsThere(OrdersControllerView, "OrdersControllerView is null"))
        {
            OrdersControllerView!.Initialize(new(
                game.EventId, game.OrdersController, game.PreloadedAssetsProvider, board.BoardViewController, VisualsConfig.OrdersVisualsConfig, game.ItemDataProvider,
                game.Pool, _animationQueue, QueueView?.FlightSourceTransform), _closing.Token);
        }

        InitializeAreaReveal(game, board);
        if (IsThere(MainProducerController, "MainProducerController is null."))
            MainProducerController!.Initialize(game, source, MergeChainGameUtils.GetMainProducerPosition(game.Config), board.WaitForProducerConsumptionAsync);
        InitializeQueue(game, board);
        if (SecondaryProducerView != null)
        {
            SecondaryProducerView.Initialize(game.EventId, game.SecondaryProducerIsActive, game.SecondaryProducerIsFirstTapPending, board.WaitForProducerConsumptionAsync);
            board.SetSecondaryProducerButtonTransform(SecondaryProducerView.ItemFlightSourceTransform);
            board.SetSecondaryProducerFeedTarget(SecondaryProducerView.FeedingItemFlightTarget);
        }

        if (IsThere(ItemCommunicationPopupView, "ItemInfoPopup is null."))
            ItemCommunicationPopupView!.Initialize(game.PreloadedAssetsProvider, Engine.Query, Engine.ChainDataProvider, Engine.ItemDataProvider, game.StateDataProvider);
        if (IsThere(RewardsMapView, "Reward map popup is null."))
            RewardsMapView!.Initialize(game, _popupData, _logger);
        if (IsThere(RewardsMapButtonView, "Rewards map button view is null."))
            RewardsMapButtonView!.Initialize(game.EventId, source, game.OrdersController, _logger);
        IterationView?.Initialize(game.EventId, VisualsConfig.ShowRoundBadge);
        MultiplierView?.Initialize(_popupData, game.MultiplierProvider);
        PowerBoostTooltipView?.Initialize(new(
            game.EventId, game.MultiplierProvider, game.MultiplierTutorialController, game.PreloadedAssetsProvider, game.ItemDataProvider, _logger));
        MultiplierBannerView?.Initialize(game.EventId);
    }

    private void InitializeAreaReveal(MergeChainGameViewData game, MergeGameEngineViewController board)
    {
        var lockView = board.BoardViewController.IsInitialized && board.BoardViewController.TryGetBoardComponent<LockView>(out var found) ? found : null;
        AreaRevealViewController.HideViews(ChainKeyView, FlightKeyView, lockView);
        if (game.LockedAreaController is not { AreaCount: > 0 } areas)
            return;
        if (ChainKeyView == null || FlightKeyView == null || OrdersControllerView == null)
        {
            _logger.Error("Area reveal views are missing", Tag);
            return;
        }

        if (!IsThere(lockView, "LockView is not registered on the board"))
            return;
        _areaReveal = new(
            areas, OrdersControllerView, board.BoardViewController, board.BoardScrollController, _animationQueue!, ChainKeyView, FlightKeyView, lockView!, _logger,
            _boardPresentation!.Token);
        _areaReveal.Initialize();
    }

    private void InitializeQueue(MergeChainGameViewData game, MergeGameEngineViewController board)
    {
        game.QueueController.SetActive(QueueView != null);
        if (QueueView != null)
        {
            QueueView.Initialize(Engine, game.QueueController, game.PreloadedAssetsProvider);
            board.SetQueueViewButtonTransform(QueueView.FlightSourceTransform);
        }
        else if (MergeChainGameUtils.IsBoardScrollable(game.Config))
        {
            _logger.Error("Queue view is missing on a scrollable board", Tag);
        }
    }

    private bool IsThere(Component? part, string complaint)
    {
        if (part == null)
            _logger.Error(complaint, Tag);
        return part != null;
    }
}
