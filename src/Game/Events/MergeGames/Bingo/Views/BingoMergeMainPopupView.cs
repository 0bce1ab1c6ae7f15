using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Views;
using Oravine.Game.Events.MergeGames.Views.PowerBoost;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>
/// The page on which a bingo merge event is played: the card above, the merge board below. It knows no rules; it turns what the
/// player does into submissions, and shows what the rules tell.
/// </summary>
public sealed partial class BingoMergeMainPopupView : PopupViewBase, IPopupDataInitializable<MiniGamePopupViewData>
{
    private const string Tag = MergeChainLiveOpConst.Tag;
    private const string Page = MergeChainLiveOpConst.Popups.MainPopup;
    private const string PaytableClicked = "paytable_clicked";

    private readonly Subscriptions _subscriptions = new();
    private readonly List<Action> _detachments = [];
    private ILogger _logger = null!;
    private IDynamicCurrencyService _currencyService = null!;
    private MiniGamePopupViewData _popupData = null!;
    private MergeGameEngineViewController _engineView = null!;

    // Cancelled first of all when the page goes.
    private CancellationTokenSource _closing = new();
    private bool _viewInitialized;
    private bool _popupCloseHandled;
    private bool _completionCloseScheduled;
    private bool _tutorialActive;

    public required Element BoardHolder { get; init; }

    public required MergeGameVisualsConfig VisualsConfig { get; init; }

    public required BingoMergeGridView UpperGrid { get; init; }

    public BingoMergeItemInfoPopupView? ItemInfoPopupView { get; init; }

    public ItemSelectionInfoController? ItemSelectionInfoController { get; init; }

    public TimerView? Timer { get; init; }

    public MergeChainMultiplierButtonView? MultiplierView { get; init; }

    public MergeChainMultiplierBannerControllerView? MultiplierBannerView { get; init; }

    public BingoMergeHeaderView? HeaderView { get; init; }

    public BingoMergeHeaderControlsView? HeaderControls { get; init; }

    /// <summary>What covers the board, and must not lie below an item that is in the air.</summary>
    public IReadOnlyList<Element> Covers { get; init; } = [];

    /// <summary>What is played here; none before the page is initialised.</summary>
    public BingoMergeGameViewData? Game { get; private set; }

    private IMergeGameEngineController Engine => Game!.MergeGameEngineController;

    private bool IsLivePopup => _viewInitialized && !_popupCloseHandled;

    private bool IsCompleted => Game!.State.IsCompleted;

    [Inject]
    public void Inject(ILogger logger, IDynamicCurrencyService currencyService) => (_logger, _currencyService) = (logger, currencyService);

    public void Initialize(MiniGamePopupViewData data)
    {
        if (data?.BaseViewData is not BingoMergeGameViewData game)
            throw new ArgumentException("Bingo popup requires board, grid, round-won art and Bingo view data");
        (_popupData, Game) = (data, game);
        _closing = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        OnClosed += TakeDown;
        BuildBoard(game);
        _viewInitialized = true;
        ResetChooseCellToast();
        HideProducerHint();
        AttachToBoard();
        UpperGrid.Initialize(game.BoardController, game.PreloadedAssetsProvider, Engine.ItemDataProvider, _engineView.BoardViewController, VisualsConfig);
        UpperGrid.ShowCompletedBoard = ShowRoundWon;
        InitializeHeader(game);
        InitializeMatchingCells();
        Listen(game);
        RefreshProducers();
        InitializeWidgets(game);

        Engine.EngineConfig.IsSelectDisabled = false;
        Engine.SetEngineActive(!IsCompleted);
        if (IsCompleted)
            UpperGrid.SetInteractionEnabled(false);
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(data.Id, new(Page, data.ImpressionSource));
        SignalBus.Get<MergeBoardOpenedSignal>().Invoke(data.Id);
        if (data is { ShouldShowTutorial: true, IsFtueSeen: false } && !IsCompleted)
            StartTutorial(game);
    }

    public override void Close()
    {
        OnPopupClosed();
        base.Close();
    }

    public override Task CloseAsync()
    {
        OnPopupClosed();
        return base.CloseAsync();
    }

    public override void SetCanvasOrder(int sortingOrder)
    {
        base.SetCanvasOrder(sortingOrder);
        MergePageSorting.Apply(VisualsConfig, BoardHolder, Covers, sortingOrder);
    }

    public void OnCloseButtonClicked()
    {
        if (!IsLivePopup)
            return;
        _popupCloseHandled = true;
        SignalBus.Get<BingoMergeCancelTutorialSignal>().Invoke(_popupData.Id);
        TellClicked(Page, _popupData.ImpressionSource, MergeChainLiveOpConst.Buttons.X);
        TellClosed(Page, _popupData.ImpressionSource, MergeChainLiveOpConst.Buttons.X);
        SignalBus.Get<MergeBoardClosedSignal>().Invoke(_popupData.Id, MergeChainLiveOpConst.Buttons.X);
        Close();
    }

    protected override void OnDestroy() => TakeDown();

    private void BuildBoard(BingoMergeGameViewData game)
    {
        ItemSelectionInfoController?.Initialize(null, null);
        ItemSelectionInfoController?.SetDefaultText();
        _engineView = new(
            _logger, game.Pool, Engine, VisualsConfig, ItemSelectionInfoController, game.MultiplierProvider, (IMergeGameEngineCurrencyController)game.CurrencyController, BoardHolder,
            new Dictionary<BoardElementPosition, BoardElement>(), new(MergeChainLiveOpConst.BundleKeys.Board, MergeChainLiveOpConst.BundleKeys.ProducerAToB), isBoardScrollable: false,
            Tag, _closing.Token, _closing.Token, RequestEnergyPromotion, mainProducerTransform: null);
        _engineView.Initialize();
    }

    private void InitializeHeader(BingoMergeGameViewData game)
    {
        HeaderView?.Initialize(game.BoardController, game.Config.Levels);
        if (HeaderControls is not { } controls)
            return;
        controls.EnergyPlusClicked += OnEnergyPlusClicked;
        controls.PatternRewardsClicked += OnPatternRewardsClicked;
        _detachments.Add(() =>
        {
            controls.EnergyPlusClicked -= OnEnergyPlusClicked;
            controls.PatternRewardsClicked -= OnPatternRewardsClicked;
            controls.Deinitialize();
        });
        controls.Initialize(game.CurrencyController, _currencyService);
    }

    private void InitializeWidgets(BingoMergeGameViewData game)
    {
        if (ItemInfoPopupView is { } info)
        {
            info.Configure(game.BoardController);
            info.VisibilityChanged += OnItemInfoVisibilityChanged;
            info.Initialize(game.PreloadedAssetsProvider, Engine.Query, Engine.ChainDataProvider, Engine.ItemDataProvider, game.StateDataProvider);
            _detachments.Add(() =>
            {
                info.VisibilityChanged -= OnItemInfoVisibilityChanged;
                info.Deinitialize();
            });
        }

        Timer?.BindTimer(_popupData.TimeLeft);
        MultiplierView?.Initialize(_popupData, game.MultiplierProvider);
        MultiplierBannerView?.Initialize(game.EventId);
        MultiplierBannerView?.Refresh(game.MultiplierProvider.SelectedMultiplier);
    }

    private void Listen(BingoMergeGameViewData game)
    {
        var (board, id) = (_engineView.BoardViewController, _popupData.Id);
        UpperGrid.CellSelected += OnCellSelected;
        UpperGrid.CellSubmitRequested += OnCellSubmitRequested;
        game.BoardController.Changed += RefreshMatchingCells;
        game.BoardController.Changed += RefreshProducers;
        game.BoardController.BoardCompleted += OnBoardCompleted;
        board.ItemVisualsChanged += RefreshMatchingCells;
        _currencyService.CurrencyChanged += OnProducerCurrencyChanged;
        _detachments.Add(() =>
        {
            UpperGrid.CellSelected -= OnCellSelected;
            UpperGrid.CellSubmitRequested -= OnCellSubmitRequested;
            game.BoardController.Changed -= RefreshMatchingCells;
            game.BoardController.Changed -= RefreshProducers;
            game.BoardController.BoardCompleted -= OnBoardCompleted;
            board.ItemVisualsChanged -= RefreshMatchingCells;
            _currencyService.CurrencyChanged -= OnProducerCurrencyChanged;
        });
        _subscriptions
            .On(SignalBus.Get<MergeGameMultiplierSignal.MultiplierChanged>(), id, OnProducerBoostChanged)
            .On(SignalBus.Get<MergeGameEngineSignals.DoubleClick>(), id, OnItemDoubleClick)
            .On(SignalBus.Get<MergeEventCompletedFlowStartedSignal>(), id, OnEventCompletedStarted)
            .On(SignalBus.Get<MergeEventCompletedFlowEndedSignal>(), id, OnEventCompletedEnded);
    }

    private void StartTutorial(BingoMergeGameViewData game)
    {
        _tutorialActive = true;
        Engine.SetEngineActive(false);
        UpperGrid.SetInteractionEnabled(false);
        UpdateHintAvailability();
        var request = new BingoMergeTutorialRequest(_popupData.Id, game.AssetController, OnTutorialFinished);
        SignalBus.Get<BingoMergeShowTutorialSignal>().Invoke(request);
        if (!request.Accepted)
            OnTutorialFinished();
    }

    private void OnTutorialFinished()
    {
        _tutorialActive = false;
        if (!IsLivePopup || IsCompleted)
            return;
        Engine.SetEngineActive(true);
        UpperGrid.SetInteractionEnabled(true);
        UpdateHintAvailability();
    }

    private void RequestEnergyPromotion() => SignalBus.Get<OutOfBingoEnergyTriggerSignal>().Invoke();

    private void OnEnergyPlusClicked()
    {
        if (IsLivePopup && !_completionCloseScheduled && !IsRoundWonShown && !IsCompleted)
            RequestEnergyPromotion();
    }

    private void OnEventCompletedStarted()
    {
        UpperGrid.SetInteractionEnabled(false);
        Engine.SetEngineActive(false);
    }

    private void OnEventCompletedEnded()
    {
        if (!_viewInitialized || _completionCloseScheduled)
            return;
        _completionCloseScheduled = true;
        CloseAfterVisuals().Forget(Tag);
    }

    /// <summary>The last card is still to be seen, and its visuals begin only after the signal.</summary>
    private async Task CloseAfterVisuals()
    {
        await Wait.NextFrame(DestroyToken);
        await Wait.Until(() => !UpperGrid.IsPlayingSubmissionVisuals, DestroyToken);
        if (!IsLivePopup)
            return;
        _popupCloseHandled = true;
        TellClosed(Page, MergeChainLiveOpConst.Reason.IterationCompleted, "");
        SignalBus.Get<MergeBoardClosedSignal>().Invoke(_popupData.Id, MergeChainLiveOpConst.Reason.IterationCompleted);
        Close();
    }

    private void OnPopupClosed()
    {
        if (!_viewInitialized)
            return;
        ReportOverlayClosed(MergeChainLiveOpConst.Buttons.Close);
        _popupCloseHandled = true;
        SignalBus.Get<BingoMergeCancelTutorialSignal>().Invoke(_popupData.Id);
        StopNotices();
        UpperGrid.CancelSubmissionVisuals();
        Engine.SetEngineActive(false);
    }

    private void TellClicked(string page, string? source, string button) => SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_popupData.Id, new(page, source, button));

    private void TellClosed(string page, string? source, string button) => SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_popupData.Id, new(page, source, button));

    /// <summary>While the page still stands: what belongs to a pool would be destroyed with it.</summary>
    private void TakeDown()
    {
        if (!_viewInitialized)
            return;
        SignalBus.Get<BingoMergeCancelTutorialSignal>().Invoke(_popupData.Id);
        (_viewInitialized, _popupCloseHandled, _tutorialActive) = (false, true, false);
        _subscriptions.Clear();
        _detachments.ForEach(detach => detach());
        _detachments.Clear();
        Engine.SetEngineActive(false);
        (Engine.EngineConfig.IsSelectDisabled, Engine.EngineConfig.IsHintEnabled) = (false, true);

        // Whatever is in the air ends before the views go back to their pools.
        _closing.Cancel();
        StopNotices();
        CloseOverlays();
        HeaderView?.Deinitialize();
        ForgetMatchingCells();
        UpperGrid.Deinitialize();
        _engineView.Deinitialize();
        Timer?.UnBindTimer();
        MultiplierView?.Deinitialize();
        MultiplierBannerView?.Deinitialize();
        _closing.Dispose();
    }
}
