using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.Events.MergeGames.Views.Areas;
using Oravine.Game.Events.MergeGames.Views.ItemInfo;
using Oravine.Game.Events.MergeGames.Views.Orders;
using Oravine.Game.Events.MergeGames.Views.PowerBoost;
using Oravine.Game.Events.MergeGames.Views.Producers;
using Oravine.Game.Events.MergeGames.Views.RewardMap;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MergeGames.Views;

/// <summary>
/// The page on which a merge chain or board-reveal event is played: the board, and all that stands around it. The rules
/// run while it is open.
/// </summary>
public sealed partial class MergeChainMainPopupView : PopupViewBase, IPopupDataInitializable<MiniGamePopupViewData>, IMergeChainMainPopupView
{
    private const string Tag = MergeChainLiveOpConst.Tag;
    private const string Page = MergeChainLiveOpConst.Popups.MainPopup;
    private const string InfoPage = MergeChainLiveOpConst.Popups.InfoPopup;

    private readonly Subscriptions _subscriptions = new();
    private ILogger _logger = null!;
    private IConfigDefaultsService _toggles = null!;
    private MiniGamePopupViewData _popupData = null!;
    private MergeGameEngineViewController? _engineView;
    private AreaRevealViewController? _areaReveal;
    private MergeChainAnimationQueue? _animationQueue;

    // Cancelled first of all when the page goes.
    private CancellationTokenSource _closing = new();
    private CancellationTokenSource? _boardPresentation;
    private bool _isInfoPopupOpen;
    private bool _isTakenDown;

    public ScenarioBase? OpenInfoPopupScenario { get; init; }

    public ScenarioBase? CloseInfoPopupScenario { get; init; }

    public ScenarioBase? ShowButtonsScenario { get; init; }

    public ScenarioBase? HideButtonsScenario { get; init; }

    public TimerView? Timer { get; init; }

    public MergeChainOrdersControllerView? OrdersControllerView { get; init; }

    public MergeChainItemInfoPopupView? ItemCommunicationPopupView { get; init; }

    public MergeChainRewardMapView? RewardsMapView { get; init; }

    public required ItemSelectionInfoController ItemSelectionInfoController { get; init; }

    public MergeChainMainProducerControllerView? MainProducerController { get; init; }

    /// <summary>A board that scrolls needs it.</summary>
    public MergeGameQueueView? QueueView { get; init; }

    public SecondaryProducerControllerView? SecondaryProducerView { get; init; }

    public MergeChainRewardsMapButtonView? RewardsMapButtonView { get; init; }

    public MergeChainEventIterationView? IterationView { get; init; }

    public MergeChainMultiplierButtonView? MultiplierView { get; init; }

    public MergeChainPowerBoostTooltipView? PowerBoostTooltipView { get; init; }

    public MergeChainMultiplierBannerControllerView? MultiplierBannerView { get; init; }

    public required MergeGameVisualsConfig VisualsConfig { get; init; }

    public required Element BoardHolder { get; init; }

    // A board with hidden areas needs both.
    public ChainKeyView? ChainKeyView { get; init; }

    public FlightKeyView? FlightKeyView { get; init; }

    /// <summary>What covers the board, and must not lie below an item that is in the air.</summary>
    public IReadOnlyList<Element> Covers { get; init; } = [];

    /// <summary>What is played here; none before the page is initialised.</summary>
    public MergeChainGameViewData? Game { get; private set; }

    private IMergeGameEngineController Engine => Game!.MergeGameEngineController;

    [Inject]
    public void Inject(ILogger logger, IConfigDefaultsService configDefaultsService) => (_logger, _toggles) = (logger, configDefaultsService);

    public void Initialize(MiniGamePopupViewData data)
    {
        if (!Validate(data))
            throw new ArgumentException("Failed to initialize merge chain game main popup: invalid view data");
        _closing = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        OnClosed += TakeDown;
        if (Game!.LockedAreaController != null)
        {
            _boardPresentation = CancellationTokenSource.CreateLinkedTokenSource(_closing.Token);
            SignalBus.Get<MergeGameEngineSignals.SettleBoardAnimations>().Invoke(Engine.EngineId!);
        }

        BuildBoard(Game);
        InitializeParts(Game);
        Timer?.BindTimer(data.TimeLeft);
        _subscriptions
            .On(SignalBus.Get<StopMergeChainBoardPresentationSignal>(), data.Id, OnBoardStopped)
            .On(SignalBus.Get<MergeEventCompletedFlowStartedSignal>(), data.Id, OnEventCompletedFlowStarted)
            .On(SignalBus.Get<MergeEventCompletedFlowEndedSignal>(), data.Id, OnEventCompletedFlowEnded);
        InitializeGuidanceView();
        Engine.MergeGameEngineActions.EntitiesMerged += TellOfMerge;
        Engine.MergeGameEngineActions.ProducerItemConsumed += TellOfFeeding;
        Engine.SetEngineActive(true);
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(data.Id, new(Page, data.ImpressionSource));
        SignalBus.Get<MergeBoardOpenedSignal>().Invoke(data.Id);
        if (Game.OnGuidanceViewChanged == null && data is { ShouldShowTutorial: true, IsFtueSeen: false })
            InitializeTutorial();
    }

    public override async Task ShowAsync()
    {
        await base.ShowAsync();
        NotifyGuidanceReadinessChanged();
    }

    public override void SetCanvasOrder(int sortingOrder)
    {
        base.SetCanvasOrder(sortingOrder);
        MergePageSorting.Apply(VisualsConfig, BoardHolder, Covers, sortingOrder);
    }

    public void OnCloseButtonClicked()
    {
        if (IsOnItsWayOut)
            return;
        DetachGuidanceView();
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_popupData.Id, new(Page, _popupData.ImpressionSource, MergeChainLiveOpConst.Buttons.X));
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_popupData.Id, new(Page, _popupData.ImpressionSource, MergeChainLiveOpConst.Buttons.X));
        SignalBus.Get<MergeBoardClosedSignal>().Invoke(_popupData.Id, MergeChainLiveOpConst.Buttons.X);
        Close();
    }

    public void OnInfoButtonClicked()
    {
        _isInfoPopupOpen = true;
        NotifyGuidanceReadinessChanged();
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_popupData.Id, new(Page, _popupData.ImpressionSource, MergeChainLiveOpConst.Buttons.Info));
        OpenInfoPopupScenario.ExecuteSafe();
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(_popupData.Id, new(InfoPage, MergeChainLiveOpConst.Reason.InfoClicked));
    }

    public void OnInfoButtonCloseClicked()
    {
        const string source = MergeChainLiveOpConst.Reason.InfoClicked;
        _isInfoPopupOpen = false;
        CloseInfoPanel().Forget(Tag);
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_popupData.Id, new(InfoPage, source, MergeChainLiveOpConst.Buttons.TapToContinue));
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_popupData.Id, new(InfoPage, source, MergeChainLiveOpConst.Buttons.TapToContinue));
        EnableMergeHint(true);
    }

    public Task PlayShowButtonsScenario() => ShowButtonsScenario.ExecuteCommandsSafe();

    public Task PlayHideButtonsScenario() => HideButtonsScenario.ExecuteCommandsSafe();

    protected override void OnDestroy() => TakeDown();

    /// <summary>While the page still stands: what belongs to a pool would be destroyed with it.</summary>
    private void TakeDown()
    {
        if (Game == null || _isTakenDown)
            return;
        _isTakenDown = true;
        _subscriptions.Clear();
        DetachGuidanceView();
        RemoveTutorialHandlers();
        Engine.SetEngineActive(false);
        Game.QueueController.SetActive(false);
        StopBoardPresentation();

        // Whatever is in the air ends before the views go back to their pools.
        _closing.Cancel();
        _engineView?.Deinitialize();
        _areaReveal?.Deinitialize();
        OrdersControllerView?.Deinitialize();
        MainProducerController?.Deinitialize();
        QueueView?.Deinitialize();
        SecondaryProducerView?.Deinitialize();
        ItemCommunicationPopupView?.Unsubscribe();
        RewardsMapButtonView?.Deinitialize();
        MultiplierView?.Deinitialize();
        MultiplierBannerView?.Deinitialize();
        PowerBoostTooltipView?.Deinitialize();
        Timer?.UnBindTimer();
        _boardPresentation?.Dispose();
        _closing.Dispose();
    }

    private bool Validate(MiniGamePopupViewData? data)
    {
        var fault = data switch
        {
            null => "MiniGamePopupViewData is null in MergeChainMainPopupView",
            { BaseViewData: null } => "BaseViewData is null in MergeChainMainPopupView",
            { BaseViewData: not MergeChainGameViewData } => "BaseViewData is not of type MergeChainGameViewData",
            _ => null,
        };
        if (fault != null)
        {
            _logger.Error(fault, Tag);
            return false;
        }

        (_popupData, Game) = (data!, (MergeChainGameViewData)data!.BaseViewData!);
        return true;
    }

    /// <summary>The board takes no more moves, so none is pointed at.</summary>
    private void OnBoardStopped()
    {
        DetachGuidanceView();
        StopBoardPresentation();
    }

    private void StopBoardPresentation()
    {
        if (Game?.LockedAreaController == null || _boardPresentation is not { IsCancellationRequested: false } presentation)
            return;
        _engineView?.StopBoardScroll();
        presentation.Cancel();
    }

    private void OnEventCompletedFlowStarted()
    {
        DetachGuidanceView();
        EnableMergeHint(false);
        Engine.EngineConfig.IsSelectDisabled = true;
        PlayHideButtonsScenario().Forget(Tag);
        Timer?.UnBindTimer();
    }

    private void OnEventCompletedFlowEnded()
    {
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_popupData.Id, new(Page, MergeChainLiveOpConst.Reason.IterationCompleted, ""));
        SignalBus.Get<MergeBoardClosedSignal>().Invoke(_popupData.Id, MergeChainLiveOpConst.Reason.IterationCompleted);
        Close();
    }

    private async Task CloseInfoPanel()
    {
        try
        {
            await CloseInfoPopupScenario.ExecuteCommandsSafe();
        }
        finally
        {
            NotifyGuidanceReadinessChanged();
        }
    }
}
